// Whether the screen tells what the rules say: else somebody who let them run hasn't redrawn.
#pragma once

#include <gtest/gtest.h>

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/views/Rooms.h"
#include "platform/stage/Node.h"

// The view's picture, over it just those whose conditions hold, and nothing that waits to be said.
inline testing::AssertionResult isShownAsItIs() {
    const RoomData& room = *findRoom(tarnvel.views->viewGet());
    const RoomPicture picture = pictureOf(room);
    const stage::ImageFile file = Display::placeOf(picture.folder, picture.name);
    if (stage::Node::of(tarnvel.display->viewBackImage)->picture !=
        stage::openPicture(file.path, file.directory))
        return testing::AssertionFailure() << "another view than " << room.id << " is shown";
    const std::vector<stage::Object>& shown = tarnvel.display->overview;
    for (const RoomData::Overlay& overlay : room.overlays) {
        const auto slot = static_cast<size_t>(overlay.slot);
        const bool isShown = slot <= shown.size() && shown[slot - 1].exists();
        if (isShown != rule::holds(overlay.condition))
            return testing::AssertionFailure()
                   << "overlay " << overlay.picture << " of " << room.id;
    }
    if (!tarnvel.frame->onTop.empty() || tarnvel.frame->hideInterfaces)
        return testing::AssertionSuccess();
    if (tarnvel.frame->owesRedraw) return testing::AssertionFailure() << "a redraw is owed";
    if (!tarnvel.texts->message.empty())
        return testing::AssertionFailure() << "unsaid: " << tarnvel.texts->message;
    return testing::AssertionSuccess();
}
