// The pictures for scenes: photographs of the story's places, light that lies over them, and what
// the intro shows.
//
// A photograph is a line of words in Slides.cpp. To look at one while making it:
//     look FOLDER scene "dining room: dining table 250,430,1060,700; girl 500,200,640,560"
#pragma once

#include "../Picture.h"
#include "../scenery/View.h"

void addScenes(Jobs& jobs);

void addSlides(Jobs& jobs);
// The view that a photograph's words describe. Throws if they make no sense.
scenery::View viewFor(const std::string& words, unsigned seed);
void addLights(Jobs& jobs);
void addCarousel(Jobs& jobs);
void addIntroPictures(Jobs& jobs);
Picture hospitalByNight();

constexpr const char* scenesFolder = "kvoCustomCode/Cutscenes/images/";
