// The atrium's hall, as far as it is the same by night and by day. DarkAtrium.cpp and
// BrightAtrium.cpp furnish it.
//
// In meters. x runs east, from the wall with the large picture to the gallery; z runs north, from
// the southern stairs to the northern ones. The table stands at 0, 0.
#pragma once

#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"

namespace scenery::atriumHall {

constexpr float west = -10.7f, east = 11.2f, south = -7.6f, north = 8.0f, high = 8.2f;
constexpr float upstairs = 3.75f, doorUpstairs = 10.15f;
constexpr float tableHeight = 0.84f;
// The gallery in the east: its edge, and the tongue that reaches over the hall.
constexpr float galleryEdge = 8.3f, tongueTip = 6.3f, tongue = -0.8f, halfTongue = 0.9f;
// Each lamp and thing costs rendering time. One that is farther than this behind the eye, or beside
// what it sees, casts neither light nor shadow into the picture and needn't be built. Nearer ones
// are always built.
constexpr float cullMargin = 3;
// z of the lamps on the eastern wall, on both sides of the door that is there by night.
constexpr float wallLamps[] = {-2.45f, 1.55f};
constexpr float stairsNorth = -2.6f, stairsSouth = -1.2f;
inline Material marble(float tone = 1) {
    return {Vec{0.42f, 0.40f, 0.36f} * tone, Pattern::marble, 1, 0.35f};
}
// Makes a material cast no shadow: nothing that glows does, however little.
inline Material shadowless(Material material) {
    material.glow = 0.01f;
    return material;
}

// While it lives, everything that is built in the scene gets this name, by which pictures know it.
class Naming {
  public:
    Naming(const Model& m, const char* name)
        : scene_(m.scene), name_(name), from_(m.scene.size()) {}
    ~Naming() { scene_.name(name_, from_); }
    Naming(const Naming&) = delete;

  private:
    Scene& scene_;
    const char* name_;
    size_t from_;
};

// `eastern`: holes in the eastern wall, measured from z = 0 to the south.
void buildWalls(const Model& m, const Material& wall, const std::vector<Gap>& eastern = {},
                const std::string& elevator = "");
void buildDoorwayUpstairs(const Model& m, bool isNorth, const Material& wall);
void buildPictureField(const Model& m, const Material& silk);
void buildWallLamps(const Model& m, const std::string& state);
void buildFloorDial(const Model& m);
void buildGalleries(const Model& m);
void buildColumns(const Model& m);
void buildTable(const Model& m, float southernEdge = -1.2f);
void buildChimney(const Model& m, float tone = 1);

// A field on the western wall, for one picture.
Model pictureField(const Model& m);
Model hearthPlace(const Model& m, const std::string& state = "");

}  // namespace scenery::atriumHall
