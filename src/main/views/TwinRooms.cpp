// Censored twins are written with their originals (Room.h). Here they get pictures of their own,
// and ways that lead to twins.
#include <algorithm>
#include <stdexcept>

#include "main/views/Rooms.h"
#include "main/views/Twins.h"

using namespace rule;

namespace {

// The picture of an original's overlay, and the one that its twin shows instead.
const std::map<int, int> pictures = {
    {20153, 29093}, {20154, 29278}, {20182, 29095}, {20187, 29088}, {20194, 29085}, {20217, 29107},
    {20219, 29111}, {20225, 29096}, {20226, 29097}, {20232, 29091}, {20233, 29092}, {20245, 29103},
    {20250, 29094}, {20252, 29109}, {20995, 29133}, {20997, 29127}, {20998, 29131}, {21003, 29119},
    {21004, 29120}, {21005, 29117}, {21006, 29114}, {21007, 29115}, {21008, 29116}, {21009, 29126},
    {21010, 29118}, {21011, 29124}, {21016, 29132}, {21017, 29123}, {21018, 29129}, {21019, 29128},
    {21021, 29130}, {21108, 29157}, {21110, 29143}, {21111, 29158}, {21115, 29172}, {21116, 29147},
    {21118, 29134}, {21122, 29170}, {21125, 29166}, {21126, 29171}, {21127, 29173}, {21128, 29178},
    {21129, 29167}, {21130, 29140}, {21132, 29139}, {21133, 29137}, {21134, 29177}, {21136, 29150},
    {21137, 29179}, {21138, 29162}, {21141, 29165}, {21143, 29144}, {21146, 29151}, {21148, 29141},
    {21150, 29180}, {21151, 29152}, {21152, 29163}, {21153, 29149}, {21155, 29160}, {21161, 29153},
    {21162, 29174}, {21163, 29181}, {21164, 29135}, {21165, 29136}, {21166, 29156}, {21172, 29164},
    {21173, 29159}, {21248, 29213}, {21249, 29212}, {21252, 29247}, {21258, 29243}, {21259, 29231},
    {21276, 29248}, {21277, 29209}, {21278, 29190}, {21287, 29210}, {21289, 29186}, {21293, 29245},
    {21299, 29214}, {21300, 29216}, {21302, 29249}, {21304, 29187}, {21339, 29244}, {21340, 29188},
    {21341, 29215}, {21346, 29197}, {21354, 29233}, {21359, 29218}, {21364, 29238}, {21369, 29237},
    {21380, 29217}, {21386, 29234}, {21387, 29271}, {21413, 29220}, {21424, 29240}, {21426, 29221},
    {21427, 29222}, {21428, 29223}, {21429, 29224}, {21430, 29225}, {21436, 29192}, {21437, 29203},
    {22415, 29106}, {22416, 29102}, {22417, 29098}, {22418, 29113}, {22441, 29110}, {22526, 29168},
    {22534, 29193}, {22535, 29194}, {22536, 29195}, {22537, 29191}, {22538, 29206}, {22539, 29205},
    {22540, 29204}, {22541, 29207}, {22547, 29198}, {22548, 29229}, {22549, 29228}, {22577, 29125},
    {22582, 29226}, {22583, 29219}, {22604, 29100}, {22606, 29086}, {22607, 29089}, {22608, 29083},
    {22610, 29087}, {22611, 29084}, {22612, 29090}, {22613, 29101}, {22617, 29251}, {22620, 29254},
    {22625, 29253}, {22630, 29255}, {22631, 29252}, {22682, 29208}, {22683, 29230}, {22684, 29142},
    {22736, 29175}, {22738, 29161}, {22792, 29279}, {24056, 29104}, {24059, 29176}, {24610, 29155},
    {24611, 29138}, {24612, 29121}, {24613, 29122}, {24614, 29105}, {28900, 29199}, {28901, 29200},
    {28902, 29201}, {28903, 29202}, {28914, 29250}, {28915, 29196}, {28920, 29211}, {29052, 29112},
    {29066, 29148}, {29421, 29423}, {29422, 29424}, {29431, 29432}, {29437, 29440}, {29438, 29441},
    {29439, 29442}, {29443, 29444}, {29603, 29605}, {29604, 29606}, {29940, 29941}, {29942, 29943},
    {29944, 29945}, {29946, 29947}, {30051, 30052}, {30053, 30054}, {30055, 30056}, {30057, 30058},
    {30061, 30062}, {30170, 30171},
};

// Maps a view to its censored twin and gives back the same number when there is none, so callers
// can pass a view without first asking whether it has a twin. A result of 0 from censoredTwin is
// read as "no twin", which means 0 can't serve as a twin's number.
int toTwin(int view) {
    const int twin = censoredTwin(view);
    return twin != 0 ? twin : view;
}

// Callback for rewritten, used on each action list in finishTwin. The action comes in by value, so
// the edits touch a local copy, and what remade returns for that copy is the result.
Action redirected(Node action) {
    switch (action.kind) {
        case Kind::overviewFade:
            action.overview = toTwin(action.overview);
            // An overviewFade holds two views, overview and id. Falling through maps the id as
            // well; a break here would leave it pointing at the original.
            [[fallthrough]];
        case Kind::go:
        case Kind::callTo:
            action.id = toTwin(action.id);
            break;
        // Other kinds keep their id as it is. A new kind whose id is a view must join the cases
        // above, or the twin would lead back to uncensored rooms.
        default:
            break;
    }
    return remade(std::move(action));
}

}  // namespace

// Changes the twin in place and only reads the original, whose overlays must still carry their own
// pictures for the comparison below. If it throws, the ways, spots, redraw actions and earlier
// overlays have already been changed, so the twin is left half finished.
void finishTwin(RoomData& twin, const RoomData& original) {
    for (RoomData::Way& way : twin.arrows) {
        // The view stands both in the target and inside the way's actions, so both are mapped to
        // keep them in agreement.
        way.target = toTwin(way.target);
        way.actions = rewritten(way.actions, redirected);
    }
    for (RoomData::Spot& spot : twin.spots) spot.actions = rewritten(spot.actions, redirected);
    twin.atRedraw = rewritten(twin.atRedraw, redirected);
    for (RoomData::Overlay& overlay : twin.overlays) {
        // Overlays are matched by picture number alone, whatever their position in the lists. If
        // both rooms have 20153, it is shared and becomes 29093 below; a twin's overlay with 29093
        // that the original lacks is left alone.
        const bool isShared = std::ranges::any_of(
            original.overlays, [&](const auto& other) { return other.picture == overlay.picture; });
        if (!isShared) continue;  // written for the twin alone
        const auto own = pictures.find(overlay.picture);
        if (own == pictures.end()) {
            // A shared picture missing from the table stops the work instead of leaving the
            // original's picture in the twin. The message gives the original's room number, not
            // the twin's.
            throw std::logic_error("overlay " + std::to_string(overlay.picture) + " of room " +
                                   std::to_string(original.id) +
                                   " has no picture for the censored twin: TwinRooms.cpp");
        }
        overlay.picture = own->second;
    }
}
