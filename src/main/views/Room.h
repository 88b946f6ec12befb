// A room is one still picture with what shows on it and what a tap on it does.
//
//     Room(3932, "the locked cubbie").packaged().rightShift(3999).back(3998)
//         .overlay(20186, Corner{0, 379}, {597, 341}, cubbieOpen)
//         .spot({283, 548, 395, 640}, {go(4004)})
//         .spot(everywhere, {when(cubbieOpen, {message(9448)}, {message(9266)})});
//
// Building one puts it, and its censored twin, into the table of all rooms (Rooms.h).
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "main/views/RuleNode.h"

// Two ways to give a picture's place; both are in use, so they are two types.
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
    const char* area = "";    // the file's place in the house: "morgue", "atrium"
    int twinOf = 0;           // the original of a censored twin
    bool isPackaged = false;  // else its pictures come with the asset bundle

    struct Overlay {
        int picture;
        Centre centre;
        Size size;
        rule::Condition condition;
        int slot;  // from 1, in the order of writing
        const char* shows = "";
        bool isSeenFromHere = false;  // another room tells of the change: SeenChanges.h
    };
    std::vector<Overlay> overlays;

    // In the order in which taps test them.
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
    int atRedraw = -1;  // a list of actions

    struct Sight {
        Rectangle place;
        const char* shows;
    };
    std::vector<Sight> sights;
};

// The file of a room's picture, and of one that lies over it.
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

    // Navigation arrows; who goes back can leave something done.
    Room& left(int target);
    Room& right(int target);
    Room& up(int target);
    Room& leftShift(int target);
    Room& rightShift(int target);
    Room& back(int target, rule::Actions actions = {});

    // Later pictures lie above earlier ones.
    Room& overlay(int picture, Centre centre, Size size, rule::Condition shownWhen);
    Room& overlay(int picture, Corner corner, Size size, rule::Condition shownWhen);
    Room& emptySlot();  // keeps the numbers of the pictures that follow

    // The first place that is hit takes the tap.
    Room& spot(Rectangle place, rule::Actions actions);
    Room& spot(Rectangle place, rule::Condition onlyWhen, rule::Actions actions);

    // Run at every redraw while the room shows, so guard what must happen once.
    Room& atRedraw(rule::Actions actions);

    // What the picture shows where the last overlay or spot lies, for the program that draws it.
    Room& shows(const char* thing);
    // And what it shows where no tap or change tells: a code on the wall.
    Room& sight(Rectangle place, const char* thing);

    // The room's censored twin (Twins.h) is made with it and is the same, but for what is said here
    // of the thing that was written last.
    Room& censored(rule::Actions actions);     // the twin's spot or redraw does this instead
    Room& censored(Rectangle place);           // its spot lies there
    Room& censored(Centre centre, Size size);  // its overlay lies there
    Room& uncensoredOnly();                    // the twin hasn't got it
    Room& censoredOnly();  // the twin alone has got it; an overlay then names the twin's picture

  private:
    enum class Part { none, overlay, arrow, spot, redraw, sight };
    struct Form {
        RoomData& data;
        int slots = 0;
    };

    Room& arrow(RoomData::Arrow arrow, int target, rule::Actions actions = {});
    RoomData& twin();
    RoomData& twinWith(Part part);  // written last
    void takeBackLast(Form& form);
    [[noreturn]] void fail(const char* why) const;

    std::vector<Form> forms_;  // the original, and its twin if there is one
    Part last_ = Part::none;
    RoomData::Arrow lastArrow_ = RoomData::left;
};
