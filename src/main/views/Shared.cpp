#include "main/views/Shared.h"

#include "main/Tarnvel.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace rule {

Action openDrawer(BoolFlag isOpen) { return together({play("DrawerOpen"), set(isOpen)}); }

Action closeDrawer(BoolFlag isOpen) {
    return together({when(isOpen, {play("DrawerClose")}), clear(isOpen)});
}

Action openCabinet(BoolFlag isOpen) { return together({play("CabinetOpen"), set(isOpen)}); }

Action closeCabinet(BoolFlag isOpen) {
    return together({when(isOpen, {play("CabinetClose")}), clear(isOpen)});
}

Action doorSound() { return play("DoorOpenClose"); }

Action stopMusic() {
    return call([] { tarnvel.musicManager->StopAll(); });
}

}  // namespace rule
