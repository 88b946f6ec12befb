// What the scenes show of the story's places. The words are those of `look`: an area, then things,
// each with its state and the rectangle of the picture that it fills.
#include <algorithm>
#include <cmath>

#include "../scenery/View.h"
#include "Scenes.h"

using scenery::View;

namespace {

// How a photograph is developed.
enum Film {
    plain,
    night,  // only what is white still shows, in the moon's colours
    blood,  // all in red and black
};

struct Slide {
    const char* file;
    Film film;
    unsigned seed;
    const char* words;
};

// A name with "Uncensored" in it has a twin with "IsCensored", which shows no harm done to anybody.
const Slide slides[] = {
    // The dining room goes dark, and the places at the table are taken.
    {"CUTSCENE_PANTRY_1_1Uncensored.jpg", plain, 1,
     "dining room: dining table 150,420,1130,716; chandelier 470,0,810,200"},
    {"CUTSCENE_PANTRY_1_1IsCensored.jpg", plain, 1,
     "dining room: dining table 150,420,1130,716; chandelier 470,0,810,200"},
    {"CUTSCENE_PANTRY_1_3Uncensored.jpg", plain, 1,
     "dining room: dining table 150,420,1130,716; chandelier 470,0,810,200; figure "
     "560,190,720,600"},
    {"CUTSCENE_PANTRY_1_3IsCensored.jpg", plain, 1,
     "dining room: dining table 150,420,1130,716; chandelier 470,0,810,200; armchair "
     "560,300,720,600"},
    {"CUTSCENE_PANTRY_1_4Uncensored.jpg", blood, 2, "dining room: figure 400,50,880,1250"},
    {"CUTSCENE_PANTRY_1_4IsCensored.jpg", blood, 2, "dining room: chandelier 240,40,1040,520"},
    {"CUTSCENE_PANTRY_1_5Uncensored.jpg", night, 1,
     "dining room: dining table 150,420,1130,716; figure 300,200,440,600; figure 560,170,700,600; "
     "figure 850,200,990,600"},
    {"CUTSCENE_PANTRY_1_5IsCensored.jpg", night, 1,
     "dining room: dining table 150,420,1130,716; armchair 300,300,460,600; armchair "
     "560,300,720,600; armchair 850,300,1010,600"},
    {"CUTSCENE_PANTRY_1_6Uncensored.jpg", blood, 3,
     "dining room: hanging body 520,0,760,560; dining table 150,480,1130,716"},
    {"CUTSCENE_PANTRY_1_6IsCensored.jpg", blood, 3,
     "dining room: chandelier 400,0,880,260; dining table 150,480,1130,716"},
    {"CUTSCENE_PANTRY_1_7Uncensored.jpg", night, 4,
     "dining room: door, open 430,60,850,700; figure 560,160,740,690"},
    {"CUTSCENE_PANTRY_1_7IsCensored.jpg", night, 4, "dining room: door, open 430,60,850,700"},
    {"CUTSCENE_PANTRY_1_8Uncensored.jpg", night, 5,
     "dining room: girl 470,40,810,1000; dining table 60,560,560,716"},
    {"CUTSCENE_PANTRY_1_8IsCensored.jpg", night, 5,
     "dining room: doll 470,240,810,700; dining table 60,560,560,716"},
    {"CUTSCENE_PANTRY_1_2Uncensored.jpg", night, 1, "dining room: dining table 150,420,1130,716"},
    {"CUTSCENE_PANTRY_1_2IsCensored.jpg", night, 1, "dining room: dining table 150,420,1130,716"},

    {"CUTSCENE_CAROUSEL_1.jpg", plain, 10,
     "carousel halls: carousel horse 120,230,500,690; carousel horse 780,180,1160,640; girl "
     "590,300,700,610"},

    // The intro's flashes.
    {"intro/deadGirl.jpg", night, 11,
     "dormitory rooms: bed 250,330,1030,690; girl 560,150,720,520; window 900,60,1150,330"},
};

Picture developed(Picture picture, Film film) {
    if (film == plain) return picture;
    const bool isNight = film == night;
    const float tint[3] = {isNight ? 0.50f : 1.0f, isNight ? 0.66f : 0.10f,
                           isNight ? 0.85f : 0.07f};
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            const float light = (0.4f * pixel[0] + 0.4f * pixel[1] + 0.2f * pixel[2]) / 255;
            const float fromMiddle = std::hypot((x - 640) / 800.0f, (y - 360) / 520.0f);
            const float kept = std::pow(light, isNight ? 1.5f : 2.2f) * (isNight ? 1.0f : 3.2f) *
                               std::max(0.0f, 1.15f - fromMiddle * fromMiddle);
            for (int part = 0; part < 3; ++part) {
                pixel[part] = static_cast<uint8_t>(255 * std::min(1.0f, kept * tint[part]));
            }
        }
    }
    return picture;
}

}  // namespace

void addSlides(Jobs& jobs) {
    for (const Slide& slide : slides) {
        const View view = scenery::viewIn(slide.words, slide.seed);
        jobs.push_back(pictureJob(
            scenesFolder + std::string(slide.file), "pictures/scenes pictures/camera", inputsOf(view),
            [view, film = slide.film] { return developed(photograph(view), film); },
            [view, film = slide.film] { return fingerprintOf(view) + film; }));
    }
}
