#include "main/views/Shared.h"

#include "main/Tarnvel.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace rule {

Action stopMusic() {
    return call([] { tarnvel.musicManager->StopAll(); });
}

}  // namespace rule
