// Makes the censored twins from their originals: the same rules with the ways leading to twins, the
// twins' own pictures, and the few differences listed here.
#include <stdexcept>

#include "main/views/Rooms.h"
#include "main/views/Shared.h"
#include "main/views/Twins.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// In the order in which the twin's overlays are drawn.
const std::map<int, std::vector<int>> pictures = {
    {5730, {29083, 29084}},
    {5733, {29085}},
    {5735, {29086, 29087}},
    {5736, {29088}},
    {5737, {29089, 29090}},
    {5738, {29091}},
    {5742, {29092}},
    {5743, {29093}},
    {5744, {29094}},
    {5745, {29095}},
    {5746, {29097, 29096}},
    {5747, {29098}},
    {5748, {29279}},
    {5749, {29100, 29101}},
    {5751, {29102}},
    {5752, {29103}},
    {5756, {29104, 29105}},
    {5757, {29106}},
    {5758, {29107}},
    {5759, {29278}},
    {5760, {29109, 29110}},
    {5764, {29111, 29112, 29113}},
    {5770, {29114}},
    {5774, {29115, 29116}},
    {5776, {29117}},
    {5777, {29119, 29120, 29121, 29118, 29122}},
    {5781, {29123}},
    {5785, {29124}},
    {5786, {29125}},
    {5787, {29126}},
    {5788, {29128, 29129, 29127}},
    {5791, {29130}},
    {5793, {29131}},
    {5794, {29132}},
    {5796, {29133}},
    {5810, {29134}},
    {5811, {29135, 29136}},
    {5813, {29137, 29139, 29138}},
    {5814, {29142, 29140, 29141}},
    {5815, {29143, 29144}},
    {5818, {29148, 29147, 29149}},
    {5820, {29152, 29151, 29153, 29150, 29440, 29441, 29442}},
    {5822, {29155, 29156}},
    {5825, {29157, 29159, 29160, 29161, 29158}},
    {5827, {29162, 29163}},
    {5828, {29168, 29167, 29165, 29164, 29166}},
    {5831, {29172, 29174, 29170, 29175, 29171, 29173, 29176, 29444}},
    {5832, {29177, 29178}},
    {5835, {29179, 29181, 29180}},
    {5839, {29188, 29186, 29187}},
    {5841, {29190}},
    {5842, {29192, 29193, 29194, 29195, 29191}},
    {5844, {29196}},
    {5845, {29198, 29197, 29199, 29200, 29201, 29202, 29424}},
    {5847, {29203, 29206, 29205, 29204, 29207, 29208, 29423}},
    {5851, {29209, 29211, 29210}},
    {5858, {29212, 29432}},
    {5859, {29215, 29213, 29214}},
    {5871, {29216}},
    {5872, {29221, 29222, 29223, 29224, 29225, 29219, 29220, 29226, 29218, 29217}},
    {5874, {29229, 29228}},
    {5877, {29230}},
    {5879, {29231}},
    {5880, {29271, 29237, 29233, 29240, 29234, 29238}},
    {5881, {29274}},
    {5882, {29244, 29243}},
    {5884, {29245}},
    {5885, {29246, 29247, 29248, 29276, 29249}},
    {5886, {29250}},
    {5890, {29605}},
    {5891, {29251, 29252}},
    {5893, {29253}},
    {5895, {29606}},
    {5899, {29254, 29255}},
};

int toTwin(int view) {
    const int twin = censoredTwin(view);
    return twin != 0 ? twin : view;
}

Action redirected(Node action) {
    switch (action.kind) {
        case Kind::overviewFade:
            action.overview = toTwin(action.overview);
            [[fallthrough]];
        case Kind::go:
        case Kind::callTo:
            action.id = toTwin(action.id);
            break;
        default:
            break;
    }
    return remade(std::move(action));
}

// Spots and overlays are numbered from 1, as they stand in the original, until the last change.
class Twin {
  public:
    explicit Twin(RoomData& room) : room_(room) {}

    RoomData::Spot& spot(int number) { return room_.spots.at(static_cast<size_t>(number) - 1); }
    RoomData::Overlay& overlay(int number) {
        return room_.overlays.at(static_cast<size_t>(number) - 1);
    }
    void place(int number, Rectangle where) { spot(number).place = where; }
    void answers(int number, Actions actions) { spot(number).actions = keep(actions); }
    void goes(int number, int view) { answers(number, {go(view)}); }
    void lies(int number, Centre centre, Size size) {
        overlay(number).centre = centre;
        overlay(number).size = size;
    }
    // A remark of its own wherever the original has that message.
    void replaces(int& list, int message, Action other) {
        list = rewritten(list, [&](Node action) {
            const bool isIt = action.kind == Kind::message || action.kind == Kind::remark;
            return isIt && action.id == message ? other : remade(std::move(action));
        });
    }
    void leavesOut(int& list, std::function<bool(const Node&)> what) {
        list = rewritten(list, [&](Node action) {
            return what(action) ? together({}) : remade(std::move(action));
        });
    }
    void onlyBack() {
        for (int arrow = 0; arrow < RoomData::arrowCount; ++arrow) {
            if (arrow != RoomData::back) room_.arrows[arrow] = {};
        }
    }
    void withoutSpots(int first, int count = 1) {
        const auto from = room_.spots.begin() + first - 1;
        room_.spots.erase(from, from + count);
    }
    void withoutOverlays(int first, int count = 1) {
        const auto from = room_.overlays.begin() + first - 1;
        room_.overlays.erase(from, from + count);
    }
    void withoutSight(const std::string& thing) {
        std::erase_if(room_.sights, [&](const auto& sight) { return sight.shows == thing; });
    }
    RoomData& room() { return room_; }

  private:
    RoomData& room_;
};

// Who has read the dead man's note speaks otherwise of his room.
Action byNote(int read = 10152, int unread = 17833) {
    return when(suicideNoteRead, {message(read)}, {message(unread)});
}

bool loadsFootsteps(const Node& action) { return action.kind == Kind::callWithText; }

const std::map<int, void (*)(Twin&)> differences = {
    // Operating rooms.
    {5733, [](Twin& t) { t.answers(3, {remark(9494)}); }},
    {5746, [](Twin& t) { std::swap(t.overlay(1), t.overlay(2)); }},
    {5748,
     [](Twin& t) {
         t.lies(1, {432, 409}, {62, 58});
     }},
    {5759,
     [](Twin& t) {
         t.lies(1, {755.5, 242.5}, {65, 79});
         t.place(5, {0, 838, 0, 370});
         RoomData::Spot token = t.spot(1);
         token.place = {685, 815, 170, 345};
         t.room().spots.insert(t.room().spots.begin() + 4, token);
         // The token lies at the same end of the table, which is further away here.
         t.withoutSight("operating table");
         t.withoutSight("zodiacCancer");
         t.room().sights.push_back({{640, 1270, 225, 560}, "operating table"});
     }},
    // Dark dining room.
    {5765, [](Twin& t) { t.answers(1, {remark(9977)}); }},
    {5766,
     [](Twin& t) {
         t.place(4, {875, 1280, 0, 720});
         t.place(5, {0, 888, 0, 720});
         t.withoutSpots(1, 3);
     }},
    {5772,
     [](Twin& t) {
         t.room().overlays.clear();
         t.onlyBack();
         t.withoutSpots(4);
     }},
    {5779,
     [](Twin& t) {
         t.room().overlays.clear();
         t.answers(4, {remark(15916)});
     }},
    {5793,
     [](Twin& t) {
         t.lies(2, {675.5, 411.5}, {109, 95});
         t.withoutOverlays(1);
         t.onlyBack();
         t.answers(1, {remark(9972)});
         t.place(3, {573, 785, 313, 513});
         t.answers(3, {when(found(disk2), {message(15916)},
                            {pickUp(disk2), set(disk2Found), set(diskFound2),
                             milestone("Computer Disk Found - #2"),
                             when(found(disk2) && terminalFound2, {optionalComplete()})})});
         t.place(4, {433, 920, 0, 720});
     }},
    // Baby room.
    {5812, [](Twin& t) { t.answers(4, {remark(10043)}); }},
    {5814, [](Twin& t) { t.leavesOut(t.spot(1).actions, loadsFootsteps); }},
    {5816, [](Twin& t) { t.withoutSpots(1); }},
    {5818, [](Twin& t) { t.answers(5, {remark(9438)}); }},
    {5820,
     [](Twin& t) {
         t.lies(1, {682.5, 546}, {615, 268});
         t.lies(2, {657.5, 592.5}, {557, 255});
         t.lies(3, {662, 622.5}, {528, 195});
     }},
    {5822, [](Twin& t) { t.withoutSpots(1); }},
    {5825, [](Twin& t) { t.answers(7, {remark(11031)}); }},
    {5826,
     [](Twin& t) {
         t.leavesOut(t.room().atRedraw, loadsFootsteps);
         t.replaces(t.room().atRedraw, 9438, when(censored(), {message(10260)}, {message(9438)}));
     }},
    {5829, [](Twin& t) { t.room().atRedraw = -1; }},
    {5831,
     [](Twin& t) {
         t.lies(1, {948, 574.5}, {606, 233});
         t.lies(2, {425.5, 593.5}, {725, 253});
         t.lies(3, {425.5, 593.5}, {725, 253});
     }},
    {5835, [](Twin& t) { t.answers(5, {remark(15939)}); }},
    // Hangman rooms.
    {5842,
     [](Twin& t) {
         t.place(4, {448, 578, 478, 640});
         t.place(5, {0, 1280, 260, 720});
         t.place(6, {0, 1280, 0, 265});
         t.answers(6, {byNote()});
         const std::vector<RoomData::Spot> spots = t.room().spots;
         t.room().spots = {spots[0], spots[3], spots[1], spots[4], spots[2], spots[5]};
     }},
    {5847, [](Twin& t) { t.answers(3, {byNote()}); }},
    {5858,
     [](Twin& t) {
         for (int spot : {2, 3}) t.replaces(t.spot(spot).actions, 10151, message(9493));
     }},
    {5863, [](Twin& t) { t.answers(2, {byNote(10160, 15954)}); }},
    {5868, [](Twin& t) { t.answers(2, {byNote()}); }},
    {5872,
     [](Twin& t) {
         t.replaces(t.spot(1).actions, 10152, byNote());
         t.answers(6, {byNote()});
     }},
    {5877, [](Twin& t) { t.answers(2, {byNote()}); }},
    {5878, [](Twin& t) { t.answers(2, {byNote()}); }},
    {5879,
     [](Twin& t) {
         t.answers(4, {byNote(10160, 10105)});
         t.answers(5, {byNote()});
         t.answers(6, {byNote()});
     }},
    {5880,
     [](Twin& t) {
         t.lies(1, {334.5, 360}, {669, 720});
         t.withoutOverlays(9, 2);
         t.withoutOverlays(2, 2);
         constexpr int ways[] = {5847, 5879, 5877, 5858};
         for (int spot = 1; spot <= 4; ++spot) {
             t.answers(spot,
                       {go(ways[spot - 1]), when(hangmanMessage == 2, {add(hangmanMessage)})});
         }
         t.leavesOut(t.room().atRedraw, [](const Node& action) {
             return (action.kind == Kind::message || action.kind == Kind::remark) &&
                    action.id == 10141;
         });
     }},
    {5881,
     [](Twin& t) {
         t.withoutOverlays(2);
         t.overlay(1).shows = "drop gate, open";
         t.withoutSight("zodiacAquarius");
         t.goes(1, 5858);
         for (int spot : {2, 6, 7}) t.answers(spot, {byNote()});
     }},
    {5884, [](Twin& t) { t.answers(2, {byNote()}); }},
    // Sterile room: the token lies in the cabinet, since nobody comes near the body.
    {5885,
     [](Twin& t) {
         const Condition tokenIsThere = sterileCabTopOpen && !found(zodiacAquarius);
         t.overlay(1).condition = tokenIsThere;
         t.overlay(1).shows = "cabinet by the sink, upper open with gogOff and zodiacAquarius";
         RoomData::Overlay taken = t.overlay(1);
         taken.condition =
             sterileCabTopOpen && found(zodiacAquarius) && (!found(gogOff) || !found(gogOn));
         taken.slot = 4;
         taken.shows = "cabinet by the sink, upper open with gogOff";
         t.overlay(4).slot = 5;
         t.room().overlays.insert(t.room().overlays.begin() + 3, taken);
         t.room().sights.push_back({{584, 636, 250, 302}, "zodiacAquarius"});
         t.answers(3, {when(tokenIsThere,
                            {pickUp(zodiacAquarius), set(shape11Found), mandatoryComplete(),
                             objective(1693)},
                            {together(list(t.spot(3).actions))})});
     }},
};

void addTwin(const RoomData& original) {
    RoomData& twin = addRoom(censoredTwin(original.id));
    const int id = twin.id;
    twin = original;
    twin.id = id;
    twin.twinOf = original.id;
    for (RoomData::Way& way : twin.arrows) {
        way.target = toTwin(way.target);
        way.actions = rewritten(way.actions, redirected);
    }
    for (RoomData::Spot& spot : twin.spots) spot.actions = rewritten(spot.actions, redirected);
    twin.atRedraw = rewritten(twin.atRedraw, redirected);

    const auto difference = differences.find(id);
    if (difference != differences.end()) {
        Twin changed(twin);
        difference->second(changed);
    }
    const auto own = pictures.find(id);
    const size_t count = own == pictures.end() ? 0 : own->second.size();
    if (count != twin.overlays.size()) {
        throw std::logic_error("room " + std::to_string(id) + " has " +
                               std::to_string(twin.overlays.size()) + " overlays and " +
                               std::to_string(count) + " pictures for them");
    }
    for (size_t i = 0; i < count; ++i) twin.overlays[i].picture = own->second[i];
}

}  // namespace

void addTwins(const std::vector<const RoomData*>& originals) {
    for (const RoomData* original : originals) {
        if (censoredTwin(original->id) != 0) addTwin(*original);
    }
}
