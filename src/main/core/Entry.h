// A place for an operation that another part of the house fills in, perhaps later than its callers
// are written. While it is empty, calls do nothing, and the first one logs its name.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

void logEmptyEntry(const char* name);

struct EntryBase {
    explicit EntryBase(const char* name);
    EntryBase(const EntryBase&) = delete;
    virtual ~EntryBase();
    const char* name() const { return name_; }
    virtual explicit operator bool() const = 0;  // filled in

    // All that there are, for programs that start one by its name.
    static const std::vector<EntryBase*>& all();

    // What it does to the story when it ends: lists of rules (views/Rule.h), for programs that ask
    // where a room leads.
    std::vector<int> endings;
    // Packaged files that it shows without fading in: they have to be read before a tap starts it.
    std::vector<std::string> pictures;

  protected:
    const char* name_;
    mutable bool toldEmpty_ = false;
};

template <class... Arguments>
class Entry : public EntryBase {
  public:
    using EntryBase::EntryBase;

    Entry& operator=(std::function<void(Arguments...)> operation) {
        operation_ = std::move(operation);
        return *this;
    }
    explicit operator bool() const override { return static_cast<bool>(operation_); }
    void operator()(Arguments... arguments) const {
        if (operation_) {
            operation_(std::move(arguments)...);
        } else if (!std::exchange(toldEmpty_, true)) {
            logEmptyEntry(name_);
        }
    }

  private:
    std::function<void(Arguments...)> operation_;
};
