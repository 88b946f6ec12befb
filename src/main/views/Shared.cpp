#include "main/views/Shared.h"

#include "main/Tarnvel.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace rule {

Action openDrawer(BoolFlag isOpen) { return together({sound("DrawerOpen"), set(isOpen)}); }

Action closeDrawer(BoolFlag isOpen) {
    return together({when(isOpen, {sound("DrawerClose")}), clear(isOpen)});
}

Action openCabinet(BoolFlag isOpen) { return together({sound("CabinetOpen"), set(isOpen)}); }

Action closeCabinet(BoolFlag isOpen) {
    return together({when(isOpen, {sound("CabinetClose")}), clear(isOpen)});
}

Action doorSound() { return sound("DoorOpenClose"); }

Action stopMusic() {
    return call([] { tarnvel.musicManager->StopAll(); });
}

}  // namespace rule
