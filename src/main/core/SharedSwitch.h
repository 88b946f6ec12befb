// A switch that several can hold on at a time: it goes off when the last of them lets go, whatever
// the order in which they end.
//
//     auto hidden = tarnvel.frame->hideInterfaces.hold();
//     if (tarnvel.frame->hideInterfaces) ...
#pragma once

#include <functional>
#include <memory>

class SharedSwitch {
  public:
    using Hold = std::shared_ptr<const void>;

    explicit SharedSwitch(std::function<void(bool)> onChange = {})
        : onChange_(std::move(onChange)) {}
    SharedSwitch(const SharedSwitch&) = delete;

    [[nodiscard]] Hold hold() {
        if (Hold held = held_.lock()) return held;
        if (onChange_) onChange_(true);
        const Hold first(this, [onChange = onChange_](const void*) {
            if (onChange) onChange(false);
        });
        held_ = first;
        return first;
    }
    explicit operator bool() const { return !held_.expired(); }

    // Off for all that hold it. Only where nothing follows its changes.
    void turnOff() { held_.reset(); }

  private:
    std::function<void(bool)> onChange_;
    std::weak_ptr<const void> held_;
};
