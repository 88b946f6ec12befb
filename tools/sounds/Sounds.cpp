/*
 * Turns the tables of recipes and two licence texts into jobs, each with a target path, the source
 * it depends on and a function that writes the file. Collecting the jobs makes no sound yet: a
 * recipe's wave is made when its job runs, and goes to save with its level and space.
 */
#include "Sounds.h"

#include <filesystem>

namespace {

// The source is the file with the table. So a change to one sound remakes only those in the same
// file.
void add(Jobs& jobs, const std::string& folder, const std::string& source, const Recipes& recipes,
         Space space = Space::point) {
    for (const Recipe& recipe : recipes) {
        // "DoorOpen" in "gameaudio/" becomes "gameaudio/DoorOpen.mp3", while a name ending in
        // ".wav" stays as it is.
        const std::string ending = recipe.name.ends_with(".wav") ? "" : ".mp3";
        // The [=] copies the whole recipe, although the loop holds a reference; the table is a
        // temporary and is gone before the job runs.
        jobs.push_back(
            {folder + recipe.name + ending, "sounds/" + source, "",
             [=](const std::string& file) { save(recipe.make(), recipe.level, space, file); }});
    }
}

}  // namespace

void addLicences(Jobs& jobs) {
    for (const std::string package : {"assimp-testmodels", "fluid-soundfont-gs"}) {
        jobs.push_back({"licences/" + package + ".txt", "sounds/Sounds.cpp", "",
                        [package](const std::string& file) {
                            // Without overwrite_existing, copy_file would fail as soon as the text
                            // is there from an earlier run.
                            std::filesystem::copy_file(
                                "/usr/share/doc/" + package + "/copyright", file,
                                std::filesystem::copy_options::overwrite_existing);
                        }});
    }
}

void addSounds(Jobs& jobs) {
    add(jobs, "", "Music.cpp", music(), Space::aroundLoop);
    add(jobs, "", "Interface.cpp", interfaceSounds());
    add(jobs, "gameaudio/", "Horrors.cpp", horrors(), Space::around);
    add(jobs, "gameaudio/", "Machines.cpp", machines());
    add(jobs, "gameaudio/", "Things.cpp", things());
    add(jobs, "gameaudio/", "Notes.cpp", notes());
    add(jobs, "tarnvel/items/", "ItemSounds.cpp", itemSounds());
}
