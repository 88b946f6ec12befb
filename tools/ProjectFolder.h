// The project's own folder, for programs that read its files. Its path is compiled into
// ProjectFolder.cpp alone, so that only that file has to be rebuilt when the folder's name changes.
#pragma once

extern const char* const projectFolder;
