// The sanctuary, to which the player returns after each level: what every return makes possible,
// from the first token beside a door to the ride to the carousel.
#include <algorithm>
#include <string>

#include "game/Walk.h"
#include "main/core/ItemList.h"
#include "main/core/Texts.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/RuleNode.h"

using namespace flag;

namespace {

// Views that the walks keep coming back to. The centre is where a return from a level is noticed.
constexpr int centre = 4106, fireSpot = 4048, elevatorSpot = 4055;

// Walks through the sanctuary by taps, naming after each the view it must lead to. The longer
// helpers are stretches of one walk: most begin where the last one ended, so their order matters.
class SanctuaryTest : public Walk {
  protected:
    SanctuaryTest() {
        // Rides have tests of their own; here only their destination matters.
        game->ExecuteMoveSequence = [this](int view, bool, const std::string&) { ride_ = view; };
        // Left empty so that the falling disk doesn't hold up the walk. The flag that makes it
        // appear is checked by itself.
        game->sancDiskDrop = [](int, const std::vector<BoolFlag>&) {};
    }

    // Ends levels as their elevators do, and returns to the sanctuary.
    void returnFrom(std::initializer_list<BoolFlag> levels) {
        for (BoolFlag level : levels) tarnvel.flags->set(level, true);
        // Cleared for the new stage, so that only the tokens placed after this return can open the
        // elevator.
        tarnvel.flags->set(isMandatoryCompleted, false);
        // The counter must rise by exactly one, even where three levels are handed over at once,
        // as with the bomb room, the hangman and the sterile room.
        const double announced = tarnvel.flags->number(messageNumber);
        standAt(centre);
        tarnvel.frame->displayImages();
        EXPECT_EQ(tarnvel.flags->number(messageNumber), announced + 1) << "each level once";
    }
    // Walks from the fireplace to the elevator, which leads on only when this stage is done.
    void expectElevatorTo(int original) {
        standAt(fireSpot);
        go(arrows().leftView, 4065);
        go(arrows().leftView, 4036);
        go(640, 300, elevatorSpot);
        // Forgets the last ride, or an elevator that stays shut could pass with the old
        // destination.
        ride_ = 0;
        tap(620, 300);
        EXPECT_EQ(originalOf(ride_), original);
        // No ride took place, so the player still stands before the elevator and can look at it
        // from near. The walk ends at elevatorSpot.
        go(1000, 530, 4043);
        go(arrows().backView, elevatorSpot);
    }
    void place(double x, double y, ItemId token, BoolFlag isPlaced) {
        // Tries the plate with an empty hand first. Once the token is placed, the hand must be
        // empty again, which shows that the token was used up.
        tarnvel.items->itemEquipedSet(item::hand);
        tap(x, y);
        EXPECT_FALSE(isSet(isPlaced)) << "without the token";
        use(token);
        tap(x, y);
        EXPECT_TRUE(isSet(isPlaced)) << Items::key(token);
        EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
    }
    // Gives the player what the levels would have given.
    void bring(std::initializer_list<ItemId> items) {
        for (ItemId item : items) find(item);
    }

    // Begins and ends at the centre. The candle isn't needed until openTheSafe, two returns later.
    void takeKnifeAndToken() {
        go(350, 400, 4065);
        go(600, 400, 4029);
        take(650, 300, item::combatKnife);
        take(1100, 300, item::candle);
        go(arrows().backView, 4065);
        go(arrows().leftView, 4036);
        go(640, 300, elevatorSpot);
        go(arrows().rightView, 4056);
        go(arrows().rightView, centre);
        go(1000, 600, 4051);
        // Without the knife the board stays. With it, the board takes a moment to move, and the
        // token then lies at the very place that was tapped.
        tap(800, 370);
        EXPECT_FALSE(isSet(boardMoved)) << "by hand";
        use(item::combatKnife);
        tap(800, 370);
        wait(1300);
        EXPECT_TRUE(isSet(boardMoved));
        take(800, 370, item::zodiacTaurus);
        go(arrows().backView, centre);
    }

    // Needs the disk to have been shown at the door. Picks it up near the elevator, puts it into
    // the computer, and ends at 4065.
    void readTheDiskThatWasBrought() {
        standAt(elevatorSpot);
        go(arrows().rightView, 4056);
        go(600, 600, 5601);
        take(400, 400, item::disk1);
        go(arrows().backView, 4056);
        go(1000, 600, 4058);
        go(arrows().backView, 4065);
        go(900, 400, 4027);
        use(item::disk1);
        tap(950, 300);
        EXPECT_TRUE(isSet(diskLoaded1));
        EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::hand);
        go(arrows().backView, 4065);
    }

    // Must begin at 4024 with the first door open, since the first step goes through it. Also
    // needs the candle. Ends at 4036.
    void openTheSafe() {
        go(300, 300, 4060);
        go(700, 300, 4042);
        go(640, 300, 4042);  // only a mirror
        go(arrows().backView, 4060);
        go(650, 500, 4070);
        // The candle moves the mirror. After that, the tap in the middle of 4042 goes on to the
        // safe, where before it stayed in the view.
        use(item::candle);
        tap(200, 300);
        EXPECT_TRUE(isSet(mirrorMoved));
        go(800, 60, 4042);
        go(640, 300, 4033);
        // The keys lie in rows of three, from 1 at the top left. For 7, (7 - 1) % 3 is 0 and (7 -
        // 1) / 3 is 2, so the tap goes to 825, 385. The code may hold only digits from 1 to 9,
        // since a 0 would reach outside the columns.
        constexpr double columns[] = {825, 930, 1025}, rows[] = {210, 305, 385};
        for (int digit : Safes::numbered(1).code)
            tap(columns[(digit - 1) % 3], rows[(digit - 1) / 3]);
        EXPECT_TRUE(isSet(bathroomSafeOpen));
        go(300, 350, 4032);
        take(740, 450, item::zodiacLeo);
        go(arrows().backView, 4033);
        go(arrows().backView, 4042);
        // On the way back from the open safe there is something to say.
        EXPECT_EQ(tarnvel.texts->messageID, 15913);
        go(arrows().backView, 4060);
        go(arrows().leftView, 4066);
        go(arrows().leftView, 4068);
        go(800, 300, 4036);
    }

    // The kitchen has the water. Once its stove is solved, something has fallen into the fire.
    void putOutTheFire() {
        // Needs the kitchen door open, which the Scorpio token sees to. The way leads through the
        // kitchen to the water and back, with the full pitcher as a new item.
        standAt(4063);
        go(300, 480, 4038);
        take(700, 400, item::pitcher);
        go(arrows().backView, 4067);
        go(1200, 300, 4044);
        go(300, 300, 4049);
        go(700, 400, 4053);
        go(arrows().rightView, 4071);
        go(500, 550, 4030);
        use(item::pitcher);
        tap(640, 400);
        EXPECT_TRUE(found(item::pitcherFull));
        putAwayPickUp();
        go(arrows().backView, 4071);
        go(900, 400, 4056);

        standAt(fireSpot);
        go(1090, 450, 4035);
        use(item::pitcherFull);
        tap(750, 480);
        EXPECT_FALSE(isSet(fireUnlit)) << "not before there is a reason";
        // Set by hand in place of solving the stove. The same tap that did nothing now pours the
        // water, so the refused one must have left the pitcher full and in the hand.
        tarnvel.flags->set(kitchenPuzzleComplete, true);
        tap(750, 480);
        wait(4000);
        EXPECT_TRUE(isSet(fireUnlit));
        take(758, 480, item::zodiacSagittarius);
        go(arrows().backView, fireSpot);
    }

    // Written by the replaced ExecuteMoveSequence, and 0 while there was no ride since it was
    // cleared.
    int ride_ = 0;  // where the last one went
};

// One long game, since each stage builds on the doors, items and flags of those before it. Every
// stage but the last follows one pattern: return, place the tokens, and find the elevator leading
// to the next level.
TEST_F(SanctuaryTest, EachReturnOpensTheNextPartOfIt) {
    returnFrom({morgueComplete});
    takeKnifeAndToken();
    go(640, 300, fireSpot);
    go(350, 300, 4024);
    go(300, 300, 4024);  // shut
    bring({item::zodiacAries});
    place(855, 200, item::zodiacAries, ariesKeyPlaced);
    // The first of two tokens isn't enough. The second was found under the board, not brought from
    // a level.
    EXPECT_FALSE(isSet(isMandatoryCompleted));
    place(855, 370, item::zodiacTaurus, taurusKeyPlaced);
    expectElevatorTo(3974);

    // A disk that was left behind is brought to the door.
    returnFrom({dormComplete});
    bring({item::zodiacGemini});
    standAt(4024);
    EXPECT_TRUE(isSet(showSancDisk1));
    place(845, 500, item::zodiacGemini, geminiKeyPlaced);
    readTheDiskThatWasBrought();
    expectElevatorTo(3967);

    returnFrom({operatingRoomComplete});
    bring({item::zodiacCancer});
    standAt(4024);
    place(835, 620, item::zodiacCancer, cancerKeyPlaced);
    // With its four plates filled, the door opens and openTheSafe can go through.
    EXPECT_TRUE(isSet(door1Open));
    openTheSafe();
    go(200, 300, 4063);
    go(600, 300, 4044);
    place(1050, 200, item::zodiacLeo, leoKeyPlaced);
    expectElevatorTo(4151);

    returnFrom({manorDiningComplete});
    bring({item::zodiacVirgo});
    standAt(4044);
    place(1000, 350, item::zodiacVirgo, virgoKeyPlaced);
    expectElevatorTo(4201);

    returnFrom({babyRoomComplete});
    bring({item::zodiacLibra, item::zodiacScorpio});
    standAt(4044);
    place(1000, 480, item::zodiacLibra, libraKeyPlaced);
    // The tap on the kitchen door leads nowhere while the Scorpio token is missing.
    go(300, 300, 4044);
    place(980, 600, item::zodiacScorpio, scorpioKeyPlaced);
    EXPECT_TRUE(isSet(kitchenDoorOpen));
    putOutTheFire();
    standAt(4064);
    go(700, 300, 4046);
    place(560, 170, item::zodiacSagittarius, sagittariusKeyPlaced);
    expectElevatorTo(4437);

    returnFrom({bombRoomComplete, hangmanComplete, sterileRoomComplete});
    bring({item::zodiacCapricorn, item::zodiacAquarius});
    standAt(4046);
    place(560, 350, item::zodiacCapricorn, capricornKeyPlaced);
    EXPECT_FALSE(isSet(isMandatoryCompleted));
    place(560, 500, item::zodiacAquarius, aquariusKeyPlaced);
    expectElevatorTo(4397);

    returnFrom({manorPianoComplete});
    bring({item::zodiacPisces});
    standAt(4046);
    place(560, 640, item::zodiacPisces, picsesKeyPlaced);
    go(900, 300, 4061);
    go(640, 500, 4031);
    tap(640, 400);
    EXPECT_FALSE(isSet(bedroomTableOpen)) << "the switches unlock it";
    // Both flags are set by hand, in place of working the switches. The tap that failed just
    // before now opens the table.
    tarnvel.flags->set(switchPuzzleComplete, true);
    tarnvel.flags->set(nightStandUnlocked, true);
    tap(640, 400);
    take(640, 400, item::shard1);
    expectElevatorTo(4478);

    returnFrom({manorAtriumComplete});
    bring({item::emblemFull});
    standAt(4061);
    go(1000, 300, 4069);
    go(960, 400, 4034);
    place(700, 350, item::emblemFull, finalKeyPlaced);
    go(200, 350, 4069);
    // The last ride begins at the opened wall, not at the elevator, so the destination is read
    // directly.
    tap(650, 350);
    EXPECT_EQ(ride_, 4394);
}

// The emblem completes the last stage, too, but the way on is through the wall that it opens.
TEST_F(SanctuaryTest, TheElevatorIsShutFromNearAndFarOnceItHasNowhereLeftToGo) {
    // Asks the room's data, without drawing it, whether an overlay with the open elevator has a
    // condition that holds now. The std::string makes this a comparison of text.
    const auto looksOpen = [](int view) {
        return std::ranges::any_of(findRoom(view)->overlays, [](const RoomData::Overlay& each) {
            return each.shows == std::string("elevator of the hall, open") &&
                   rule::holds(each.condition);
        });
    };
    tarnvel.flags->set(isMandatoryCompleted, true);
    // The stage counts as completed in both rounds. Only the emblem differs, so it alone must shut
    // the elevator in all three views.
    for (const bool isEmblemPlaced : {false, true}) {
        tarnvel.flags->set(finalKeyPlaced, isEmblemPlaced);
        for (const int view : {4036, elevatorSpot, 4043}) {
            EXPECT_EQ(looksOpen(view), !isEmblemPlaced) << view;
        }
    }
}

// Beside the door, each stage waits for one certain token.
TEST_F(SanctuaryTest, ATokenFitsOnlyItsOwnPlate) {
    standAt(4024);
    hold(item::zodiacTaurus);
    tap(855, 200);
    EXPECT_FALSE(isSet(ariesKeyPlaced));
    // A refused token stays in the hand and isn't lost.
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::zodiacTaurus);
}

// The book holds the safe's code.
TEST_F(SanctuaryTest, TheBookOpensWhereverItIsTapped) {
    for (const auto& [x, y] : {std::pair{640, 245}, {860, 245}, {640, 615}, {910, 615}}) {
        // Closed again before each tap, so that every one of the four places has to open the book
        // by itself.
        tarnvel.flags->set(sanctBookOpen, false);
        standAt(4028);
        tap(x, y);
        EXPECT_TRUE(isSet(sanctBookOpen)) << "at " << x << ", " << y;
    }
}

TEST_F(SanctuaryTest, BesideTheSafeThereIsMoreToSayThanOfTheSafe) {
    tarnvel.flags->set(mirrorMoved, true);
    tarnvel.flags->set(hangmanComplete, true);
    standAt(4042);
    // Away from the middle of the view, where a tap would go to the safe.
    tap(100, 500);
    EXPECT_EQ(tarnvel.texts->messageID, 9551);
}

}  // namespace
