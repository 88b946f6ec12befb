// What the scenes show of the story's places. Each picture is described in the words that `look`
// understands: an area, then things, each with its state and the rectangle of the picture that it
// fills.
//     "dark atrium: figure 480,190,610,640; girl 700,330,810,650"
//     "dark atrium: figure 480,190,610,640; girl 700,330,810,650 > girl 700,330,810,650"
//         the same place, where only the girl has stayed
//     "view 3977"                        a room of the game as a new game finds it
//     "view 3977 after dadLowered"       as that flag changes it
//     "view 3977: girl 470,40,810,1000"  with more in it
#include <algorithm>
#include <cmath>
#include <regex>
#include <stdexcept>

#include "../rooms/RoomPictures.h"
#include "../rooms/Situation.h"
#include "../scenery/Places.h"
#include "../scenery/Things.h"
#include "../scenery/View.h"
#include "Scenes.h"
#include "main/core/Flags.h"
#include "main/views/Rooms.h"
#include "main/views/Rule.h"

using scenery::View;

namespace {

// How a photograph is developed.
enum Film {
    plain,
    night,    // only what is white still shows, in the moon's colors
    blood,    // all in red and black
    ash,      // nearly without colors, as after too much light
    glimmer,  // a weak light on what is in the middle, and none around it
};

struct Slide {
    const char* file;
    Film film;
    unsigned seed;
    const char* words;
};

// A picture with "Uncensored" in its name has a twin with "IsCensored", which shows no harm done to
// anybody. A picture without a twin appears in both editions, so it shows no blood, either.
const Slide slides[] = {
    // The dining room goes dark, and the places at the table are taken.
    {"CUTSCENE_PANTRY_1_1Uncensored.jpg", plain, 0, "view 4109: laid places 0,0,1280,720"},
    {"CUTSCENE_PANTRY_1_1IsCensored.jpg", plain, 0, "view 4109: laid places 0,0,1280,720"},
    {"CUTSCENE_PANTRY_1_3Uncensored.jpg", plain, 0,
     "view 4109: laid places 0,0,1280,720; figure 585,180,695,440"},
    {"CUTSCENE_PANTRY_1_3IsCensored.jpg", plain, 0,
     "view 4109: laid places 0,0,1280,720; dolls on the table, one 0,0,1280,720"},
    {"CUTSCENE_PANTRY_1_4Uncensored.jpg", blood, 2, "dining room: figure, near 400,50,880,1250"},
    {"CUTSCENE_PANTRY_1_4IsCensored.jpg", blood, 2,
     "dining room: painting of a man, child painted out 420,20,1040,700"},
    {"CUTSCENE_PANTRY_1_5Uncensored.jpg", night, 0,
     "view 4109: laid places 0,0,1280,720; figure 300,190,430,560; "
     "figure 585,180,695,440; figure 850,190,980,560"},
    {"CUTSCENE_PANTRY_1_5IsCensored.jpg", night, 0,
     "view 4109: laid places 0,0,1280,720; dolls on the table 0,0,1280,720"},
    {"CUTSCENE_PANTRY_1_6Uncensored.jpg", blood, 0,
     "view 4109: laid places 0,0,1280,720; hanging body 550,-230,730,270"},
    {"CUTSCENE_PANTRY_1_6IsCensored.jpg", blood, 0, "view 4109: laid places 0,0,1280,720"},
    {"CUTSCENE_PANTRY_1_7Uncensored.jpg", night, 4,
     "dining room: door, open 430,60,850,700; figure, near 560,160,740,690"},
    {"CUTSCENE_PANTRY_1_7IsCensored.jpg", night, 4,
     "dining room: door, open 430,60,850,700; figure, near 560,160,740,690"},
    {"CUTSCENE_PANTRY_1_8Uncensored.jpg", night, 5,
     "dining room: girl, staring 470,40,810,1000; high chair 130,330,330,760"},
    {"CUTSCENE_PANTRY_1_8IsCensored.jpg", night, 5,
     "dining room: doll 470,240,810,700; high chair 130,330,330,760"},
    {"CUTSCENE_PANTRY_1_2Uncensored.jpg", night, 0, "view 4109: laid places 0,0,1280,720"},
    {"CUTSCENE_PANTRY_1_2IsCensored.jpg", night, 0, "view 4109: laid places 0,0,1280,720"},

    {"CUTSCENE_CAROUSEL_1.jpg", plain, 10, "carousel halls: carousel -260,-330,1540,800"},

    // The ambulance's driver. At the end, somebody stands where the room then has a chair.
    {"CUTSCENE_OPERATING_DEADGUY_1Uncensored.jpg", blood, 21,
     "operating rooms: operating lamp 260,-40,1020,420; dead body 200,440,1080,980"},
    {"CUTSCENE_OPERATING_DEADGUY_1IsCensored.jpg", blood, 21,
     "operating rooms: operating lamp 260,-40,1020,420"},
    {"CUTSCENE_OPERATING_DEADGUY_2Uncensored.jpg", plain, 22,
     "operating rooms: instrument tray 260,330,1020,716"},
    {"CUTSCENE_OPERATING_DEADGUY_2IsCensored.jpg", plain, 22,
     "operating rooms: instrument tray 260,330,1020,716"},
    {"CUTSCENE_OPERATING_DEADGUY_3Uncensored.jpg", night, 23,
     "operating rooms: dead body 60,200,1220,760; operating lamp 500,20,780,186"},
    {"CUTSCENE_OPERATING_DEADGUY_3IsCensored.jpg", night, 23,
     "operating rooms: operating table 60,200,1220,760; operating lamp 480,0,800,190"},
    {"CUTSCENE_OPERATING_DEADGUY_4Uncensored.jpg", plain, 3977,
     "operating rooms: figure behind the table 575,136,715,520"},
    {"CUTSCENE_OPERATING_DEADGUY_4IsCensored.jpg", plain, 3977,
     "operating rooms: figure behind the table 575,136,715,520"},
    {"CUTSCENE_OPERATING_DEADGUY_5Uncensored.jpg", plain, 0, "view 3977"},
    {"CUTSCENE_OPERATING_DEADGUY_5IsCensored.jpg", plain, 0, "view 5748"},

    // The hanged man.
    {"CUTSCENE_Hangman_1_1Uncensored.jpg", night, 31,
     "hangman rooms: hanged man 160,-260,740,1110"},
    {"CUTSCENE_Hangman_1_1IsCensored.jpg", blood, 31, "hangman rooms: clock 400,120,880,600"},
    {"CUTSCENE_Hangman_1_2Uncensored.jpg", blood, 32, "hangman rooms: hanged man 480,-200,800,560"},
    {"CUTSCENE_Hangman_1_2IsCensored.jpg", night, 0, "view 4341"},
    {"CUTSCENE_Hangman_1_3Uncensored.jpg", plain, 0,
     "view 4364 after hangmanLightUp: girl 360,330,470,640"},
    {"CUTSCENE_Hangman_1_3IsCensored.jpg", plain, 0,
     "view 5880 after hangmanLightUp: girl 360,330,470,640"},
    {"CUTSCENE_Hangman_1_4Uncensored.jpg", glimmer, 0,
     "view 4364 after hangmanLightUp: girl, in the dark 610,230,810,790"},
    {"CUTSCENE_Hangman_1_4IsCensored.jpg", glimmer, 0,
     "view 5880 after hangmanLightUp: girl, in the dark 610,230,810,790"},
    {"CUTSCENE_Hangman_1_5Uncensored.jpg", plain, 0, "view 4364 after hangmanLightUp"},
    {"CUTSCENE_Hangman_1_5IsCensored.jpg", plain, 0, "view 5880 after hangmanLightUp"},
    {"CUTSCENE_Hangman_2_1Uncensored.jpg", plain, 0, "view 4365"},
    {"CUTSCENE_Hangman_2_1IsCensored.jpg", plain, 0, "view 5881"},
    {"CUTSCENE_Hangman_2_2Uncensored.jpg", plain, 0, "view 4365 after dadLowered"},
    {"CUTSCENE_Hangman_2_2IsCensored.jpg", plain, 0, "view 5881 after dadLowered"},

    // The girl: as she stands there, then her face.
    {"CUTSCENE_HALL1DARK_GIRL_1080p.jpg", plain, 0, "view 5900"},
    {"CUTSCENE_HALL1DARK_GIRL_2.jpg", night, 41,
     "dark hallway 1: girl, screaming, hollow-eyed, head tilted 400,20,880,1500"},
    {"CUTSCENE_HALL1DARK_GIRL_3.jpg", glimmer, 42,
     "dark hallway 1: girl, screaming, head tilted 24,-533,1500,4597"},
    {"CUTSCENE_BABY_2_1_1080pUncensored.jpg", glimmer, 0,
     "view 4256 after isMandatoryCompleted: girl, in the dark 566,210,716,625"},
    {"CUTSCENE_BABY_2_1_1080pIsCensored.jpg", glimmer, 0,
     "view 5822 after isMandatoryCompleted: girl, in the dark 566,210,716,625"},
    {"CUTSCENE_BABY_2_2Uncensored.jpg", night, 43, "baby hall: girl, screaming 400,20,880,1500"},
    {"CUTSCENE_BABY_2_2IsCensored.jpg", night, 43,
     "baby hall: girl, staring, head bent 400,20,880,1500"},
    {"CUTSCENE_BABY_2_3Uncensored.jpg", night, 44, "baby hall: girl, screaming -82,-503,1358,4580"},
    {"CUTSCENE_BABY_2_3IsCensored.jpg", night, 44,
     "baby hall: girl, staring, head bent -82,-483,1358,4600"},
    {"CUTSCENE_STERILE_GIRL_1_1_1080p.jpg", plain, 0, "view 5844 after sterileGirlCutscenePlayed"},
    {"CUTSCENE_STERILE_GIRL_1_2_1080p.jpg", night, 46,
     "sterile rooms: girl, screaming, hollow-eyed 400,20,880,1500"},
    {"CUTSCENE_STERILE_GIRL_1_3.jpg", glimmer, 47,
     "sterile rooms: girl, screaming -98,-498,1378,4632"},

    // What the player sees while lying on the nursery's floor.
    {"CUTSCENE_BABY_1_1Uncensored.jpg", blood, 51, "baby room: torn ceiling 0,0,1280,720"},
    {"CUTSCENE_BABY_1_1IsCensored.jpg", plain, 51, "baby room: torn ceiling 0,0,1280,720"},
    {"CUTSCENE_BABY_1_2Uncensored.jpg", plain, 0,
     "view 4260: girl, against the light 560,250,700,640"},
    {"CUTSCENE_BABY_1_2IsCensored.jpg", plain, 0, "view 5826"},

    // The bomb, beneath the hospital.
    {"CUTSCENE_BOMB_1_1.jpg", plain, 4274,
     "ambulance bay: stolen ambulance, alarm, open and loaded 237,0,711,690"},
    {"CUTSCENE_BOMB_1_2.jpg", plain, 4274,
     "ambulance bay: stolen ambulance, open and loaded 237,0,711,690; girl 752,222,810,402"},
    {"CUTSCENE_BOMB_1_3.jpg", ash, 9, "ambulance bay: what the blast has left 0,0,1280,720"},

    // Where the elevator halts: nobody is in it, and then she is.
    {"CUTSCENE_ELEVATOR_GIRL_MISSING.jpg", plain, 4657,
     "red elevator car: girl 560,220,720,640 > small hand 588,150,692,332"},
    {"CUTSCENE_ELEVATOR_GIRL_AT_PLAYER.jpg", glimmer, 4657,
     "red elevator car: girl, staring, head bent, half in shadow -235,-600,1403,5034"},

    // The room in which the lights go out.
    {"CUTSCENE_STERILE_1_1.jpg", plain, 0, "view 5851 after lightsTurnedOff"},

    // The dark atrium's fake door: he stands in the dark behind it, and comes closer.
    {"CUTSCENE_ATRIUM_DOOR_2.jpg", night, 61, "dark hallway 1: figure 600,270,680,500"},
    {"CUTSCENE_ATRIUM_DOOR_3.jpg", night, 61, "dark hallway 1: figure 580,230,700,590"},
    {"CUTSCENE_ATRIUM_DOOR_4.jpg", night, 61, "dark hallway 1: figure 550,180,730,720"},
    {"CUTSCENE_ATRIUM_DOOR_5.jpg", night, 61, "dark hallway 1: figure 500,120,780,960"},
    {"CUTSCENE_ATRIUM_DOOR_6.jpg", night, 61, "dark hallway 1: figure, near 420,60,860,1380"},
    {"CUTSCENE_ATRIUM_DOOR_7.jpg", night, 61, "dark hallway 1: figure, near 225,-40,1145,2900"},
    {"CUTSCENE_ATRIUM_DOOR_8.jpg", night, 61, "dark hallway 1: figure, near 0,-160,1280,4000"},

    // The picture is complete: the people in it stand in the dark atrium, and then nobody does.
    {"CUTSCENE_ATRIUM_1_6.jpg", night, 71,
     "dark atrium: figure 300,170,440,640; figure 480,190,610,640; girl 700,330,810,650"},
    {"CUTSCENE_ATRIUM_1_2.jpg", night, 71,
     "dark atrium: figure 300,170,440,640; figure 480,190,610,640; girl 700,330,810,650 > figure "
     "480,190,610,640; girl 700,330,810,650"},
    {"CUTSCENE_ATRIUM_1_4.jpg", night, 71,
     "dark atrium: figure 300,170,440,640; figure 480,190,610,640; girl 700,330,810,650 > girl "
     "700,330,810,650"},
    {"CUTSCENE_ATRIUM_1_8.jpg", night, 0, "view 4547"},
    {"CUTSCENE_ATRIUM_1_10.jpg", plain, 0, "view 4547"},

    // Somebody is outside.
    {"CUTSCENE_SANC_WINDOW_1.jpg", night, 81,
     "sanctuary hall: black window, somebody there 300,40,980,600"},
    {"CUTSCENE_SANC_WINDOW_2.jpg", night, 82,
     "sanctuary hall: black window, somebody there 180,-60,1100,700"},
    {"CUTSCENE_SANC_WINDOW_3.jpg", night, 83,
     "sanctuary hall: black window, somebody there 20,-200,1260,840"},
    {"CUTSCENE_SANC_DOOR.jpg", plain, 0, "view 4056"},

    // The end of the last walk.
    {"CUTSCENE_CAROUSEL_ENDING_1.jpg", night, 0, "view 4377: figure 590,300,670,560"},
    {"CUTSCENE_CAROUSEL_ENDING_2.jpg", night, 0, "view 4378: figure 568,198,712,716"},
    {"CUTSCENE_CAROUSEL_ENDING_3.jpg", night, 0,
     "view 4378: figure, half in shadow 500,60,780,914"},
    {"CUTSCENE_CAROUSEL_ENDING_4.jpg", blood, 0,
     "view 4378: figure, half in shadow 420,60,860,1380"},
    {"CUTSCENE_CAROUSEL_ENDING_5.jpg", glimmer, 0,
     "view 4378: figure, half in shadow 180,120,1100,3180"},

    // The intro's flashes.
    {"intro/deadGirl.jpg", night, 11,
     "dormitory rooms: bed 250,330,1030,690; girl 560,150,720,520; window 900,60,1150,330"},
};

float lightOf(const uint8_t* pixel) {
    return (0.4f * pixel[0] + 0.4f * pixel[1] + 0.2f * pixel[2]) / 255;
}

// Ignores the brightest hundredth of the pixels.
float brightest(const Picture& picture) {
    std::vector<float> lights;
    for (int y = 0; y < picture.height; y += 8) {
        for (int x = 0; x < picture.width; x += 8) lights.push_back(lightOf(picture.at(x, y)));
    }
    const auto found = lights.end() - static_cast<long>(lights.size() / 100) - 1;
    std::nth_element(lights.begin(), found, lights.end());
    return std::max(0.05f, *found);
}

Picture burntOut(Picture picture) {
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            const float light = lightOf(pixel);
            for (int part = 0; part < 3; ++part) {
                const float own = static_cast<float>(pixel[part]) / 255,
                            kept = 1.55f * std::pow(0.35f * own + 0.65f * light, 1.35f);
                pixel[part] = static_cast<uint8_t>(255 * std::min(1.0f, kept));
            }
        }
    }
    return picture;
}

Picture glimmering(Picture picture) {
    const float exposure = std::min(2.0f, 0.95f / brightest(picture));
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            const float across = 2.0f * x / picture.width - 1,
                        down = 1.4f * y / picture.height - 0.7f,
                        kept = exposure * std::pow(lightOf(pixel), 0.2f) *
                               std::exp(-2.2f * (across * across + down * down));
            for (int part = 0; part < 3; ++part)
                pixel[part] = static_cast<uint8_t>(std::min(255.0f, kept * pixel[part]));
        }
    }
    return picture;
}

Picture developed(Picture picture, Film film) {
    if (film == plain) return picture;
    if (film == ash) return burntOut(std::move(picture));
    if (film == glimmer) return glimmering(std::move(picture));
    const bool isNight = film == night;
    // Exposed until the brightest parts are just white, however dark the place is.
    const float exposure = std::min(3.0f, 0.85f / brightest(picture));
    const float tint[3] = {isNight ? 0.50f : 1.0f, isNight ? 0.66f : 0.10f,
                           isNight ? 0.85f : 0.07f};
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            const float light = exposure * lightOf(pixel);
            const float fromMiddle =
                std::hypot(1.6f * (x - picture.width / 2.0f) / picture.width,
                           1.4f * (y - picture.height / 2.0f) / picture.height);
            const float kept = std::pow(light, isNight ? 1.5f : 2.2f) * (isNight ? 1.0f : 3.2f) *
                               std::max(0.0f, 1.15f - fromMiddle * fromMiddle);
            for (int part = 0; part < 3; ++part) {
                pixel[part] = static_cast<uint8_t>(255 * std::min(1.0f, kept * tint[part]));
            }
        }
    }
    return picture;
}

// Things with a place of their own can be seen only from a stance in that place.
View checked(View view) {
    for (const scenery::Placed& placed : view.things) {
        if (scenery::findThing(placed.thing)->placing == scenery::Thing::fixed &&
            !scenery::placeOf(view.area).stances.contains(view.seed))
            throw std::runtime_error("\"" + placed.thing + "\" can't be seen from " +
                                     std::to_string(view.seed));
    }
    return view;
}

// Pictures that a scene moves across the screen reach beyond it.
scenery::Region regionOf(const std::string& file) {
    if (file.find("1080p") == std::string::npos) return {};
    return {-320, -180, 1920, 1080};
}

}  // namespace

View viewFor(const std::string& words, unsigned seed) {
    static const std::regex room("view (\\d+)(?: after (\\w+))?(:.*)?");
    std::smatch parts;
    if (std::regex_match(words, parts, room)) {
        const RoomData* data = findRoom(std::stoi(parts[1]));
        if (!data) throw std::runtime_error("there is no view " + parts[1].str());
        View view = viewOf(*data);
        if (parts[2].matched) {
            const auto flag = Flags::find(parts[2].str());
            if (!flag) throw std::runtime_error("there is no flag \"" + parts[2].str() + '"');
            view = viewOf(*data, Situation(rule::isSet(*flag)));
        }
        if (parts[3].matched) {
            for (const auto& thing : scenery::viewIn(view.area + parts[3].str(), seed).things) {
                view.things.push_back(thing);
            }
        }
        return view;
    }
    const size_t change = words.find(" > ");
    if (change == std::string::npos) return checked(scenery::viewIn(words, seed));
    const View first = scenery::viewIn(words.substr(0, change), seed);
    View view = scenery::viewIn(first.area + ": " + words.substr(change + 3), seed);
    view.first = std::make_shared<View>(first);
    return view;
}

void addSlides(Jobs& jobs) {
    constexpr int withoutBlocks = 95;  // bloom and flicker would show them in the dark
    for (const Slide& slide : slides) {
        const std::string file = slide.file;
        View view = viewFor(slide.words, slide.seed);
        view.isCensored = file.find("Uncensored") == std::string::npos;
        if (view.first) {
            View first = *view.first;
            first.isCensored = view.isCensored;
            view.first = std::make_shared<View>(first);
        }
        auto take = [view, film = slide.film, region = regionOf(file)] {
            return developed(photograph(view, region), film);
        };
        jobs.push_back(
            pictureJob(scenesFolder + file, "pictures/scenes pictures/camera", inputsOf(view), take,
                       [view, film = slide.film] { return fingerprintOf(view) + film; }));
        jobs.back().area = view.area;
        jobs.back().isLarge = true;
        jobs.back().make = [take](const std::string& path) { save(take(), path, withoutBlocks); };
    }
}
