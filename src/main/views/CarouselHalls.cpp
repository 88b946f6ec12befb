// The halls of the carousel, where the story ends.
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

// Depends on how the player answered at terminal 8, if at all.
Action remarkByEmotion(int scared, int aggressive, int confident, int unread) {
    // The unread case is tested first although its number is the last argument, so an emotion
    // counts only once terminal 8 is found. With (11009, 11010, 11019, 10306), no terminal gives
    // 10306 and "aggressive" gives 11010. Any other emotion matches no branch and shows nothing.
    return when(!terminalFound8, {message(unread)})
        .orWhen(terminalPredominantEmotion == "scared", {message(scared)})
        .orWhen(terminalPredominantEmotion == "aggressive", {message(aggressive)})
        .orWhen(terminalPredominantEmotion == "confident", {message(confident)});
}

}  // namespace

// clang-format off
void addCarouselHalls() {
    // The way forward is 4394, 4399, 4373, 4377, 4378. Each of these but the last is paired with a
    // view behind her, and both arrows lead to it, so turning either way twice faces the carousel
    // again.
    beginArea("carousel halls");

    Room(4394).left(4403).right(4403)
        .atRedraw({remarkByEmotion(11009, 11010, 11019, 10306)})
        .spot({0, 1280, 0, 718}, {go(4399)});

    Room(4403).left(4394).right(4394)
        .spot({0, 1280, 0, 718}, {remark(10318)})
        .sight(everywhere, "doors behind her, nailed up");

    Room(4399).left(4393).right(4393)
        .spot(everywhere, {go(4373)})
        .sight(everywhere, "carousel ahead, turned on");

    Room(4393).left(4399).right(4399)
        .spot(everywhere, {remark(10308)})
        .sight(everywhere, "doors behind her, nailed up");

    Room(4373).left(4388).right(4388)
        .atRedraw({remarkByEmotion(11012, 11013, 11014, 11015)})
        .spot(everywhere, {go(4377)})
        .sight(everywhere, "carousel ahead, turned on");

    Room(4388).left(4373).right(4373)
        .spot(everywhere, {remark(10310)})
        .sight(everywhere, "doors behind her, nailed up");

    // Silent at redraw, like 4399: the emotional remarks come at every second step, in 4394, 4373
    // and 4378.
    Room(4377).left(4385).right(4385)
        .spot(everywhere, {go(4378)})
        .sight(everywhere, "carousel ahead, turned on");

    Room(4385).left(4377).right(4377)
        .spot({0, 1280, 0, 718}, {remark(10308)})
        .sight(everywhere, "doors behind her, nailed up");

    // No arrows here, so there is no turning back: a tap can only start the carousel scene.
    Room(4378)
        .atRedraw({remarkByEmotion(11016, 11017, 11018, 10313)})
        .spot(everywhere, {start(&Game::csCarousel), stopMusic(), set(carouselHallDone)})
        .sight(everywhere, "carousel ahead, turned on");

    beginArea("white hall");
    // The white hall is a ring of eight views. Going right: 4374, 4402, 4395, 4382, 4383, 4392,
    // 4390, 4398 and round again. A changed arrow needs its opposite changed in the neighbour.
    Room(4374).left(4398).right(4402)
        .atRedraw({when(!terminalFound9, {remarkByEmotion(10089, 11055, 11054, 10131)})})
        .spot(everywhere, {when(!terminalFound9, {remarkByEmotion(10089, 11055, 11054, 10131)})});

    // The first spot hit wins, so the way to 4400 must stand before the one that covers
    // everything.
    Room(4398).left(4390).right(4374)
        .atRedraw({when(!terminalFound9, {remarkByEmotion(11056, 11058, 11057, 11057)})})
        .spot({223, 480, 180, 525}, {go(4400)})
        .spot(everywhere, {when(!terminalFound9, {remarkByEmotion(11056, 11058, 11057, 11057)})});

    Room(4402).left(4374).right(4395)
        .atRedraw({when(!terminalFound9, {remarkByEmotion(10317, 11053, 11052, 10317)})})
        .spot(everywhere, {when(!terminalFound9, {remarkByEmotion(10317, 11053, 11052, 10317)})});

    // Another view of the way to 4400. Coming back from there always ends in 4398, not here.
    Room(4390).left(4392).right(4398)
        .atRedraw({when(!terminalFound9, {remarkByEmotion(11056, 11058, 11057, 11057)})})
        .spot({735, 1048, 130, 540}, {go(4400)})
        .spot(everywhere, {when(!terminalFound9, {remarkByEmotion(11056, 11058, 11057, 11057)})});

    // The overlay is centred at 640 and 1280 wide, so it covers the picture from 0 to 1280. The
    // strip at the right edge leads where the right arrow does.
    Room(4395).left(4402).right(4382)
        .overlay(29281, Centre{640, 360}, {1280, 720}, terminalFound9)
            .shows("elevator of the white hall, open")
        .atRedraw({when(terminalFound9, {message(9433)},
                        {remarkByEmotion(10316, 11003, 11051, 10316)})})
        .spot({1018, 1280, 0, 720}, {go(4382)})
        .spot(everywhere,
              {when(terminalFound9, {message(9433)},
                    {remarkByEmotion(10316, 11003, 11051, 10316)})});

    Room(4392).left(4383).right(4390)
        .atRedraw({when(!terminalFound9, {remarkByEmotion(10317, 11053, 11052, 10317)})})
        .spot(everywhere, {when(!terminalFound9, {remarkByEmotion(10317, 11053, 11052, 10317)})});

    // Redraws and taps share one counter, and the remarks wait until it reaches 2. The ending
    // starts only from the middle of this view, once terminal 9 is found.
    Room(4382).left(4395).right(4383)
        .overlay(29280, Centre{639.5, 360}, {1279, 720}, terminalFound9)
            .shows("elevator of the white hall, open")
        .atRedraw({when(!terminalFound9,
                        {when(carouselMessagesShown >= 2,
                              {remarkByEmotion(11020, 11021, 11022, 11023)},
                              {add(carouselMessagesShown)})})})
        .spot({340, 860, 0, 720}, {when(terminalFound9, {start(&Game::csCarouselEnding)})})
        .spot(everywhere,
              {when(!terminalFound9,
                    {when(carouselMessagesShown >= 2, {remarkByEmotion(11020, 11021, 11022, 11023)},
                          {add(carouselMessagesShown)})})});

    // Mirrors 4395: here the strip towards 4382 is at the left edge.
    Room(4383).left(4382).right(4392)
        .overlay(29282, Centre{640, 360}, {1280, 720}, terminalFound9)
            .shows("elevator of the white hall, open")
        .atRedraw({when(terminalFound9, {message(9433)},
                        {remarkByEmotion(10316, 11003, 11051, 10316)})})
        .spot({0, 330, 0, 720}, {go(4382)})
        .spot(everywhere,
              {when(terminalFound9, {message(9433)},
                    {remarkByEmotion(10316, 11003, 11051, 10316)})});

    // A tap opens terminal 9 until terminalFound9 holds, and from then on gives message 10203
    // instead.
    Room(4400).back(4398)
        .atRedraw({when(!terminalFound9, {remarkByEmotion(11024, 11025, 11026, 11057)})})
        .spot(everywhere,
              {when(terminalFound9, {message(10203)}, {start(&Game::ShowTerminal, 9)})});
}
