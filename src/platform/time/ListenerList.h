// Listeners that may come and go while they are being called.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "platform/time/Events.h"

template <class Event, class Result>
class ListenerList {
  public:
    using Function = std::function<Result(const Event&)>;

    Subscription add(Function function) {
        if (!function) return {};
        forgetCancelled();
        entries_.push_back(std::make_shared<Entry>(Entry{true, std::move(function)}));
        return Subscription(std::shared_ptr<bool>(entries_.back(), &entries_.back()->isActive));
    }

    // Passes each listener to `call`, in the order in which they were added or in reverse, until
    // `call` returns true. Listeners added meanwhile wait for the next event; removed ones get
    // nothing more.
    template <class Call>
    bool each(Call call, bool lastFirst = false) {
        std::vector<std::shared_ptr<Entry>> entries = entries_;
        if (lastFirst) std::reverse(entries.begin(), entries.end());
        bool done = false;
        for (const auto& entry : entries) {
            if (entry->isActive && (done = call(entry->function))) break;
        }
        forgetCancelled();
        return done;
    }

    void clear() {
        for (const auto& entry : entries_) entry->isActive = false;
        forgetCancelled();
    }

  private:
    struct Entry {
        bool isActive;
        Function function;
    };

    void forgetCancelled() {
        auto first = std::stable_partition(entries_.begin(), entries_.end(),
                                           [](const auto& entry) { return entry->isActive; });
        // Destroyed last, since destroying what a function holds may call back in here.
        std::vector<std::shared_ptr<Entry>> cancelled(std::make_move_iterator(first),
                                                      std::make_move_iterator(entries_.end()));
        entries_.erase(first, entries_.end());
    }

    std::vector<std::shared_ptr<Entry>> entries_;
};
