// Every terminal, newspaper and note can be read where it stands.
#include <set>

#include "game/Walk.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"

namespace {

// Walks through the rules of each spot in each room and, where one starts a terminal, newspaper or
// note, taps the middle of that spot and expects a single layer on top. What is still open a
// second later is recorded by its number, and the three sets must match the full lists.
class ReadingMatterTest : public Walk {};

TEST_F(ReadingMatterTest, OpensByATapOfItsRoom) {
    std::set<int> terminals, newspapers, notes;
    for (const auto& [id, room] : allRooms()) {
        for (const RoomData::Spot& spot : room.spots) {
            visit(spot.actions, [&](const rule::Node& node) {
                std::set<int>* kind = starts(node, &Game::ShowTerminal)    ? &terminals
                                      : starts(node, &Game::ShowNewspaper) ? &newspapers
                                      : starts(node, &Game::showNote)      ? &notes
                                                                           : nullptr;
                if (kind == nullptr) return;
                standAt(id);
                const Rectangle& place = spot.place;
                tap((place.x1 + place.x2) / 2, (place.y1 + place.y2) / 2);
                EXPECT_EQ(tarnvel.frame->onTop.size(), 1u) << "in " << id;
                wait(1000);
                // Sets keep a number once, even if several spots open it.
                if (!tarnvel.frame->onTop.empty()) kind->insert(node.id);
                // Clears the top, so the next count starts from zero.
                tarnvel.frame->endWhatIsOnTop();
            });
        }
    }
    EXPECT_EQ(terminals, (std::set{1, 2, 3, 4, 5, 6, 7, 8, 9}));
    EXPECT_EQ(newspapers, (std::set{1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_EQ(notes, (std::set{10437, 10438}));
}

}  // namespace
