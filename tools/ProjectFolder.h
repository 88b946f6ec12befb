// Where this project lies. Programs that look for its files there ask for it here, so that only one
// file is compiled anew where the folder has another name.
#pragma once

extern const char* const projectFolder;
