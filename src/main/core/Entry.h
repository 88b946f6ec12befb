// An operation that another part of the game fills in, perhaps long after its callers were written.
// Until then, calls do nothing, and the first one logs the entry's name.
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
    virtual explicit operator bool() const = 0;  // whether it has been filled in

    // All entries, for programs that start one by its name.
    static const std::vector<EntryBase*>& all();

    // What it does to the story when it ends: lists of rules (views/Rule.h). Read by programs that
    // ask where a room leads.
    std::vector<int> endings;
    // Packaged pictures that it shows without fading in, so they must be loaded before a tap starts
    // it.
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
