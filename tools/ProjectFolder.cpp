/*
 * Turns the build's macro PROJECT_DIRECTORY into a constant that other files link.
 */
#include "ProjectFolder.h"

const char* const projectFolder = PROJECT_DIRECTORY;
