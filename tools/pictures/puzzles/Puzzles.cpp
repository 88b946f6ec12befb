/*
 * Fills the job list puzzle by puzzle and works out the paths for a puzzle's picture.
 */
#include "Puzzles.h"

#include <filesystem>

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

Job puzzlePicture(const std::string& name, std::function<Picture()> draw,
                  const std::source_location& caller) {
    // Only the last part of the path is kept, so the calling file must lie directly in
    // pictures/puzzles.
    const std::string file = std::filesystem::path(caller.file_name()).filename();
    return pictureJob("kvoCustomCode/Puzzles/images/" + name, "pictures/puzzles/" + file, "",
                      std::move(draw));
}
