/*
 * Holds the current and the last view in two flags, with no state of its own.
 */
#include "main/core/Views.h"

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/flags/Engine.h"

void Views::viewSet(int view) {
    // Must come first, while viewGet still returns the old view.
    viewSetLast(viewGet());
    tarnvel.flags->set(flag::_view, view);
}
int Views::viewGet() const { return static_cast<int>(tarnvel.flags->number(flag::_view)); }
int Views::viewGetLast() const { return static_cast<int>(tarnvel.flags->number(flag::_lastView)); }
void Views::viewSetLast(int view) { tarnvel.flags->set(flag::_lastView, view); }
