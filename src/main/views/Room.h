// A room is one still picture with what shows on it and what a tap on it does.
//
//     Room(3932, "the locked cubbie").packaged().rightShift(3999).back(3998)
//         .overlay(20186, Corner{0, 379}, {597, 341}, cubbieOpen)
//         .spot({283, 548, 395, 640}, {go(4004)})
//         .spot(everywhere, {when(cubbieOpen, {message(9448)}, {message(9266)})});
//
// Constructing a Room adds it, and its censored twin if it has one, to the table of all rooms
// (Rooms.h).
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "main/views/RuleNode.h"

// A picture's place is given by its center or by its top left corner. Each has a type of its own,
// since rooms use both.
struct Centre {
    double x, y;
};
struct Corner {
    double x, y;
};
struct Size {
    double width, height;
};

// x1 <= x < x2 and y1 <= y < y2.
struct Rectangle {
    int x1, x2, y1, y2;
    bool contains(double x, double y) const { return x >= x1 && x < x2 && y >= y1 && y < y2; }
};
constexpr Rectangle everywhere{0, 1280, 0, 720};

struct RoomData {
    int id = 0;
    const char* title = "";
    const char* area = "";    // as given to beginArea(): "morgue", "dark atrium"
    int twinOf = 0;           // in a censored twin: the id of its original
    bool isPackaged = false;  // its pictures ship with the game, not in the asset bundle

    struct Overlay {
        int picture;
        Centre centre;
        Size size;
        rule::Condition condition;
        int slot;  // from 1, in the order in which overlays are written
        const char* shows = "";
        bool isSeenFromHere = false;  // added by SeenChanges.h, not by the room itself
    };
    std::vector<Overlay> overlays;

    // In the order in which a tap tries them.
    enum Arrow { left, right, up, leftShift, rightShift, back, arrowCount };
    struct Way {
        int target = 0;  // 0: no such arrow
        int actions = -1;
    };
    Way arrows[arrowCount];

    struct Spot {
        Rectangle place;
        std::optional<rule::Condition> guard;
        int actions;
        const char* shows = "";
    };
    std::vector<Spot> spots;
    int atRedraw = -1;  // number of a list of actions; -1: none

    struct Sight {
        Rectangle place;
        const char* shows;
    };
    std::vector<Sight> sights;
};

// The picture file of a room, or of one of its overlays.
struct RoomPicture {
    std::string folder, name;
    std::string path() const { return folder + '/' + name; }
};
RoomPicture pictureOf(const RoomData& room);
RoomPicture pictureOf(const RoomData& room, const RoomData::Overlay& overlay);

class Room {
  public:
    explicit Room(int id, const char* title = "");

    Room& packaged();

    // Navigation arrows. Going back can also run actions, such as closing a drawer.
    Room& left(int target);
    Room& right(int target);
    Room& up(int target);
    Room& leftShift(int target);
    Room& rightShift(int target);
    Room& back(int target, rule::Actions actions = {});

    // Later overlays lie above earlier ones.
    Room& overlay(int picture, Centre centre, Size size, rule::Condition shownWhen);
    Room& overlay(int picture, Corner corner, Size size, rule::Condition shownWhen);
    Room& emptySlot();  // skips a slot, so that later overlays keep theirs

    // The first spot that is hit, and whose condition holds, takes the tap.
    Room& spot(Rectangle place, rule::Actions actions);
    Room& spot(Rectangle place, rule::Condition onlyWhen, rule::Actions actions);

    // Runs at every redraw of the room, so guard whatever must happen only once.
    Room& atRedraw(rule::Actions actions);

    // Tells the program that draws the pictures what to show in the last overlay or spot.
    Room& shows(const char* thing);
    // The same for any other part of the picture, such as a code on the wall.
    Room& sight(Rectangle place, const char* thing);

    // The room's censored twin (Twins.h) is built along with it, as a copy. These make the two
    // differ in the overlay, spot or other part that was written last.
    Room& censored(rule::Actions actions);     // the twin's spot or redraw runs these instead
    Room& censored(Rectangle place);           // the twin's spot lies here
    Room& censored(Centre centre, Size size);  // the twin's overlay lies here
    Room& uncensoredOnly();                    // the twin leaves it out
    Room& censoredOnly();  // only the twin has it; an overlay then gives the twin's picture

  private:
    enum class Part { none, overlay, arrow, spot, redraw, sight };
    struct Form {
        RoomData& data;
        int slots = 0;
    };

    Room& arrow(RoomData::Arrow arrow, int target, rule::Actions actions = {});
    RoomData& twin();
    RoomData& twinWith(Part part);  // fails unless such a part was written last
    void takeBackLast(Form& form);
    [[noreturn]] void fail(const char* why) const;

    std::vector<Form> forms_;  // the original, and its twin if there is one
    Part last_ = Part::none;
    RoomData::Arrow lastArrow_ = RoomData::left;
};
