/*
 * Puts a bar with a message over the stage when a wait event arrives and takes it off again in the
 * next frame. The constructor subscribes to the event, and say builds the sign and schedules its
 * removal, with said_ holding the message on show until then.
 */
#include "main/shell/WaitingSign.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Texts.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/storage/Pending.h"

WaitingSign::WaitingSign() {
    time_.onEvent(Events::wait, [this](const Event&) {
        say(storage::pending::isDiskFull(storage::pathOf("", storage::resources)) ? 23912 : 23911);
    });
}

void WaitingSign::say(int messageID) {
    // A repeat of the message on show ends here; a different one, such as 23912 after 23911,
    // replaces the sign.
    if (std::exchange(said_, messageID) == messageID) return;
    constexpr double height = 120, margin = 40;
    sign_.remove();
    sign_ = stage::group();
    sign_.insert(tarnvel.display->createStockHorizontalBar(height));
    sign_.insert(stage::text({.text = tarnvel.texts->messageGet(messageID),
                              .x = screen::contentWidth / 2,
                              .y = screen::contentHeight / 2,
                              .width = screen::contentWidth - 2 * margin,
                              .font = tarnvel.display->font,
                              .size = tarnvel.texts->fontGetSizeScale(30)}));
    stage::overlay().insert(sign_);  // so that no capture shows it
    time_.after(0, [this] {          // in the next frame, which comes when the wait is over
        sign_.remove();
        said_ = 0;
    });
}
