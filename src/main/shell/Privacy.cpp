#include "main/shell/Privacy.h"

#include <sstream>
#include <vector>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "platform/stage/Screen.h"
#include "platform/time/Timer.h"
#include "platform/widgets/ScrollView.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

std::vector<int> messagesOf(Privacy::Notice notice) {
    if (notice == Privacy::Notice::privacy) {
        if (tarnvel.switches->isPalvantiGame) return {17835, 9238, 17836};
        return {9084, 9238, 9239};
    }
    return {tarnvel.switches->targetAudience == "adults" ? 17788 : 17774};
}

}  // namespace

void Privacy::show(Notice notice, std::function<void()> whenClosed) {
    constexpr double closing = 200;
    constexpr double top = 10, left = 30, textSize = 32;
    printToConsole(std::string("Showing details screen for: ") +
                   (notice == Notice::privacy ? "privacy" : "agecheck"));
    if (!tarnvel.switches->makePolicyAvailalbe) {
        if (whenClosed) whenClosed();
        return;
    }
    page_.remove();
    page_ = stage::group();
    place_.hold({}, [this] { close(); });
    const stage::Object backdrop =
        stage::rectangle(width / 2, height / 2, width, height, {0.1, 0.1, 0.1, 0.9});
    page_.insert(backdrop);
    Display::swallowTouches(backdrop);

    const widgets::ScrollView scroller(
        {.x = width / 2, .y = (height - 120) / 2, .width = width - 120, .height = height - 120});
    page_.insert(scroller.object());
    double y = top;
    auto addLine = [&](const std::string& line) {
        stage::Object text = stage::text({.text = line.empty() ? " " : line,
                                          .width = width - 180,
                                          .font = tarnvel.display->font,
                                          .size = textSize,
                                          .align = stage::Align::left});
        text.setAnchor(0, 0);
        text.setPosition(left, y);
        scroller.content().insert(text);
        y += text.height();
    };
    for (int id : messagesOf(notice)) {
        if (y > top) addLine("");
        std::istringstream lines(tarnvel.texts->messageGet(id));
        for (std::string line; std::getline(lines, line);) addLine(line);
    }

    const stage::Object button = tarnvel.display->createStockButton(
        tarnvel.texts->messageGet(527), 180, 70,
        [this, whenClosed = std::move(whenClosed)] {
            Timer::after(closing, [this, page = page_, whenClosed] {
                if (!page) return;  // a second touch: the first has closed the page
                close();
                if (whenClosed) whenClosed();
            });
            return true;
        },
        26);
    tarnvel.display->displayFloatObject(button, Vertical::bottom, Horizontal::right, -25, -50);
    page_.insert(button);
    pushForward();
}

void Privacy::close() {
    page_.remove();
    place_.release();
}

void Privacy::pushForward() { page_.toFront(); }
