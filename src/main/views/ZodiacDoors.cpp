// The sanctuary: doors that open with the signs of the zodiac.
#include "main/core/ItemList.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// A plate beside a door, which takes one key. While it is empty, it refuses anything else. Once the
// key is in, the answer depends on whether the door is open, and on whether another of its keys is
// held.
Action keyPlate(ItemId key, BoolFlag isSet, BoolFlag isOpen, std::initializer_list<ItemId> others,
                Actions place, int shut = 9504, int refusal = 9459) {
    // The order of the branches decides. A filled plate is dealt with first, and there an open
    // door outranks a held key: 9458 wins over 10383, and shut is given only if neither applies.
    // The list in others has no effect on an empty plate, where a wrong key gets refusal like
    // everything else. Nothing here sets isSet or takes the key away, so place must do both, along
    // with whatever the key unlocks. Without the set, the plate would still count as empty, and
    // the next touch would get refusal because the key is gone.
    return when(isSet, {when(isOpen, {message(9458)})
                            .orWhen(holding(others), {message(10383)})
                            .otherwise({message(shut)})})
        .orWhen(holding(key), place)
        .otherwise({message(refusal)});
}

}  // namespace

// clang-format off
void addZodiacDoors() {
    // Each key placed below is recorded twice: in its own flag, which the plate shares with the
    // overlay of the filled hollow, and in a shape flag numbered in zodiac order, from
    // shape1Placed for Aries to shape12Placed for Pisces. A spot gives left, right, top and
    // bottom, but an overlay gives centre and size. The filled Gemini hollow at 844, 501 with size
    // 90 by 120 thus covers 799 to 889 across and 441 to 561 down, while its spot takes 738 to 950
    // and 423 to 548.
    beginArea("sanctuary hall");

    // Cancer alone opens this door: its plate sets door1Open without asking for the other three.
    // Gemini alone sets sanctElevatorOpen. Taurus and Aries do that only as a pair, in either
    // order, because each tests the other's flag: with Aries already in, Taurus finds
    // ariesKeyPlaced and adds objective 1764 and message 15931. The Taurus plate can't simply
    // become a keyPlate: while empty, it answers another sign with 10383 instead of 9459, and once
    // filled it ignores what is held. The wide spot from 650 to 1280 surrounds the plates and is
    // listed after them.
    Room(4024, "door 1").packaged().back(4048)
        .overlay(22486, Centre{857, 385.5}, {138, 119}, taurusKeyPlaced)
            .shows("hollow for Taurus, filled")
        .overlay(22488, Centre{844, 501}, {90, 120}, geminiKeyPlaced)
            .shows("hollow for Gemini, filled")
        .overlay(22483, Centre{831.5, 611.5}, {109, 123}, cancerKeyPlaced)
            .shows("hollow for Cancer, filled")
        .overlay(22487, Centre{868, 260.5}, {116, 167}, ariesKeyPlaced)
            .shows("hollow for Aries, filled")
        .overlay(20345, Centre{641, 443}, {88, 88}, door1Open)
            .shows("bolt of the bathroom door, drawn")
        .overlay(20380, Centre{1168.5, 711}, {31, 18}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20381, Centre{284, 360}, {568, 720}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20382, Centre{801, 404}, {446, 632}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20383, Centre{1250, 593}, {60, 160}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20384, Centre{1148.5, 514}, {139, 370}, fireUnlit).shows("sanctuary hearth, out")
        .atRedraw({call(&Game::CheckForDisks)})
        .spot({0, 653, 0, 718},
              {when(door1Open, {openCloseDoor(), go(4060)},
                    {message(9457), play("CabinetLocked_mixed2")})})
        .spot({663, 1090, 543, 720},
              {keyPlate(zodiacCancer, cancerKeyPlaced, door1Open,
                        {zodiacTaurus, zodiacAries, zodiacGemini},
                        {drop(zodiacCancer), set(cancerKeyPlaced), set(shape4Placed),
                         objective(1717), set(door1Open), objective(1714),
                         play("DoorLockUnlockGeneral_withClick"), message(9460)})})
        .spot({738, 950, 423, 548},
              {keyPlate(zodiacGemini, geminiKeyPlaced, door1Open,
                        {zodiacTaurus, zodiacCancer, zodiacAries},
                        {drop(zodiacGemini), play("Zodiac_click"), set(geminiKeyPlaced),
                         set(shape3Placed), objective(1713), set(sanctElevatorOpen), message(15932),
                         mandatoryComplete()})})
        .spot({728, 965, 305, 430},
              {when(taurusKeyPlaced, {when(door1Open, {message(9458)}, {message(9504)})})
                   .orWhen(holding(zodiacTaurus),
                           {drop(zodiacTaurus), play("Zodiac_click"), set(taurusKeyPlaced),
                            set(shape2Placed), objective(1700),
                            when(ariesKeyPlaced,
                                 {set(sanctElevatorOpen), objective(1764), message(15931),
                                  mandatoryComplete()})})
                   .orWhen(holding({zodiacAries, zodiacCancer, zodiacGemini}), {message(10383)})
                   .otherwise({message(9459)})})
        .spot({703, 1008, 98, 335},
              {keyPlate(zodiacAries, ariesKeyPlaced, door1Open,
                        {zodiacTaurus, zodiacCancer, zodiacGemini},
                        {drop(zodiacAries), play("Zodiac_click"), set(ariesKeyPlaced),
                         set(shape1Placed), objective(1698), objective(1700), message(9461),
                         when(taurusKeyPlaced,
                              {set(sanctElevatorOpen), objective(1764), message(15931),
                               mandatoryComplete()})},
                        9504, 9456)})
        .spot({650, 1280, 0, 718},
              {when(newspaperFound7 || disk6Read, {message(9987)}, {message(9523)})});

    // Libra and Scorpio open this door together, in either order. Each plate fills its own hollow
    // and then tests the other's flag: Libra placed first does no more than that and objective
    // 1739, then Scorpio finds libraKeyPlaced, plays the lock and sets kitchenDoorOpen. Leo and
    // Virgo have no part in the lock. Each sets sanctElevatorOpen and calls mandatoryComplete on
    // its own, without asking whether the other is in.
    Room(4044, "kitchen door").packaged().back(4063)
        .overlay(22514, Centre{754, 323.5}, {192, 163}, kitchenDoorOpen)
            .shows("bolt of the kitchen door, drawn")
        .overlay(22499, Centre{996, 494}, {126, 120}, libraKeyPlaced)
            .shows("hollow for Libra, filled")
        .overlay(22497, Centre{1052.5, 222.5}, {145, 171}, leoKeyPlaced)
            .shows("hollow for Leo, filled")
        .overlay(22498, Centre{1027, 367.5}, {130, 127}, virgoKeyPlaced)
            .shows("hollow for Virgo, filled")
        .overlay(22500, Centre{972.5, 600.5}, {87, 101}, scorpioKeyPlaced)
            .shows("hollow for Scorpio, filled")
        .atRedraw({call(&Game::CheckForDisks)})
        .spot({0, 853, 0, 720},
              {when(kitchenDoorOpen, {openCloseDoor(), go(4049)},
                    {message(9457), play("CabinetLocked_mixed2")})})
        .spot({853, 1108, 543, 713},
              {keyPlate(zodiacScorpio, scorpioKeyPlaced, kitchenDoorOpen,
                        {zodiacLeo, zodiacLibra, zodiacScorpio},
                        {drop(zodiacScorpio), play("Zodiac_click"), set(scorpioKeyPlaced),
                         set(shape8Placed), objective(1723),
                         when(libraKeyPlaced,
                              {play("DoorLockUnlockGeneral_withClick"), set(kitchenDoorOpen),
                               message(9504)})},
                        9459)})
        .spot({855, 1103, 413, 548},
              {keyPlate(zodiacLibra, libraKeyPlaced, kitchenDoorOpen,
                        {zodiacLeo, zodiacLibra, zodiacScorpio},
                        {drop(zodiacLibra), play("Zodiac_click"), set(libraKeyPlaced),
                         set(shape7Placed), objective(1739),
                         when(scorpioKeyPlaced,
                              {play("DoorLockUnlockGeneral_withClick"), set(kitchenDoorOpen),
                               objective(1710)})})})
        .spot({843, 1133, 275, 420},
              {keyPlate(zodiacVirgo, virgoKeyPlaced, kitchenDoorOpen,
                        {zodiacLeo, zodiacLibra, zodiacScorpio},
                        {drop(zodiacVirgo), play("Zodiac_click"), set(virgoKeyPlaced),
                         set(shape6Placed), objective(1707), set(sanctElevatorOpen),
                         mandatoryComplete(), message(15934)})})
        .spot({903, 1240, 73, 285},
              {keyPlate(zodiacLeo, leoKeyPlaced, kitchenDoorOpen,
                        {zodiacVirgo, zodiacLibra, zodiacScorpio},
                        {drop(zodiacLeo), play("Zodiac_click"), set(leoKeyPlaced),
                         set(shape5Placed), objective(1769), set(sanctElevatorOpen),
                         mandatoryComplete(), message(15933)})})
        .spot({853, 1280, 5, 720}, {remark(9454)});

    // Unlike the plates of the two doors above, those of the next one don't touch
    // sanctElevatorOpen, so a key there that is to open the elevator too would have to set it
    // itself.
    beginArea("kitchen");

    // Pisces alone sets bedroomOpen. Sagittarius alone reaches mandatoryComplete, while Capricorn
    // and Aquarius reach it as a pair, in either order. Those two ask for shape10Placed and
    // shape11Placed instead of the key flags, which comes to the same only as long as each plate
    // sets both. With Capricorn placed first, shape11Placed is still unset and nothing more
    // happens; Aquarius then finds shape10Placed and adds message 15937. The door's spot starts at
    // 730 and the wide remark ends at 750, so they share a strip, with the door listed first.
    Room(4046, "bedroom door").back(4064)
        .overlay(22512, Centre{571, 635}, {116, 126}, picsesKeyPlaced)
            .shows("hollow for Pisces, filled")
        .overlay(22509, Centre{569.5, 171.5}, {177, 199}, sagittariusKeyPlaced)
            .shows("hollow for Sagittarius, filled")
        .overlay(22511, Centre{571.5, 499.5}, {145, 137}, aquariusKeyPlaced)
            .shows("hollow for Aquarius, filled")
        .overlay(22510, Centre{567.5, 353}, {173, 148}, capricornKeyPlaced)
            .shows("hollow for Capricorn, filled")
        .overlay(22678, Centre{849.5, 365.5}, {289, 325}, bedroomOpen)
            .shows("bolt of the bedroom door, drawn")
        .spot({433, 658, 53, 258},
              {keyPlate(zodiacSagittarius, sagittariusKeyPlaced, bedroomOpen,
                        {zodiacAquarius, zodiacCapricorn, zodiacSagittarius},
                        {drop(zodiacSagittarius), play("Zodiac_click"), set(sagittariusKeyPlaced),
                         set(shape9Placed), objective(1762), mandatoryComplete(), message(15936)})})
        .spot({458, 658, 255, 408},
              {keyPlate(zodiacCapricorn, capricornKeyPlaced, bedroomOpen,
                        {zodiacAquarius, zodiacCapricorn, zodiacSagittarius},
                        {drop(zodiacCapricorn), play("Zodiac_click"), set(capricornKeyPlaced),
                         set(shape10Placed), objective(1743),
                         when(shape11Placed, {mandatoryComplete(), message(15937)})})})
        .spot({468, 663, 408, 550},
              {keyPlate(zodiacAquarius, aquariusKeyPlaced, bedroomOpen,
                        {zodiacAquarius, zodiacCapricorn, zodiacSagittarius},
                        {drop(zodiacAquarius), play("Zodiac_click"), set(aquariusKeyPlaced),
                         set(shape11Placed), objective(1740),
                         when(shape10Placed, {mandatoryComplete(), message(15937)})})})
        .spot({468, 660, 555, 720},
              {keyPlate(zodiacPisces, picsesKeyPlaced, bedroomOpen,
                        {zodiacAquarius, zodiacCapricorn, zodiacSagittarius},
                        {play("DoorLockUnlockGeneral_withClick"), set(picsesKeyPlaced),
                         drop(zodiacPisces), set(shape12Placed), objective(1763),
                         set(bedroomOpen)})})
        .spot({730, 1280, 0, 720},
              {when(bedroomOpen, {openCloseDoor(), go(4061)},
                    {message(10080), play("CabinetLocked_mixed2")})})
        .spot({0, 750, 0, 720}, {remark(10080)});
}
