// A place for an operation that another part of the house fills in, perhaps later than its callers
// are written. While it is empty, calls do nothing, and the first one logs its name.
#pragma once

#include <functional>
#include <utility>

void logEmptyEntry(const char* name);

template <class... Arguments>
class Entry {
  public:
    explicit Entry(const char* name) : name_(name) {}
    Entry(const Entry&) = delete;

    Entry& operator=(std::function<void(Arguments...)> operation) {
        operation_ = std::move(operation);
        return *this;
    }
    explicit operator bool() const { return static_cast<bool>(operation_); }
    void operator()(Arguments... arguments) const {
        if (operation_) {
            operation_(std::move(arguments)...);
        } else if (!std::exchange(toldEmpty_, true)) {
            logEmptyEntry(name_);
        }
    }
    const char* name() const { return name_; }

  private:
    const char* name_;
    std::function<void(Arguments...)> operation_;
    mutable bool toldEmpty_ = false;
};
