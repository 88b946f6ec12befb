// Where the storage directories lie on this machine. Only the application uses it.
#pragma once

#include <string>

#include "platform/storage/Files.h"

namespace storage {

// Makes the writable directories: inside `home`, or where the system's conventions want them when
// it is empty. Can be called again with other places. What can't be made is found out by whoever
// writes there.
void start(const std::string& resources, const std::string& home = {});

}  // namespace storage
