/*
 * Keeps one list of listeners for each event name and hands every call of a listener to the
 * application's dispatch().
 */
#include "platform/time/Events.h"

#include <map>

#include "platform/Application.h"
#include "platform/time/ListenerList.h"
#include "platform/time/Ticks.h"

namespace {

std::map<std::string, ListenerList<Event, void>>& lists() {
    // Never destroyed, so that it can still be used while the program's static objects are going
    // away.
    static auto& lists = *new std::map<std::string, ListenerList<Event, void>>;
    return lists;
}

}  // namespace

void Subscription::cancel() {
    // Only marks the entry; its list drops it at the next add(), each() or clear().
    if (auto isActive = isActive_.lock()) *isActive = false;
}

bool Subscription::isActive() const {
    auto isActive = isActive_.lock();
    return isActive && *isActive;
}

Subscription Events::listen(const std::string& name, std::function<void(const Event&)> listener) {
    return lists()[name].add(std::move(listener));
}

void Events::send(const Event& event) {
    // Looks the name up without creating a list for an event that nobody listens to.
    auto list = lists().find(event.name);
    if (list == lists().end()) return;
    list->second.each([&event](const auto& listener) {
        application::dispatch([&] { listener(event); });
        return false;
    });
}

void ticks::forgetEvents() {
    // The lists themselves stay: the very event that ends everything may still be using one.
    for (auto& [name, list] : lists()) list.clear();
}
