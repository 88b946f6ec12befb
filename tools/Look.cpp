// Draws places and things without the game, so that you can look at them while building them:
//
//     look                                 the names of all things
//     look FOLDER                          every test scene and item
//     look FOLDER item disk1 plunger
//     look FOLDER thing piano "door, open"
//     look FOLDER scene "operating rooms: cubbies 100,100,700,560; elevator, open 800,90,1050,640"
//     look FOLDER scene "view 3977 after dadLowered"
//
// Scenes are described in the same words as in tools/pictures/scenes/Slides.cpp.
#include <chrono>
#include <filesystem>
#include <iostream>

#include "pictures/scenery/Things.h"
#include "pictures/scenery/View.h"
#include "pictures/scenes/Scenes.h"

using namespace scenery;

namespace {

// Each string names an area, then after the colon its things, separated by semicolons, each with
// its box as left, top, right, bottom. A state may follow a thing's name after a comma, as in
// "cabinet, open". drawAll() numbers scenes by position, so add new ones at the end: one put in
// the middle renames the pictures of those after it and changes the number that viewIn() gets for
// them.
const char* const scenes[] = {
    "operating rooms: cubbies 330,130,760,560; elevator 860,130,1080,628; instrument tray "
    "60,420,280,690",
    "operating rooms: sink 760,330,1060,690; drain, full of blood 90,560,640,715; cubbies, seen "
    "from the side 0,60,160,700",
    "operating rooms: dead body under a sheet 160,330,760,690; operating lamp 380,0,700,180; light "
    "box, on 900,180,1120,330",
    "sanctuary hall: fire place 420,280,860,650; armchair 130,380,380,712; painting "
    "560,70,720,250",
    "sanctuary hall: elevator 480,120,760,640; door 130,170,340,640; grandfather clock "
    "960,180,1090,650",
    "dark atrium: plant 130,330,400,690; stairs 820,250,1130,660; fire place, unlit "
    "480,300,780,620",
    "dark hallway 1: doorway 360,130,900,640; wall lamp 200,230,260,330",
    "dark hallway 1: door 820,130,1060,640; painting 300,180,520,430; table 280,470,600,660; table "
    "lamp 390,330,490,475",
    "baby room: cradle 140,380,500,680; rocking horse 820,400,1130,690; toy 580,600,700,680; "
    "drawing 580,180,760,310; board 880,150,1060,300",
    "piano room: piano 380,300,880,690; curtain 40,60,290,640; candlestick 800,215,850,318",
    "dining room: dining table 250,430,1060,700; chandelier 520,20,800,210; cabinet 60,280,240,640",
    "operating rooms: operating table 300,390,860,680; operating lamp 420,0,780,230; drip "
    "900,180,1010,690; instrument tray 60,420,260,700",
    "bomb rooms: ambulance 330,120,760,660; boiler 900,190,1110,660; valve 160,280,260,380",
    "bomb rooms: chalk board 260,150,760,430; engine 820,420,1180,680; crate 60,470,250,690",
    "dormitory rooms: bed 120,400,660,690; night stand 700,470,820,670; window 860,120,1080,420",
    "carousel halls: carousel horse 180,230,560,690; carousel horse 760,180,1100,640; lamp "
    "600,40,720,170",
    "dormitory rooms: cabinet, open 200,180,560,680; disk1 330,420,400,480; door, glass "
    "800,120,1040,660",
    "sanctuary hall: safe 380,180,860,620",
    "dining room: fork 300,200,390,620; plate 450,230,800,580; diningKnife 850,210,920,610",
    "opening room: doorway 300,130,620,660; terminal 780,330,980,520; chair "
    "1000,380,1180,712",
    "elevator cars: button panel 860,180,1010,470; display 560,60,760,150",
    "baby room: night stand 300,330,620,700; music box 380,180,550,340; teddy bear "
    "820,420,1010,640",
};

// Keeps the full words beside the name that thingIn() finds in them, because a state such as
// "open" stands in the words.
Placed placed(const std::string& words, const Frame& frame) {
    return {thingIn(words), words, frame};
}

// `picture` is a function so that the clock can run around the drawing alone; saving isn't counted
// in the seconds. It is called once, before draw() returns, so callers may capture their locals by
// reference.
void draw(const std::string& file, const std::function<Picture()>& picture) {
    const auto start = std::chrono::steady_clock::now();
    const Picture result = picture();
    const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
    save(result, file);
    std::cout << file << "  " << seconds.count() << " s\n";
}

// The thing alone in an old room, in its natural proportions.
View alone(const std::string& words) {
    // The next line dereferences what findThing() returns, so words without a thing have to end
    // here. main() prints the message.
    if (thingIn(words).empty()) throw std::runtime_error("there is no thing \"" + words + '"');
    const Thing& thing = *findThing(thingIn(words));
    // The largest scale at which the thing fits into 760 by 440. A thing of size 2 by 1 gets
    // min(380, 440) = 380, so `w` and `h` are both 380. `w` is half the width, since the frame is
    // centred on x = 640, but `h` is the full height.
    const float scale = std::min(760 / thing.size.x, 440 / thing.size.y),
                w = thing.size.x * scale / 2, h = thing.size.y * scale;
    // `low` is the bottom edge. A thing for the ceiling hangs with its top at y = 60; others stand
    // with their bottom at y = 640.
    const float low = thing.placing == Thing::ceiling ? 60 + h : 640;
    return {.area = "opening room", .things = {placed(words, {640 - w, low - h, 640 + w, low})}};
}

void drawAll(const std::string& folder) {
    uint32_t number = 0;
    for (const char* scene : scenes) {
        ++number;
        // Files start at scene101.jpg, which keeps them apart from the scene1.jpg, scene2.jpg and
        // so on of drawOne().
        draw(folder + "/scene" + std::to_string(100 + number) + ".jpg",
             [&] { return photograph(viewIn(scene, number)); });
    }
    for (const auto& [key, item] : items())
        draw(folder + "/item-" + key + ".png", [&] { return photographItem(key); });
}

// `number` counts the words after the kind, from 1. It matters for scenes alone, whose words are
// too long for a file name: another run with a scene overwrites scene1.jpg.
void drawOne(const std::string& folder, const std::string& kind, const std::string& word,
             int number) {
    if (kind == "item") {
        if (!items().contains(word)) throw std::runtime_error("there is no item \"" + word + '"');
        draw(folder + "/item-" + word + ".png", [&] { return photographItem(word); });
    } else if (kind == "thing") {
        draw(folder + "/thing-" + word + ".jpg", [&] { return photograph(alone(word)); });
    } else if (kind == "scene") {
        draw(folder + "/scene" + std::to_string(number) + ".jpg",
             [&] { return photograph(viewFor(word, static_cast<uint32_t>(number + 2))); });
    } else {
        throw std::runtime_error('"' + kind + "\" is none of item, thing and scene");
    }
}

}  // namespace

int main(int count, char** words) {
    if (count < 2 || words[1][0] == '-') {
        for (const auto& [name, thing] : allThings()) std::cout << name << "\n";
        return 0;
    }
    const std::string folder = words[1];
    std::filesystem::create_directories(folder);
    try {
        // `count` includes the program's own name: 2 means a folder alone, 3 a kind without a
        // word, which is an error. The loop starts at 3, so it runs in neither case. An exception
        // ends it, but pictures saved before that stay.
        if (count == 2) drawAll(folder);
        if (count == 3) throw std::runtime_error("which " + std::string(words[2]) + '?');
        for (int i = 3; i < count; ++i) drawOne(folder, words[2], words[i], i - 2);
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return EXIT_FAILURE;
    }
}
