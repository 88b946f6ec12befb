#include "Puzzles.h"

void addPuzzles(Jobs& jobs) {
    addStove(jobs);
    addSwitchBoard(jobs);
    addGears(jobs);
    addBlocks(jobs);
    addBomb(jobs);
    addSliding(jobs);
    addWordSearch(jobs);
    addRingCipher(jobs);
    addPiano(jobs);
    addLightbox(jobs);
}

Job puzzlePicture(const std::string& name, std::function<Picture()> draw) {
    return pictureJob("kvoCustomCode/Puzzles/images/" + name, "pictures/puzzles", "",
                      std::move(draw));
}
