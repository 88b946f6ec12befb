// The project's own folder, for programs that read its files. The path is compiled into this one
// file, so that only it has to be rebuilt when the folder's name changes.
#pragma once

extern const char* const projectFolder;
