#include "main/core/Entry.h"

#include "main/core/Reports.h"

void logEmptyEntry(const char* name) { printToConsole(std::string("NOT HERE YET: ") + name); }
