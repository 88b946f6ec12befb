// Shows what taps say next to what players see at that moment, for whoever writes remarks:
//
//     show-remarks FOLDER "dining room" 4151      areas as beginArea() names them, or views
//
// Next to what a room says are its pictures, in every state in which players of the recorded story
// can read it. Spots are numbered as in show-rooms --spots. "then" marks a tap that changes
// something or leads on, so that its words appear over a different picture. The program prints what
// many rooms say, and what appears on no sheet.
#include <fstream>
#include <iostream>
#include <map>
#include <memory>
#include <set>
#include <sstream>
#include <vector>

#include "NamedRooms.h"
#include "ProjectFolder.h"
#include "Sheets.h"
#include "StorySteps.h"
#include "Workshop.h"
#include "config/Switches.h"
#include "main/House.h"
#include "main/core/TextFile.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Story.h"
#include "platform/Application.h"
#include "platform/TemporaryHome.h"

namespace {

using rule::Kind;

const std::string resources = projectFolder + std::string("/build/resources/");

bool speaks(const rule::Node& node) {
    return node.kind == Kind::message || node.kind == Kind::remark;
}

// Returns the text's number and its English words. A text written for this view comes first, then
// the general one with view 0; if neither exists, the number stands alone. Twins look under their
// original's view.
std::string lineOf(const rule::Node& node, int view) {
    static const std::map<TextId, std::string> texts = [] {
        std::ostringstream file;
        file << std::ifstream(projectFolder + std::string("/texts/en.txt")).rdbuf();
        return readTexts(file.str());
    }();
    TextId id{node.message, originalOf(view)};
    if (!texts.contains(id)) id.view = 0;
    return id.written() + "  " + (texts.contains(id) ? texts.at(id) : "");
}

// Follows what actions would do right now. Its destructor restores the flags.
class Outcome {
  public:
    Outcome(int itsView, int actions) : view(itsView) { follow(actions); }
    ~Outcome() {
        // Newest first, so that a flag that was set twice ends with its oldest value: after 1, 2,
        // 3 the list holds 1 and 2, and 1 is put back last.
        for (; !before_.empty(); before_.pop_back())
            tarnvel.flags->setValue(before_.back().first, before_.back().second);
    }
    // A copy would restore the same flags again, possibly over later changes.
    Outcome(const Outcome&) = delete;

    int view;  // where they lead
    std::vector<std::string> said;
    bool isChange = false;

  private:
    void follow(int list) {
        // Kinds that don't count as a change by themselves. Flags are among them because set()
        // decides whether the value really differs, and `go` and `arrive` because `view` tells
        // where they lead. A kind that isn't listed counts as a change.
        static const std::set<Kind> changeNothing{
            Kind::go,    Kind::arrive,    Kind::message,   Kind::remark, Kind::sound,
            Kind::voice, Kind::particles, Kind::blurShake, Kind::note,   Kind::removeNotes,
            Kind::log,   Kind::together,  Kind::redraw,    Kind::call,   Kind::setFlag};
        for (const rule::Action action : rule::list(list)) {
            const rule::Node& it = rule::node(action);
            if (it.kind == Kind::when) {
                // Judged with the flags as the earlier actions left them, which is why set()
                // writes to the real flags.
                follow(rule::holds(rule::Condition(it.condition)) ? it.left : it.right);
                continue;
            }
            // Comes before the line is looked up, so that words after a `go` are those of the room
            // it leads to.
            if (it.kind == Kind::go || it.kind == Kind::arrive) view = twinIfCensored(it.view);
            if (speaks(it)) said.push_back(lineOf(it, view));
            if (it.kind == Kind::setFlag) set(it.flag, it.value);
            isChange |= !changeNothing.contains(it.kind);
            follow(it.left);
            follow(it.right);
        }
    }
    void set(FlagId flag, const FlagValue& value) {
        const FlagValue now = tarnvel.flags->value(flag);
        // A flag without a value counts as false, so setting it to false changes nothing.
        if (now == value || (now == FlagValue() && value == FlagValue(false))) return;
        isChange = true;
        before_.emplace_back(flag, now);
        tarnvel.flags->setValue(flag, value);
    }

    std::vector<std::pair<FlagId, FlagValue>> before_;
};

// Serves as a key in Spoken: states in which a room says the same lines from the same spots are
// gathered under one entry.
struct Words {
    std::vector<std::pair<std::string, std::string>> lines;  // who says it, and the line
    std::set<int> places;  // numbers of the spots that say something
    auto operator<=>(const Words&) const = default;

    void add(std::string who, const Outcome& outcome, int room) {
        if (outcome.isChange || outcome.view != room) who += " then";
        for (const std::string& line : outcome.said) {
            const auto same =
                std::ranges::find(lines, line, [](auto& each) { return each.second; });
            // Several speakers of one line share an entry: if spots 1 and 3 say the same, it is
            // listed once as "1, 3".
            if (same != lines.end()) {
                same->first += ", " + who;
            } else {
                lines.emplace_back(who, line);
            }
        }
    }
};
using Spoken = std::map<int, std::map<Words, std::set<State>>>;  // by room

// Collects what is said in every room that the player can reach from here without changing
// anything.
void listen(int from, Spoken& spoken) {
    std::set<int> met{from};
    // `next` is a stack of rooms still to visit, and `met` keeps a room from being put there
    // twice, so the walk ends even where rooms lead in circles.
    for (std::vector<int> next{from}; !next.empty();) {
        const RoomData* room = findRoom(next.back());
        next.pop_back();
        if (!room) continue;
        // Lives until the end of this turn of the loop. Ways, spots and overlays below are
        // therefore judged with the flags that arriving sets, and these are restored before the
        // next room.
        const Outcome arriving(room->id, room->atRedraw);
        Words words;
        words.add("on arriving", arriving, room->id);
        const auto follow = [&](const Outcome& outcome, const std::string& who) {
            words.add(who, outcome, room->id);
            // Goes on only where nothing has changed, since the recorded story has its own steps
            // for what follows a change. The insertion comes last in the condition, so a room that
            // is reached by a change isn't marked as met and can still be reached another way.
            if (!arriving.isChange && !outcome.isChange && met.insert(outcome.view).second)
                next.push_back(outcome.view);
            return !outcome.said.empty();
        };
        for (const RoomData::Way& way : room->arrows) {
            if (way.target != 0) follow({twinIfCensored(way.target), way.actions}, "an arrow");
        }
        int number = 0;
        for (const RoomData::Spot& spot : room->spots) {
            // Counted before the guard is checked, because marks() uses the number as a position
            // in `room->spots`.
            ++number;
            if (spot.guard && !rule::holds(*spot.guard)) continue;
            // The outcome is a temporary that ends with this condition, so one spot's flags don't
            // affect the next.
            if (follow({room->id, spot.actions}, std::to_string(number)))
                words.places.insert(number);
        }
        State state;
        for (const RoomData::Overlay& overlay : room->overlays) {
            if (rule::holds(overlay.condition)) state.insert(overlay.picture);
        }
        if (!words.lines.empty()) spoken[room->id][words].insert(state);
    }
}

Spoken spokenInStory() {
    const TemporaryHome home;
    Spoken spoken;
    if (!application::start({.output = application::Output::none,
                             .audible = false,
                             .resources = resources,
                             .home = home.path}))
        return spoken;
    // The house is made after the application has started and destroyed before it stops; keep this
    // order.
    auto house = std::make_unique<House>(Build{});
    // Each step of the story gives the flags and the view to listen from. Sets merge what several
    // steps have in common.
    for (story::StepReader step; step.next();) {
        story::restore(step.before);
        listen(step.before["_view"].get<int>(), spoken);
    }
    house.reset();
    application::stop();
    return spoken;
}

// Writes the lines into a picture of a sheet's cell size, wrapping them at words. The first line
// starts at y = 52, below the caption that Sheets::add() lays over the top.
Picture written(const Words& words) {
    Canvas sheet(512, 288);
    cairo_select_font_face(sheet.pen, "DejaVu Sans", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_NORMAL);
    cairo_set_font_size(sheet.pen, 14);
    sheet.color({1, 1, 1});
    double y = 30;
    for (const auto& [who, line] : words.lines) {
        double x = 8;
        y += 22;
        std::istringstream all(who + ": " + line);
        for (std::string word; all >> word;) {
            cairo_text_extents_t size;
            cairo_text_extents(sheet.pen, (word + " ").c_str(), &size);
            // The width includes the space after the word. A word that would pass the edge moves
            // to a new line, 17 lower and indented to 24; a new speaker starts 22 lower.
            if (x + size.x_advance > sheet.width) {
                x = 24;
                y += 17;
            }
            cairo_move_to(sheet.pen, x, y);
            cairo_show_text(sheet.pen, word.c_str());
            x += size.x_advance;
        }
    }
    return sheet.picture();
}

Picture marks(const RoomData& room, const std::set<int>& places) {
    Canvas canvas(1280, 720);
    for (const int number : places) {
        // Spots are numbered from 1, but the vector starts at 0.
        const Rectangle& r = room.spots[static_cast<size_t>(number) - 1].place;
        outline(canvas, r.x1, r.y1, r.x2, r.y2, {1, 0.85, 0.1}, std::to_string(number));
    }
    return canvas.picture();
}

using Rooms = std::map<int, const RoomData*>;  // the version that ships, by the original's view

// Draws the sheets. Returns for each line the rooms that say it.
std::map<std::string, std::set<int>> draw(const Rooms& rooms, const Spoken& spoken,
                                          const std::string& folder) {
    std::map<std::string, std::set<int>> said;
    Sheets sheets(folder, 512, 288, 3, 5);
    for (const auto& [original, room] : rooms) {
        const auto here = spoken.find(room->id);
        if (here == spoken.end()) continue;
        for (const auto& [words, states] : here->second) {
            for (const auto& [who, line] : words.lines) said[line].insert(original);
            // Each group of words gets its own row, with the text first and then a picture for
            // each state in which it is said.
            sheets.startRow();
            sheets.add(written(words), std::to_string(original) + " " + room->title);
            for (const State& state : states) {
                // Picks overlays by the recorded state, not by their conditions, because the
                // story's flags are gone by now.
                Picture picture = seenIn(*room, [&](const RoomData::Overlay& overlay) {
                    return state.contains(overlay.picture);
                });
                layOver(picture, marks(*room, words.places), 0, 0);
                sheets.add(reduced(picture), "");
            }
        }
    }
    return said;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 2 || arguments[1][0] == '-') {
        std::cerr << "show-remarks FOLDER [AREA | VIEW | VIEW-VIEW]...\n";
        return EXIT_FAILURE;
    }
    Rooms rooms;
    for (const RoomData* room : roomsNamed({arguments + 2, arguments + count})) {
        // Twins are filed under their original, so naming both gives one entry. The censored twin
        // is shown where there is one.
        const int original = originalOf(room->id), twin = censoredTwin(original);
        rooms[original] = findRoom(twin != 0 ? twin : original);
    }
    // Comes before the pictures are made, so that a missing story is reported without waiting for
    // them.
    const Spoken spoken = spokenInStory();
    if (spoken.empty()) {
        std::cerr << "No story is noted yet. This notes it:\n"
                     "build/play/game-tests --gtest_filter='*WholeStory*AsShipped'\n";
        return EXIT_FAILURE;
    }
    Jobs jobs;
    for (const auto& [original, room] : rooms) addRoomPictures(jobs, *room);
    if (!makeAll(jobs, resources, "")) return EXIT_FAILURE;

    // Not const, because the last loop adds to it. The list of lines said in three or more rooms
    // has to be printed before that, or it would count rooms whose lines are on no sheet.
    auto said = draw(rooms, spoken, arguments[1]);
    std::cout << "\nSaid in many rooms:\n";
    for (const auto& [line, views] : said) {
        if (views.size() > 2) std::cout << views.size() << " rooms  " << line << '\n';
    }
    std::cout << "\nOn no sheet:\n";
    for (const auto& [original, room] : rooms) {
        // Visits the room's rules without asking whether their conditions hold, and so finds lines
        // that the story never met. Inserting the view also keeps a line from being printed twice
        // for one room.
        visitRoom(*findRoom(original), [&, view = original](const rule::Node& node) {
            if (!speaks(node)) return;
            const std::string line = lineOf(node, view);
            if (said[line].insert(view).second) std::cout << view << "  " << line << '\n';
        });
    }
}
