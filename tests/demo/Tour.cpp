// Plays a piece of the game without a window, and takes pictures of it:
//
//     tour [--developer] [--size 960x720] [--language de] view 3994 tap 900 300 shot /tmp/a.jpg
//
// Other words: hold ITEM, find ITEM, set FLAG, clear FLAG, drag X1 Y1 X2 Y2, say MESSAGE, start
// ENTRY [NUMBER] (a scene, a puzzle or a device, by its name in Game: "start ShowNewspaper 3",
// "start csOverviewFade 4307 4294 bombDetonated", "start sancDiskDrop 4024 showSancDisk1", "start
// ExecuteMoveSequence 4416 red"), gears (solves those of the intro), note X Y MESSAGE VERTICAL
// HORIZONTAL ("up", "-" ...), open SCREEN (see screens()), answer BUTTON (of an alert), log (prints
// the game's log), dump (prints the game's state), effect NAME X Y (of the effect files), weather
// NAME, ambience (prints what is heard and which particles are seen), spots (outlines what answers
// taps, numbered in the order in which it is tried, until the next redraw), carry X1 Y1 X2 Y2
// (drags a piece of a puzzle slowly), wait MILLISECONDS, live MILLISECONDS (waits in real time for
// a server: --server ADDRESS), uncensored (from here on), switch NAME (see turnOn()).
//
// "film /tmp/a- 9000 250" takes a picture every 250 ms for 9 s, each with its moment in its name.
// "record ... wav /tmp/a.wav" writes what was heard between the two.
#include <sndfile.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <iostream>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "Ambience.h"
#include "PassConsent.h"
#include "ProjectFolder.h"
#include "config/Switches.h"
#include "game/GearWall.h"
#include "main/House.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Engine.h"
#include "main/game/Game.h"
#include "main/interface/Camera.h"
#include "main/interface/Checklist.h"
#include "main/interface/HelpTutorial.h"
#include "main/interface/Inventory.h"
#include "main/interface/Notes.h"
#include "main/shell/Shell.h"
#include "main/views/Rooms.h"
#include "platform/Application.h"
#include "platform/TemporaryHome.h"
#include "platform/Window.h"
#include "platform/input/Dispatch.h"
#include "platform/services/Device.h"
#include "platform/sound/Recording.h"
#include "platform/stage/Jpeg.h"
#include "platform/stage/Stage.h"
#include "platform/stage/Tree.h"
#include "platform/widgets/Dialogs.h"
#include "tarnvel/swipeInventory/SwipeInventory.h"
#include "tarnvel/ziridEVA/PauseMenu.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

namespace {

// Hands out the arguments one after another. Nothing marks where a command ends: each takes as
// many words as it needs, and the next one starts there. So words must be taken in the order in
// which they are written.
class Words {
  public:
    Words(int count, char** words) : words_(words + 1, words + count) {}
    bool isEmpty() const { return next_ == words_.size(); }
    // A command that lacks a word ends the tour with a message instead of reading past the end.
    std::string take() {
        if (isEmpty()) throw std::runtime_error("something is missing after the last word");
        return words_[next_++];
    }
    double number() {
        const std::string word = take();
        char* end = nullptr;
        const double number = std::strtod(word.c_str(), &end);
        // The whole word has to be a number: "12px" is refused because reading stops at the "p".
        // The empty word needs its own check, as strtod() then stops at the terminating zero and
        // looks finished.
        if (word.empty() || *end) throw std::runtime_error('"' + word + "\" is no number");
        return number;
    }
    // Moves on only if the word matches, so main() can try one option after another without losing
    // the word.
    bool takeIf(const std::string& word) {
        const bool isNext = !isEmpty() && words_[next_] == word;
        if (isNext) ++next_;
        return isNext;
    }

  private:
    std::vector<std::string> words_;
    size_t next_ = 0;
};

// Takes the whole window. The game's own captures leave out dialogs and what's beside the content.
void shoot(const std::string& file) {
    const stage::PictureRef picture = stage::drawToPicture(stage::Tree::screen(), window::view());
    std::error_code error;
    // The picture is written in the storage first and then copied, so `file` may lie anywhere. A
    // file that is there already is replaced.
    if (picture && stage::writeJpeg(*picture, "tour.jpg", storage::temporary))
        std::filesystem::copy_file(storage::pathOf("tour.jpg", storage::temporary), file,
                                   std::filesystem::copy_options::overwrite_existing, error);
    if (!picture || error) throw std::runtime_error("can't write " + file);
}

void film(const std::string& prefix, double milliseconds, double step) {
    // With a step of 0 or less the moment would never pass the end, and the loop would go on
    // forever.
    if (step <= 0) throw std::runtime_error("a film needs time between its pictures");
    // The first picture is taken after one step, not at the start: 9000 and 250 give 36 pictures,
    // from 000250 to 009000.
    for (double moment = step; moment <= milliseconds; moment += step) {
        application::advance(step);
        char number[16];
        // Zeros in front make the names sort by time, as long as the moment has no more than six
        // digits.
        std::snprintf(number, sizeof number, "%06.0f", moment);
        shoot(prefix + number + ".jpg");
    }
}

// As floats, which also hold what is louder than a sound card can play.
void writeSound(const std::vector<float>& samples, const std::string& file) {
    SF_INFO info{.samplerate = sound::Recording::rate,
                 .channels = 2,
                 .format = SF_FORMAT_WAV | SF_FORMAT_FLOAT};
    SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
    // A frame is one sample for each of the two channels, so 48000 samples are 24000 frames.
    const auto frames = static_cast<sf_count_t>(samples.size() / 2);
    const bool isWritten = out && sf_writef_float(out, samples.data(), frames) == frames;
    // Closing comes first in the condition: were isWritten tested before it, a failed write would
    // skip sf_close() and leave the file open.
    if (sf_close(out) != 0 || !isWritten) throw std::runtime_error("can't write " + file);
}

// Both events come at the same moment of the game, with no frame between them.
void tap(double x, double y) {
    input::finger(TouchPhase::began, 1, x, y);
    input::finger(TouchPhase::ended, 1, x, y);
}

// The finger rests for 50 ms, then jumps to the end in a single step and is lifted at once. What
// follows the finger gets one movement, not a path.
void drag(double x1, double y1, double x2, double y2) {
    input::finger(TouchPhase::began, 1, x1, y1);
    application::advance(50);
    input::finger(TouchPhase::moved, 1, x2, y2);
    input::finger(TouchPhase::ended, 1, x2, y2);
}

// Drags slowly, for pieces of puzzles that lag behind the finger.
void carry(double x1, double y1, double x2, double y2) {
    input::finger(TouchPhase::began, 1, x1, y1);
    application::advance(50);
    input::finger(TouchPhase::moved, 1, x2, y2);
    // The finger stays at the end for 1.5 s before it is lifted, unlike in drag(), so that a
    // lagging piece can catch up.
    application::advance(1500);
    input::finger(TouchPhase::ended, 1, x2, y2);
}

// The names for "open". The table is built once, at the first call, but its functions read
// `tarnvel` each time they are called.
const std::map<std::string, std::function<void()>>& screens() {
    static const std::map<std::string, std::function<void()>> all = {
        {"pause", [] { tarnvel.pauseMenu->handleMenuIconTouchEvent(); }},
        {"carousel", [] { tarnvel.shell->carouselShowNormal(); }},
        {"splash",  // as before the first game
         [] {
             // Both answers are taken back before the splash page is asked for, else it would meet
             // a player who has already given them.
             tarnvel.flags->set(flag::_hasUserAlreadyOpttedIn, false);
             tarnvel.flags->set(flag::_hasUserAlreadyAgeChecked, false);
             tarnvel.shell->doSplashPage();
         }},
        {"resume", [] { tarnvel.pauseMenu->GoResume(); }},
        {"drawer", [] { tarnvel.swinventory->ShowInventory(); }},
        {"list", [] { tarnvel.inventory->inventoryShow(); }},
        {"combining", [] { tarnvel.inventory->inventoryShow(true); }},
        {"item", [] { tarnvel.inventory->inventoryShowWhatsInHand(true); }},
        {"checklist",
         [] {
             tarnvel.checklist->bringListToFront();
             tarnvel.checklist->checklistShow();
         }},
        {"card", [] { tarnvel.checklist->card.showCompletionCard(9597); }},
        {"indicator", [] { tarnvel.ziridEVA->ShowObjectiveIndicator(false); }},
        {"camera", [] { tarnvel.camera->cameraTakePictures(); }},
        {"help", [] { tarnvel.tutorial->generateTutorial(); }},
        {"codes", [] { game->elevatorHelperNotepad(); }},
    };
    return all;
}

// Only makes the error; the caller throws it, so the compiler sees that the path ends there.
std::runtime_error unknown(const std::string& kind, const std::string& name) {
    return std::runtime_error("there is no " + kind + " \"" + name + '"');
}

// Like the three functions below, checks the name before anything is done with it, so a misspelt
// word ends the tour with a message.
FlagId takeFlag(Words& words) {
    const std::string name = words.take();
    const auto flag = Flags::find(name);
    if (!flag) throw unknown("flag", name);
    return *flag;
}
ItemId takeItem(Words& words) {
    const std::string name = words.take();
    const auto item = Items::find(name);
    if (!item) throw unknown("item", name);
    return *item;
}
int takeView(Words& words) {
    // Views and messages are whole numbers; a fraction is cut off, so 3994.7 means 3994.
    const int view = static_cast<int>(words.number());
    if (!findRoom(view)) throw unknown("view", std::to_string(view));
    return view;
}
int takeMessage(Words& words) {
    const int message = static_cast<int>(words.number());
    if (!tarnvel.texts->has(message)) throw unknown("message", std::to_string(message));
    return message;
}

// Looks for an entry of this name and tells by its type which arguments it needs. Words are taken
// only for those: an entry without parameters leaves the next word to the next command. A name
// that isn't among the entries may still be one of the three effects at the end.
void start(const std::string& name, Words& words) {
    for (const EntryBase* each : EntryBase::all()) {
        if (name != each->name()) continue;
        if (const auto* entry = dynamic_cast<const Entry<>*>(each)) return (*entry)();
        // An entry that takes a bool is started with false, and no word is read for it.
        if (const auto* entry = dynamic_cast<const Entry<bool>*>(each)) return (*entry)(false);
        // Has to come before the number is read below, since it takes two views and a flag: "4307
        // 4294 bombDetonated".
        if (each == &game->csOverviewFade) {
            // Two variables in one declaration are set from left to right. As arguments of a call,
            // the two views could be taken in either order.
            const int view = takeView(words), returnView = takeView(words);
            return game->csOverviewFade(view, returnView, {BoolFlag(takeFlag(words))}, "");
        }
        const int which = static_cast<int>(words.number());
        // An entry that shows one of several papers, terminals or boards names an ending for each,
        // from 1 on. Some also name one for 0, which means none.
        const std::vector<int>& endings = each->endings;
        // An ending below 0 in the first place stands for "none" and isn't counted. Four endings
        // that start with -1 allow 1 to 3, and so do three endings that start with a real one.
        const auto last = std::ssize(endings) - (!endings.empty() && endings[0] < 0);
        // With a single ending or none there is nothing to choose between, and the number goes to
        // the entry as it is.
        if (endings.size() > 1 && (which < 1 || which > last))
            throw unknown(name, std::to_string(which));
        if (const auto* entry = dynamic_cast<const Entry<int>*>(each)) return (*entry)(which);
        // The flag is fixed here, so the tour gives only the number.
        if (const auto* entry = dynamic_cast<const Entry<int, BoolFlag>*>(each))
            return (*entry)(which, flag::sterileElectric1Off);
        // This entry and the next are recognized by their address, as they have parameters of
        // their own. The words they need, a color or a flag, follow the number.
        if (each == &game->ExecuteMoveSequence)
            return game->ExecuteMoveSequence(which, true, words.take());
        if (each == &game->sancDiskDrop)
            return game->sancDiskDrop(which, {BoolFlag(takeFlag(words))});
    }
    // These effects are functions of game->effects and not entries, so they are compared by name.
    // Two of them are given a redraw to call.
    auto redraw = [] { tarnvel.frame->redrawSilently(); };
    if (name == "DoZoomBlurShake") return game->effects.DoZoomBlurShake(1000, redraw);
    if (name == "DoBlurShake") return game->effects.DoBlurShake(10, 1000);
    if (name == "DoSurge") return game->effects.DoSurge({}, redraw);
    throw unknown("scene, puzzle or device", name);
}

// Maps names to members of Switches, so a further bool needs only a line in the table. The one
// switch that holds a number is handled apart and takes another word.
void turnOn(const std::string& name, Words& words) {
    static const std::map<std::string, bool Switches::*> switches = {
        {"showHybridView", &Switches::showHybridView},
        {"computeAllOutlines", &Switches::computeAllOutlines},
        {"debugMode", &Switches::debugMode},
        {"isDebug", &Switches::isDebug},
        {"puzzleBuildingMode", &Switches::puzzleBuildingMode},
        {"showCollisionCount", &Switches::showCollisionCount},
        {"preventPowerAnimation", &Switches::preventPowerAnimation},
        {"testFlag", &Switches::testFlag},
        {"requiresAccelerometer", &Switches::requiresAccelerometer},
    };
    const auto found = switches.find(name);
    if (found != switches.end()) {
        // The arrow binds tighter than ->*, so found->second is read first and then names the
        // member to set.
        tarnvel.switches->*found->second = true;
    } else if (name == "gearNeededToEndGame") {
        tarnvel.switches->gearNeededToEndGame = static_cast<int>(words.number());
    } else {
        throw unknown("switch", name);
    }
}

void showSpots() {
    const RoomData* room = findRoom(tarnvel.views->viewGet());
    // A view without a room has no places to outline.
    if (room == nullptr) return;
    int number = 0;
    for (const RoomData::Spot& spot : room->spots) {
        const Rectangle& at = spot.place;
        // The color changes with each spot, from red to green to blue and round again, so spots
        // that follow each other can be told apart.
        const stage::Color color{number % 3 == 0 ? 1.0 : 0.2, number % 3 == 1 ? 1.0 : 0.4,
                                 number % 3 == 2 ? 1.0 : 0.2, 1};
        const double x1 = at.x1 + 2, x2 = at.x2 - 2, y1 = at.y1 + 2, y2 = at.y2 - 2;
        stage::line({{x1, y1}, {x2, y1}, {x2, y2}, {x1, y2}, {x1, y1}}, 3, color);
        // The number is raised here, before .x is worked out, as the members are set in the order
        // written. The first label stands at x1 + 32, the second at x1 + 44; the growing shift
        // keeps labels apart when spots share a corner.
        stage::text({.text = std::to_string(++number),
                     .x = x1 + 20 + 12 * number,
                     .y = y1 + 20,
                     .size = 30,
                     .color = color});
    }
}

// Every other word gives no arrow, so "-" is a custom and not a special case, and a misspelt
// direction isn't reported.
NoteArrow arrow(const std::string& word) {
    return word == "up"      ? NoteArrow::up
           : word == "down"  ? NoteArrow::down
           : word == "left"  ? NoteArrow::left
           : word == "right" ? NoteArrow::right
                             : NoteArrow::none;
}

// Set between "record" and "wav", which are separate commands, so it has to outlive a call of
// play().
std::unique_ptr<sound::Recording> recording;

// Carries out one command and takes exactly its words. If a word is unknown or wrong it throws,
// which ends the tour; files that were already written stay.
void play(Words& words) {
    const std::string word = words.take();
    if (word == "view") {
        // After the start the game may still be in its menu. It is left first, and 600 ms pass
        // before the view is set. Later calls find the menu closed and skip this.
        if (tarnvel.pauseMenu->isOpen()) {
            tarnvel.flags->set(flag::isNewGame, false);  // else the opening scene begins
            tarnvel.pauseMenu->GoResume();
            application::advance(600);
        }
        tarnvel.views->viewSet(takeView(words));
        tarnvel.frame->displayImages();
    } else if (word == "tap") {
        // Taken in a statement of its own, because C++ doesn't fix the order in which the
        // arguments of a call are worked out. With both in the call, x and y could be swapped. The
        // commands below keep to the same rule.
        const double x = words.number();
        tap(x, words.number());
    } else if (word == "drag") {
        const double x1 = words.number(), y1 = words.number(), x2 = words.number();
        drag(x1, y1, x2, words.number());
    } else if (word == "carry") {
        const double x1 = words.number(), y1 = words.number(), x2 = words.number();
        carry(x1, y1, x2, words.number());
    } else if (word == "wait") {
        application::advance(words.number());
    } else if (word == "live") {
        // Sleeps and then runs one frame, about 59 times for 1000 ms. In "wait" the game's time
        // moves on without real time passing, and a server would have no chance to answer.
        for (double left = words.number(); left > 0; left -= 17) {
            std::this_thread::sleep_for(std::chrono::milliseconds(17));
            application::frame();
        }
    } else if (word == "gears") {
        gearwall::solveIntro();
    } else if (word == "uncensored") {
        tarnvel.switches->censorVelmarch = false;
    } else if (word == "switch") {
        const std::string name = words.take();
        turnOn(name, words);
    } else if (word == "film") {
        const std::string prefix = words.take();
        const double milliseconds = words.number();
        film(prefix, milliseconds, words.number());
    } else if (word == "record") {
        // A second "record" before "wav" starts anew and drops the recording that was running.
        recording = std::make_unique<sound::Recording>();
    } else if (word == "wav") {
        const std::string file = words.take();
        if (!recording) throw std::runtime_error("wav without record before it");
        writeSound(recording->take(), file);
        // Ends the recording, so another "wav" needs a "record" before it.
        recording.reset();
    } else if (word == "shot") {
        // Lets about one frame pass, so that the picture shows what the last command changed.
        application::advance(17);
        shoot(words.take());
    } else if (word == "set" || word == "clear") {
        // The comparison gives the new value: true for "set", false for "clear".
        tarnvel.flags->setValue(takeFlag(words), word == "set");
    } else if (word == "hold" || word == "find") {
        // Both words mark the item as found; "hold" also puts it in the hand.
        const ItemId item = takeItem(words);
        (*tarnvel.items)[item].found = true;
        if (word == "hold") tarnvel.items->itemEquipedSet(item);
    } else if (word == "say") {
        tarnvel.texts->messageSet(takeMessage(words));
        tarnvel.frame->displayImages();
    } else if (word == "note") {
        const double x = words.number(), y = words.number();
        const int message = takeMessage(words);
        // The vertical arrow is taken in its own statement, so it comes before the horizontal one,
        // as in the usage above.
        const NoteArrow vertical = arrow(words.take());
        tarnvel.notes->notesAdd(x, y, message, vertical, arrow(words.take()));
        tarnvel.notes->displayNotes();
    } else if (word == "open") {
        const std::string name = words.take();
        const auto screen = screens().find(name);
        if (screen == screens().end()) throw unknown("screen", name);
        screen->second();
    } else if (word == "spots") {
        showSpots();
    } else if (word == "start") {
        const std::string name = words.take();
        start(name, words);
    } else if (word == "answer") {
        const int number = static_cast<int>(words.number());
        // Empty if no button has this number, which also covers the case that no alert is open.
        const stage::Object button = dialogs::alertButton(number);
        if (!button) throw unknown("button", std::to_string(number));
        const stage::Bounds area = button.bounds();
        // Goes through the touch input at the middle of the button, so it is answered as if a
        // finger had tapped it. Bounds from 400 to 600 give 500.
        tap((area.xMin + area.xMax) / 2, (area.yMin + area.yMax) / 2);
    } else if (word == "effect") {
        const std::string type = words.take();
        // The file is looked for first, so a misspelt effect is reported before anything is
        // started.
        if (!storage::exists("kvoCustomCode/Particles/" + type + ".rad", storage::resources))
            throw unknown("effect", type);
        const double x = words.number();
        tarnvel.particles->SingleShot({.type = type, .xPos = x, .yPos = words.number()}, 10000);
    } else if (word == "weather") {
        const std::string weather = words.take();
        if (weather != "raining" && weather != "snowing" && !weather.empty())
            throw unknown("weather", weather);
        tarnvel.particles->weatherChange(weather);
        tarnvel.frame->displayImages();
    } else if (word == "ambience") {
        // Goes to the error output, as main() has sent the standard output to /dev/null.
        std::cerr << tarnvel.views->viewGet() << ':';
        for (const auto& names : {soundsHeard(), particlesSeen()}) {
            for (const std::string& name : names) std::cerr << ' ' << name << ',';
        }
        std::cerr << '\n';
    } else if (word == "log") {
        std::cerr << tarnvel.reports->debugMessages << "\nview " << tarnvel.views->viewGet()
                  << '\n';
    } else if (word == "dump") {
        // The dump is written to a file and read back from there. If there is no file, nothing is
        // printed.
        Reports::gameDevDump();
        std::cerr << storage::read("debugdump.txt", storage::documents).value_or("");
    } else {
        throw std::runtime_error("what is \"" + word + "\"?");
    }
}

}  // namespace

// The function's own try block catches what any command throws. By the time the handler runs, the
// locals of main() are gone, so the house is closed and the application stopped before the message
// is printed.
int main(int count, char** arguments) try {
    Words words(count, arguments);
    // Declared first and so destroyed last: the folder has to outlive the game that runs in it.
    const TemporaryHome temporary;  // several tours may run at a time
    const std::filesystem::path& home = temporary.path;
    application::Settings settings{.output = application::Output::offscreen,
                                   .audible = false,
                                   .resources = projectFolder + std::string("/build/resources"),
                                   .home = home};
    Build build;
    std::string language = "en";
    // Options may come in any order, but before the first command. The first word that isn't one
    // of them ends the loop and is left for play().
    while (true) {
        if (words.takeIf("--developer")) {
            build = Build::developerBuild();
        } else if (words.takeIf("--size")) {
            const std::string size = words.take();
            // Both numbers are needed: "960" alone reads one and is refused.
            if (std::sscanf(size.c_str(), "%dx%d", &settings.width, &settings.height) != 2)
                throw std::runtime_error('"' + size + "\" is no size: that is 960x720");
        } else if (words.takeIf("--server")) {
            build.server = words.take();
            // A server on its own isn't enough; this makes the game fetch pictures from it.
            build.downloadsPictures = true;
        } else if (words.takeIf("--language")) {
            language = words.take();
        } else {
            break;
        }
    }
    // Silences what is printed to the standard output from here on. The commands that print for
    // the user write to the error output for this reason.
    std::freopen("/dev/null", "w", stdout);
    if (!application::start(settings)) return EXIT_FAILURE;
    // Stops the application however main() is left, also by an exception. It is declared before
    // the house, and locals are destroyed in reverse order, so the house goes first, while the
    // application still runs.
    const struct Running {
        ~Running() { application::stop(); }
    } running;
    // Set before the house is built, so that it finds the language in place from the beginning.
    device().localeLanguage = device().interfaceLanguage = language;
    House house(build);
    if (!tarnvel.texts->isTranslated(language)) throw unknown("language", language);
    house.open();
    // Gets past the first pages, so that the commands start from the menu or the game and needn't
    // answer them.
    passSplashAndConsent();
    while (!words.isEmpty()) play(words);
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return EXIT_FAILURE;
}
