// Checks that the screen shows what the rules say. If not, whoever ran them forgot to redraw.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/views/Rooms.h"
#include "platform/stage/Node.h"

// A hidden interface lies beneath the view.
inline bool isInterfaceSeen() {
    const stage::Object& icon = tarnvel.display->buttons.inventoryIcon;
    for (int i = stage::root().childCount() - 1; i >= 0; --i) {
        const stage::Object layer = stage::root().child(i);
        if (layer == icon || layer == tarnvel.display->viewBackImage) return layer == icon;
    }
    return false;
}

// Expects the view's picture, over it exactly the overlays whose conditions hold, the interface
// unless it is hidden, and no message left unsaid. Something that covers the view may hold back the
// last two. The pictures beneath are always checked, so don't call this while a redraw rightly
// waits.
inline testing::AssertionResult isScreenUpToDate() {
    const RoomData& room = *findRoom(tarnvel.views->viewGet());
    const RoomPicture picture = pictureOf(room);
    const stage::ImageFile file = Display::placeOf(picture.folder, picture.name);
    const stage::Node* view = stage::Node::of(tarnvel.display->viewBackImage);
    if (view == nullptr || view->picture != stage::openPicture(file.path, file.directory))
        return testing::AssertionFailure() << "another view than " << room.id << " is shown";
    const std::vector<stage::Object>& shown = tarnvel.display->overview;
    for (const RoomData::Overlay& overlay : room.overlays) {
        const auto slot = static_cast<size_t>(overlay.slot);
        const bool isShown = slot <= shown.size() && shown[slot - 1].exists();
        if (isShown != rule::holds(overlay.condition))
            return testing::AssertionFailure()
                   << "overlay " << overlay.picture << " of " << room.id;
    }
    if (tarnvel.frame->hideInterfaces) {
        if (isInterfaceSeen()) return testing::AssertionFailure() << "the interface isn't hidden";
        return testing::AssertionSuccess();
    }
    if (tarnvel.frame->isViewCovered()) return testing::AssertionSuccess();
    if (!isInterfaceSeen()) return testing::AssertionFailure() << "the interface is hidden";
    if (tarnvel.frame->owesRedraw) return testing::AssertionFailure() << "a redraw is owed";
    if (!tarnvel.texts->message.empty())
        return testing::AssertionFailure() << "unsaid: " << tarnvel.texts->message;
    return testing::AssertionSuccess();
}
