/*
 * Runs the computer once it is called up, as a loop of menus, typed numbers and texts.
 * DrawSanctuaryPC opens the cover and the screen and starts the startup, which ends in
 * ClearPostAndLaunchMainInterface, where the keypad is made. From then on currentMenu_ says where
 * the player is: a menu is typed out with the keypad hidden, askForNumber shows the keypad,
 * CaptureInput keeps a digit, and ProcessInput acts on it. Menus are constant tables told apart by
 * their addresses. A disk takes a detour through DrawGameTitleScreen and reveal before its own
 * menu of files appears.
 */
#include "kvoCustomCode/SancPC/SancPC.h"

#include <algorithm>
#include <vector>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "kvoCustomCode/TextMarkup.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

using namespace flag;

// Serves both the lists in the main menu and the files of one disk. Titles and contents are
// message ids. A row is chosen by its position, counted from 1, so there can be at most eight: 9
// leads back, and only one digit is kept.
struct SancPC::Menu {
    struct Row {
        int title, content;
        std::optional<BoolFlag> isFound = {};  // without one it is always there
    };
    int title;
    std::vector<Row> rows;
    double lineGap = 0;                   // between the lines of its files
    // May be null only for the list of disks, which never gets to noteReading.
    const char* milestone = nullptr;      // reported when something is read there
    std::optional<BoolFlag> isRead = {};  // only for a disk
};

namespace {

using Menu = SancPC::Menu;

const Menu newspapers{.title = 9941,
                      .rows = {{9902, 9513, newspaperFound1},
                               {9903, 9891, newspaperFound2},
                               {9904, 9892, newspaperFound3},
                               {9905, 9893, newspaperFound4},
                               {9906, 9894, newspaperFound5},
                               {9907, 9895, newspaperFound6},
                               {9908, 9896, newspaperFound7},
                               {9909, 9897, newspaperFound8}},
                      .milestone = "Computer Newspapers Viewed"};
const Menu terminals{.title = 9942,
                     .rows = {{9912, 10174, terminalFound1},
                              {9913, 10175, terminalFound2},
                              {9914, 10176, terminalFound3},
                              {9915, 10177, terminalFound4},
                              {9916, 10178, terminalFound5},
                              {9917, 10179, terminalFound6},
                              {9918, 10180, terminalFound7}},
                     .lineGap = 25,
                     .milestone = "Computer Terminals Viewed"};
// The contents are 0 because these rows open no text. The position of a row picks its picture in
// titlePictures and its files in contentsOfDisks, so all three must keep the same order.
const Menu disks{.title = 9943,
                 .rows = {{9932, 0, diskLoaded1},
                          {9933, 0, diskLoaded2},
                          {9934, 0, diskLoaded3},
                          {9936, 0, diskLoaded4},
                          {9937, 0, diskLoaded5},
                          {9935, 0, diskLoaded6}}};
constexpr int hiddenFiles = 10243;
// Each entry needs its isRead flag: noteReading reads it from all of them without a check, and
// ProcessInput recognizes the files of a disk by it.
const Menu contentsOfDisks[] = {
    {hiddenFiles, {{10242, 10241}}, 0, "Computer Disk Read - #1", disk1Read},
    {hiddenFiles,
     {{10244, 10248},
      {10245, 10249},
      {10246, 10250},
      {10247, 10251},
      {15753, 15752},
      {15754, 15755},
      {15757, 15756},
      {15759, 15758}},
     15,
     "Computer Disk Read - #2",
     disk2Read},
    {hiddenFiles, {{10252, 10253}}, 0, "Computer Disk Read - #3", disk3Read},
    {hiddenFiles, {{10256, 10257}}, 20, "Computer Disk Read - #4", disk4Read},
    {hiddenFiles, {{10258, 10259}}, 0, "Computer Disk Read - #5", disk5Read},
    {hiddenFiles, {{10254, 10255}}, 20, "Computer Disk Read - #6", disk6Read},
};
constexpr const char* titlePictures[] = {"monkeyKing3d", "edgeWater",   "unendingNight",
                                         "citizenBad",   "firstOfThem", "radiation"};

constexpr int noSuchNumber = 9945, notFoundYet = 9946;
constexpr double untilDrawn = 100;

std::string textOf(int message) { return tarnvel.texts->messageGet(message); }
void play(const char* name) { tarnvel.sound->soundFile(std::string("gameaudio/") + name + ".mp3"); }
bool isThere(const Menu::Row& row) { return !row.isFound || tarnvel.flags->isSet(*row.isFound); }

}  // namespace

// ---- On and off.

SancPC::SancPC()
    : power_([this](bool isOn) {
          if (isOn) return;
          post_.close();
          for (sound::Sound* each : {&bootSound_, &hum_, &drive_}) each->dispose();
      }) {
    game->DrawSanctuaryPC = [this] { DrawSanctuaryPC(); };
    game->DrawSanctuaryPC.pictures = {TextScreen::glassPicture, TextScreen::glassMask};
}

void SancPC::DrawSanctuaryPC() {
    if (!cover_.open()) return;
    cover_.hold(power_);
    // An empty keyboard_ is how StartPCHum knows that the startup is still running. The keypad of
    // an earlier visit would mislead it.
    keyboard_.reset();
    // Must come before DoPOST, which writes into the groups made here and starts at the line
    // position set here.
    screen_.open();
    DoPOST();
}

// Reached by a touch during the startup or, without one, after the memory count. Closing post_
// first cancels the other way in, so the interface is launched once.
void SancPC::ClearPostAndLaunchMainInterface() {
    constexpr double keypadX = 1000;
    post_.close();
    // Needed when the startup ran to its end untouched. The skip action would still be set, and
    // the next touch on the glass would launch everything again.
    screen_.whenTouched({});
    keyboard_.emplace(OnScreenKeyboard::Parameters{.btnBgColor = stage::black,
                                                   .startX = keypadX,
                                                   .startY = 0,
                                                   .parent = screen_.keyboardGroup});
    keyboard_->setListener([this](const TouchEvent& event, auto&) { return CaptureInput(event); });
    DrawMainMenu();
    keyboard_->drawKeyBoard();
}

void SancPC::ShutDownPC() {
    // Shrinks the picture to a width of 25. The layer scales from its top left corner, so it is
    // also moved to keep its centre in place: w / 2 * (1 - scale) + w / 2 * scale is w / 2 again.
    constexpr double collapseTime = 200, scale = 25 / screen::contentWidth;
    play("SancPcShutdown");
    keyboard_->destroy();
    // Ends whatever still runs on the screen, such as the blinking cursor, before the same scope
    // is used for the collapse.
    cover_.time.close();
    cover_.time.to(cover_.layer, {.x = screen::contentWidth / 2 * (1 - scale),
                                  .y = screen::contentHeight / 2 * (1 - scale),
                                  .xScale = scale,
                                  .yScale = scale,
                                  .time = collapseTime,
                                  .onComplete = [this] {
                                      printToConsole("SANC PC: KILLING EVERYTHING");
                                      // Lets go of power_, which ends the hum and the other
                                      // sounds.
                                      cover_.drop();
                                      tarnvel.frame->redrawSilently();
                                  }});
}

// ---- The menus.

void SancPC::DrawMainMenu() {
    // The keypad stays hidden until askForNumber is called at the end of the text, so no number
    // can be typed before the menu is complete.
    keyboard_->hide();
    currentMenu_ = nullptr;
    cover_.time.after(untilDrawn, [this] {
        screen_.DrawScreen(textOf(9940) + "\n\n" + markup::endMarker,
                           {.lineGap = 10, .isPaged = false}, [this] { askForNumber(); });
    });
}

// Keeps the address of the menu, so it must be one of the constant tables and not a temporary
// copy.
void SancPC::DrawSubMenu(const Menu& menu) {
    keyboard_->hide();
    currentMenu_ = &menu;
    std::string text = textOf(menu.title) + "\n" + std::string(39, '+') + "\n";
    int number = 0;
    for (const Menu::Row& row : menu.rows) {
        text += std::to_string(++number) + ". ";
        // What is not found yet is masked but keeps its line, so the numbers of the others never
        // shift.
        text += (isThere(row) ? textOf(row.title) : "********") + "\n";
    }
    text += "9. " + textOf(9938) + "\n\n" + markup::endMarker;
    cover_.time.after(untilDrawn, [this, text] {
        screen_.DrawScreen(text, {.lineGap = 5, .isPaged = false}, [this] { askForNumber(); });
    });
}

void SancPC::askForNumber() {
    // Without this, confirming at once would repeat the digit typed in the menu before.
    currentMenuValue_.clear();
    screen_.DrawOptionEnter("");
    keyboard_->show();
}

bool SancPC::CaptureInput(const TouchEvent& event) {
    if (event.phase != TouchPhase::ended) return true;
    const std::string key = keyboard_->getText();
    printToConsole("SANC PC: CAPTURING INPUT...: " + key);
    if (key == "*") {
        play("ComputerEnterKey");
        ProcessInput();
    } else {
        play("Keyboard_Single");
        // Replaces the digit instead of appending to it: typing 1, then 3, then * chooses 3.
        currentMenuValue_ = key;
        screen_.DrawOptionEnter(key);
    }
    return true;
}

void SancPC::ProcessInput() {
    // Nothing typed gives 0, which no menu offers. A character below '0' would wrap around to a
    // huge number and be refused as well.
    const size_t digit = currentMenuValue_.empty() ? 0 : currentMenuValue_[0] - '0';
    if (currentMenu_ == nullptr) {
        return digit == 1   ? DrawSubMenu(newspapers)
               : digit == 2 ? DrawSubMenu(terminals)
               : digit == 3 ? DrawSubMenu(disks)
               : digit == 9 ? ShutDownPC()
                            : screen_.DrawInvalidInput(noSuchNumber);
    }
    const Menu& menu = *currentMenu_;
    // Only the files of a disk have isRead. From them 9 goes back to the list of disks, from the
    // three lists to the main menu.
    if (digit == 9) return menu.isRead ? DrawSubMenu(disks) : DrawMainMenu();
    // Has to come before the checks of the number, since a number without a file counts as well.
    if (digit != 0 && &menu != &disks) noteReading();
    // A refused number leaves the keypad and the menu as they are. For a disk with a single file,
    // everything from 2 to 8 ends here.
    if (digit == 0 || digit > menu.rows.size()) return screen_.DrawInvalidInput(noSuchNumber);
    const Menu::Row& row = menu.rows[digit - 1];
    if (!isThere(row)) return screen_.DrawInvalidInput(notFoundYet);

    keyboard_->hide();
    if (&menu == &disks) {
        tarnvel.online->callHomeMilestone("Computer Disk Viewed - #" + std::to_string(digit));
        // The player counts disks from 1, the tables from 0.
        cover_.time.after(untilDrawn, [this, digit] { DrawGameTitleScreen(digit - 1); });
        return;
    }
    printToConsole("SANC PC: **CONTENT ID** = " + std::to_string(row.content));
    // The references may outlive this call because they point into the constant tables.
    cover_.time.after(untilDrawn, [this, &menu, &row] {
        // When the last page has been touched away, the same list is typed again.
        screen_.DrawScreen(textOf(row.content), {.lineGap = menu.lineGap, .isPaged = true},
                           [this, &menu] { DrawSubMenu(menu); });
    });
}

// In a list of files, any number from 1 to 8 counts as reading, even one that has no file.
void SancPC::noteReading() {
    Flags& flags = *tarnvel.flags;
    const Menu& menu = *currentMenu_;
    // The milestone of a disk is reported only at its first reading. Newspapers and terminals have
    // no such flag, so theirs is reported each time.
    if (!menu.isRead || !flags.isSet(*menu.isRead))
        tarnvel.online->callHomeMilestone(menu.milestone);
    // Must be set before the check below, or the last unread disk would not count itself.
    if (menu.isRead) flags.set(*menu.isRead, true);
    game->AssessOptionalObjectivesInSanctuary();

    const bool areAllRead = std::ranges::all_of(
        contentsOfDisks, [&](const Menu& disk) { return flags.isSet(*disk.isRead); });
    if (!areAllRead || flags.isSet(alreadyReportedHardcoreGamerAchievement)) return;
    tarnvel.online->callHomeMilestone("Computer Disk Read - ALL!");
    if (!tarnvel.switches->useGameCenter) return;
    tarnvel.online->gmCenterUnlockAchievement(14);
    flags.set(alreadyReportedHardcoreGamerAchievement, true);
}

// ---- A disk: its game loads slowly, and fails. Then its files are found.

void SancPC::DrawGameTitleScreen(size_t disk) {
    screen_.ClearScreen();
    drive_ = tarnvel.sound->soundLoad("gameaudio/FloppyAccessShort_Loop.mp3");
    tarnvel.sound->playLoadedFile(drive_, true);
    stage::Object picture =
        stage::image(std::string("kvoCustomCode/images/") + titlePictures[disk] + ".png",
                     screen::contentWidth, screen::contentHeight);
    picture.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    picture.setMask("kvoCustomCode/images/GameTitle_Mask.png");
    picture.setMaskPosition(0, -screen::contentHeight / 2);
    screen_.insert(picture);
    reveal(picture, disk);
}

// Calls itself after random pauses until the mask has reached 60. From 20, a step of 70 would lead
// to 90, is cut to 60, and ends the loading.
void SancPC::reveal(stage::Object picture, size_t disk) {
    constexpr double loaded = 60, untilFiles = 4000;
    picture.setMaskPosition(0, std::min(picture.maskY() + General::randomBetween(1, 100), loaded));
    if (picture.maskY() < loaded) {
        cover_.time.after(General::randomBetween(1, 800), [=, this] { reveal(picture, disk); });
        return;
    }
    const std::string failure = "gameaudio/DisketteLoadFail.mp3";
    drive_.dispose();
    drive_ = tarnvel.sound->soundLoad(failure);
    // When the failure sound has played once, the whole picture is shown without its mask and the
    // sound is played again.
    tarnvel.sound->playLoadedFile(drive_, false, cover_.time.bind([=] {
        // The captured handle is const in this lambda, so a copy of it is used to change the
        // picture.
        stage::Object(picture).clearMask();
        tarnvel.sound->soundFile(failure);
    }));
    // Counted from the start of the first failure sound, not from its end. Drawing the menu then
    // clears the picture away.
    cover_.time.after(untilFiles, [this, disk] {
        drive_.dispose();
        DrawSubMenu(contentsOfDisks[disk]);
    });
}
