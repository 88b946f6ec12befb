// Every item that the player can carry, in the order of the inventory: its key, whether a new game
// begins with it, the message ids of its short and long names, and whether showing it makes a
// sound.
#pragma once

#include <cstdint>

// clang-format off
#define ALL_ITEMS(ITEM) \
    ITEM(hand, true, 105, 527, false) \
    ITEM(cameraItem, true, 150, 980, true) \
    ITEM(disk1, false, 9315, 9310, true) \
    ITEM(familyPicture, false, 9325, 9326, true) \
    ITEM(zodiacVirgo, false, 9343, 9344, true) \
    ITEM(disk4, false, 9359, 9360, true) \
    ITEM(clock, false, 9375, 9376, true) \
    ITEM(zippo, false, 9391, 9392, true) \
    ITEM(shard2, false, 9407, 9408, true) \
    ITEM(picFull, false, 9423, 9424, true) \
    ITEM(crowbar, false, 9293, 9294, true) \
    ITEM(plunger, false, 20001, 20002, true) \
    ITEM(morgueKey, false, 20003, 20004, true) \
    ITEM(zodiacAries, false, 20005, 20006, true) \
    ITEM(combatKnife, false, 20007, 20008, true) \
    ITEM(zodiacTaurus, false, 20009, 20010, true) \
    ITEM(dormKey, false, 20011, 20012, true) \
    ITEM(brokenGlass, false, 20013, 20014, true) \
    ITEM(pen, false, 20015, 20016, true) \
    ITEM(zodiacGemini, false, 20017, 20018, true) \
    ITEM(oilCanDirty, false, 20019, 20020, true) \
    ITEM(zodiacCancer, false, 20021, 20022, true) \
    ITEM(cinderBlock, false, 20023, 20024, true) \
    ITEM(candle, false, 20025, 20026, true) \
    ITEM(zodiacLeo, false, 20027, 20028, true) \
    ITEM(placemat, false, 20029, 20030, true) \
    ITEM(plate, false, 20031, 20032, true) \
    ITEM(fork, false, 20033, 20034, true) \
    ITEM(fork2, false, 20035, 20036, true) \
    ITEM(diningKnife, false, 20037, 20038, true) \
    ITEM(diningKnife2, false, 20039, 20040, true) \
    ITEM(spoon, false, 20041, 20042, true) \
    ITEM(spoon2, false, 20043, 20044, true) \
    ITEM(glass, false, 20045, 20046, true) \
    ITEM(glass2, false, 20047, 20048, true) \
    ITEM(mug, false, 20049, 20050, true) \
    ITEM(mug2, false, 20051, 20052, true) \
    ITEM(disk2, false, 20053, 20054, true) \
    ITEM(hall1Key, false, 20055, 20056, true) \
    ITEM(doorHandle, false, 20057, 20058, true) \
    ITEM(musicboxFigure, false, 20059, 20060, true) \
    ITEM(disk3, false, 20061, 20062, true) \
    ITEM(zodiacLibra, false, 20063, 20064, true) \
    ITEM(zodiacScorpio, false, 20065, 20066, true) \
    ITEM(zodiacSagittarius, false, 20067, 20068, true) \
    ITEM(bombSuitcase, false, 20069, 20070, true) \
    ITEM(disk5, false, 20071, 20072, true) \
    ITEM(zodiacCapricorn, false, 20073, 20074, true) \
    ITEM(wordList, false, 20075, 20076, true) \
    ITEM(gogOff, false, 20077, 20078, true) \
    ITEM(batteryAA, false, 20079, 20080, true) \
    ITEM(batteryAA2, false, 20081, 20082, true) \
    ITEM(gogOn, false, 20083, 20084, true) \
    ITEM(disk6, false, 20085, 20086, true) \
    ITEM(zodiacAquarius, false, 20087, 20088, true) \
    ITEM(pitcher, false, 20089, 20090, true) \
    ITEM(pitcherFull, false, 20091, 20092, true) \
    ITEM(zodiacPisces, false, 20093, 20094, true) \
    ITEM(shard1, false, 20095, 20096, true) \
    ITEM(atriumDarkKey, false, 20097, 20098, true) \
    ITEM(key10, false, 20099, 20100, true) \
    ITEM(key11, false, 20101, 20102, true) \
    ITEM(key12, false, 20103, 20104, true) \
    ITEM(axe, false, 20105, 20106, true) \
    ITEM(woodPlank, false, 20107, 20108, true) \
    ITEM(firewood, false, 20109, 20110, true) \
    ITEM(gasCanDirty, false, 20111, 20112, true) \
    ITEM(hammerSledge, false, 20113, 20114, true) \
    ITEM(chessNumbers, false, 20115, 20116, true) \
    ITEM(greenGem, false, 20117, 20118, true) \
    ITEM(shard3, false, 20119, 20120, true) \
    ITEM(shard4, false, 20121, 20122, true) \
    ITEM(picTopLeft, false, 20123, 20124, true) \
    ITEM(picBottLeft, false, 20125, 20126, true) \
    ITEM(picBottRight, false, 20127, 20128, true) \
    ITEM(emblemFull, false, 20129, 20130, true)
// clang-format on

enum class ItemId : uint8_t {
// Each use of the list defines a macro with these five parameters, expands ALL_ITEMS with it and
// undefines it, so that the next use can take the same name. Here the key alone is kept, so an
// entry becomes an enumerator. A key must therefore be a valid C++ identifier and unique in the
// list; a duplicate doesn't compile.
#define DECLARE(key, found, shortName, longName, sound) key,
    // The enumerators have no explicit values, so an id is the position in the list: hand is 0,
    // cameraItem 1 and emblemFull 75, which makes count 76. Items uses the id as an index into a
    // vector and a table built from the same list, so they stay in step when an entry is added or
    // moved. With uint8_t beneath, count can't exceed 255.
    ALL_ITEMS(DECLARE)
#undef DECLARE
        count
};

namespace item {
// Gives each item a short constant, such as item::crowbar for ItemId::crowbar. The namespace
// matters: at global scope, a key such as clock would clash with the standard library's function
// of that name. There is no constant for count, since it isn't an entry of the list.
#define DECLARE(key, found, shortName, longName, sound) inline constexpr ItemId key = ItemId::key;
// A new entry gets its constant here without further work, and removing one makes code that still
// names it fail to compile.
ALL_ITEMS(DECLARE)
#undef DECLARE
}  // namespace item
