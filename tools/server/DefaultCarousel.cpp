// What the carousel of other games shows until the server names another package: four of the games
// on the sanctuary's disks, which are by the same studio.
#include "DefaultCarousel.h"

#include <filesystem>
#include <fstream>
#include <iterator>

#include "../pictures/devices/Devices.h"
#include "Packer.h"

namespace {

// The shortcode names the picture in the package, fills its own element in the index and ends the
// Android package name, so it must differ from game to game. All of these texts go into the XML as
// they are, so none may contain & or <.
struct Game {
    const char *disk, *shortcode, *title, *description;
};
constexpr Game games[] = {
    {"edgeWater", "tide", "Ferry at Low Tide",
     "Eight are waiting on the sand. The ferry takes one."},
    {"monkeyKing3d", "court", "The Banana Court", "Whoever makes the king laugh may go home."},
    {"firstOfThem", "snail", "First Snail Home", "Nothing on earth is longer than the last metre."},
    {"unendingNight", "moon", "Who Put Out the Moon?", "Somebody in this house has burnt fingers."},
};

// Builds the package in memory, pictures first and the index beside them, and writes it to `file`
// in one go.
void pack(const std::string& file) {
    const std::string folder = "defaultcarousel/";
    std::string index = "<games>";
    packer::Files files;
    for (const Game& game : games) {
        const std::string name = std::string(game.shortcode) + ".png", drawn = file + "." + name;
        // The picture goes through a file next to the package, which is removed once it has been
        // read: "x.zip" and "tide" give "x.zip.tide.png".
        save(gameTitle(game.disk), drawn);
        std::ifstream picture(drawn, std::ios::binary);
        files[folder + name] = {std::istreambuf_iterator(picture), {}};
        std::filesystem::remove(drawn);
        index += std::string("<game><title lang=\"en\">") + game.title +
                 "</title><description lang=\"en\">" + game.description + "</description><img>" +
                 name + "</img><shortcode>" + game.shortcode +
                 "</shortcode><business type=\"full\"/><link><androidAppPackageName>" +
                 "example.kestwold." + game.shortcode + "</androidAppPackageName></link></game>";
    }
    files[folder + "index.xml"] = index + "</games>";
    // The archive has its files sorted by name, since Files is a map. Only index.xml keeps the
    // order of `games`.
    std::ofstream(file, std::ios::binary) << packer::zip(files);
}

}  // namespace

void addDefaultCarousel(Jobs& jobs) {
    jobs.push_back({"tarnvelflexibles/defaultcarousel.zip",
                    "pictures/interface pictures/devices server", "", pack});
}
