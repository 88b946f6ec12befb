/*
 * Registers each entry on construction and drops it on destruction.
 */
#include "main/core/Entry.h"

#include "main/core/Reports.h"

namespace {

std::vector<EntryBase*>& entries() {
    // Built on first use, so that global entries in other files can register regardless of
    // initialization order.
    static std::vector<EntryBase*> all;
    return all;
}

}  // namespace

EntryBase::EntryBase(const char* name) : name_(name) { entries().push_back(this); }
EntryBase::~EntryBase() { std::erase(entries(), this); }

const std::vector<EntryBase*>& EntryBase::all() { return entries(); }

void logEmptyEntry(const char* name) { printToConsole(std::string("NOT HERE YET: ") + name); }
