/*
 * Fills three entries of the shell, which raise the menu icon, open the panel and close it. A tap
 * on the icon goes to the pause menu object and not to the panel, which opens only when
 * showClassicMenu is called. Opening puts the links, the corners, the mute icon and whatever the
 * switches allow into the panel's group. Closing saves the game, and so does switching the sound.
 */
#include "main/shell/ClassicMenu.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/interface/HelpTutorial.h"
#include "main/online/Online.h"
#include "main/shell/Shell.h"
#include "tarnvel/languageSelection/LanguageSelection.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }

}  // namespace

// The entries hold this object's address, so it must stay in place for as long as the shell may
// call them. The shell must exist before this object is made.
ClassicMenu::ClassicMenu() {
    tarnvel.shell->raiseMenuIcon = [this] { displayAdjustMenuIcon(); };
    tarnvel.shell->showClassicMenu = [this] { displayAdjustMenu(); };
    tarnvel.shell->closeClassicMenu = [this] { close(); };
}

void ClassicMenu::displayAdjustMenuIcon() {
    // A reference to the display's own slot, so a second call replaces the icon there and does not
    // lay another over it.
    stage::Object& icon = tarnvel.display->buttons.menuIcon;
    icon.remove();
    icon = stage::image("tarnvelflexibles/button.menu.png", 80, 80);
    tarnvel.display->displayFloatObject(icon, Vertical::bottom, Horizontal::left, -5, 10);
    Display::whenTouched(icon, [] { tarnvel.pauseMenu->handleMenuIconTouchEvent(); });
}

void ClassicMenu::displayAdjustMenu() {
    tarnvel.sound->soundFile("tarnvelflexibles/tarnvel.menu.open.mp3");
    tarnvel.shell->forgetPresses();
    // Touches that are reported with isBeside false leave the menu open.
    panel_.open(
        [this](bool isBeside) {
            if (isBeside) close();
        },
        Wall::menu);
    addCorners();
    // These links click and leave the panel open beneath whatever they bring up. The links that
    // close the panel are added without this helper, because close() plays a sound of its own.
    auto add = [this](int messageID, double y, double size, std::function<void()> action) {
        panel_.addLink(messageText(messageID), y, size, [action = std::move(action)] {
            tarnvel.sound->soundClick();
            action();
        });
    };
    // Heights count from the panel's middle, with negative ones above it. The panel is closed, and
    // the game saved, before the tutorial starts.
    panel_.addLink(messageText(16), -290, 50, [this] {
        close();
        tarnvel.tutorial->generateTutorial();
    });
    add(25, -215, 50, [] { tarnvel.shell->openRateAppPrompting(); });
    // A small second line of the entry above, with the same action, so that a tap on either line
    // works.
    add(201, -170, 22.5, [] { tarnvel.shell->openRateAppPrompting(); });
    add(106, -109, 50, [] {
        tarnvel.switches->useCarousel ? tarnvel.shell->carouselShowNormal()
                                      : tarnvel.shell->openKestwoldGamesMarketListAfterPrompting();
    });
    add(38, -34, 50, [] { tarnvel.restart->gameRestartIfConfirmed(); });
    add(202, 41, 50, [] { tarnvel.shell->contactKestwoldAfterPrompt(); });
    add(216, 116, 50, [] { tarnvel.restart->gameForgetMeIfConfirmed(); });
    panel_.addLink(messageText(200), 275, 75, [this] { close(); });

    if (tarnvel.switches->useLanguageSelection) {
        for (const Language& language : Texts::supportedLanguagues()) {
            if (language.code != tarnvel.texts->language) continue;
            // Written upward along the right edge.
            stage::Object name = stage::text({.text = language.nameLocalized,
                                              .font = tarnvel.display->fontmenu,
                                              .size = tarnvel.texts->fontGetSizeScale(50)});
            name.setRotation(-90);
            // The position is that of the text's middle, and its height now runs across the panel.
            // A name 200 long and 50 high has its middle 25 from the right edge and 100 above the
            // centre, so it ends level with the centre.
            name.setPosition(Wall::panelWidth / 2 - name.height() / 2, -name.width() / 2);
            Display::whenTouched(name, [] { tarnvel.languageSelection->Show(); });
            panel_.group.insert(name);
        }
    }
    // The touch calls this handler, so without one there is no button.
    if (tarnvel.switches->useGameCenter && tarnvel.online->handleGameCenterButtonPress) {
        const bool isApple = tarnvel.switches->build.market == "apple";
        stage::Object services = stage::image(isApple ? "tarnvel/gamecenter.btn.apple.png"
                                                      : "tarnvel/gamecenter.btn.google.png");
        services.setPosition(-300, 285);
        Display::whenTouched(services, [] { tarnvel.online->handleGameCenterButtonPress(); });
        panel_.group.insert(services);
    }
    displayAdjustMuteIcon();
}

// Two hidden corners, for the sequence that opens the developer console.
void ClassicMenu::addCorners() {
    constexpr double side = 75;
    auto add = [this](double x, void (Shell::*press)(bool)) {
        // The middle lies half a side in from both edges. On a panel 600 high, y is -262.5 and the
        // square reaches from -300 to -225, flush with the top.
        stage::Object square = stage::rectangle(x, (side - Wall::panelHeight) / 2, side, side);
        square.setOpacity(stage::Object::touchOnlyOpacity);
        Display::whenTouched(square, [press] { (tarnvel.shell->*press)(false); });
        panel_.group.insert(square);
    };
    add((side - Wall::panelWidth) / 2, &Shell::LeftOrUp);
    add((Wall::panelWidth - side) / 2, &Shell::RightOrDown);
}

void ClassicMenu::displayAdjustMuteIcon() {
    muteIcon_.remove();
    const char* file = tarnvel.sound->soundIsMuted()
                           ? "tarnvelflexibles/tarnvel.menu.sound.muted.png"
                           : "tarnvelflexibles/tarnvel.menu.sound.unmuted.png";
    muteIcon_ = stage::image(file, 90, 90);
    muteIcon_.setPosition(305, 285);
    panel_.group.insert(muteIcon_);
    Display::whenTouched(muteIcon_, [this] {
        tarnvel.sound->soundToggleMuteState();
        tarnvel.db->gameSave();
        // This removes the very icon whose touch is being handled and builds one for the new
        // state, so it comes last.
        displayAdjustMuteIcon();
    });
}

void ClassicMenu::close() {
    // Closing can be asked for by the shell, by a link or by a touch beside the panel. When
    // nothing is open there is no sound and no save.
    if (!panel_.isOpen()) return;
    tarnvel.sound->soundFile("tarnvelflexibles/tarnvel.menu.close.mp3");
    panel_.close();
    tarnvel.db->gameSave();
}
