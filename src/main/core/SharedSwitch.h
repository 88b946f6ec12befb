// A switch that stays on as long as anybody holds it. It turns off when the last holder lets go, in
// whatever order they do.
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

    // Turns it off even though somebody holds it. Only for switches without `onChange`.
    void turnOff() { held_.reset(); }

  private:
    std::function<void(bool)> onChange_;
    std::weak_ptr<const void> held_;
};
