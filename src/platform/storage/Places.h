// Decides where the storage directories lie on this machine. In the game, only the application uses
// it.
#pragma once

#include <string>

#include "platform/storage/Files.h"

namespace storage {

// Makes the writable directories: inside `home`, or in the system's usual places if it's empty. Can
// be called again with other places. If one can't be made, whoever writes there finds out.
void start(const std::string& resources, const std::string& home = {});

}  // namespace storage
