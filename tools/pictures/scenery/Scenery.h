// The pictures that are taken of models: rooms with what lies over them, items, and hint pages.
#pragma once

#include "../Picture.h"

void addItemPictures(Jobs& jobs);
void addRoomPictures(Jobs& jobs);
void addHintPictures(Jobs& jobs);
