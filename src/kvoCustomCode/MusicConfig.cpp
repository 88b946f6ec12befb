/*
 * Builds the tables that say what is heard where: the levels of the story with their music,
 * ambience and distant sounds, the views in which a located sound is heard, and two scenes outside
 * the story. Small builders turn short names into paths and fill in the usual volumes. A located
 * sound and its views are joined by nothing but the proximity string, so both places must spell it
 * alike. The tables are built at the first call of musicConfigs() and shared from then on.
 */
#include "kvoCustomCode/MusicConfig.h"

#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"

using namespace flag;

namespace {

// The default of 0.5 is the usual level; tracks that need to be softer or louder in the mix pass
// their own volume.
MusicTrack music(const std::string& name, double volume = 0.5) {
    return {"gameaudio/music/" + name + ".mp3", volume};
}

// So soft that it is heard only where the music falls silent.
MusicTrack around(const std::string& name) { return {"gameaudio/ambience/" + name + ".mp3", 0.15}; }

// Comes from one place in the building.
MusicTrack source(const std::string& name, const std::string& proximityFlag,
                  std::optional<FlagId> playFlag = {}) {
    // The file and the proximity flag are separate so that one recording can serve two places:
    // "fire" burns under "sancFire" in the sanctuary and under "atriumFire" in the atrium. The
    // play flag ties a sound to an event in the story, as doAmbulance does for the siren; the
    // radios, the music box and the sanctuary's fire pass none.
    return {"gameaudio/ambience/" + name + ".mp3", 1, proximityFlag, playFlag};
}

MusicOneShot distant(const std::string& name, int fromSeconds, int toSeconds, double loudest = 0.9,
                     int maxPlays = -1) {
    // Callers give seconds, the table holds milliseconds: distant("door", 35, 100) becomes 35000
    // to 100000. The volume ranges from 0.5 to the loudest, so a caller that passes 0.6 gets a
    // sound that hardly varies, and a value below 0.5 would turn the range around. The values go
    // in by position and must keep this order.
    return {"gameaudio/distant/" + name + ".mp3",
            fromSeconds * 1000,
            toSeconds * 1000,
            0.5,
            loudest,
            maxPlays};
}

// The sanctuary comes back between the other parts of the story, with the same music and distant
// sounds each time. What differs is the name, the flag that completes the visit, and whether the
// fire is heard.
MusicLevel sanctuary(const std::string& name, BoolFlag completedFlag, bool fireBurns = true) {
    MusicLevel level{"sanctuary " + name,
                     completedFlag,
                     {music("sanctuary", 0.45)},
                     {},
                     {distant("door", 35, 100), distant("steps", 45, 120, 0.6)}};
    // Visits 1 to 4 and the first half of 5 have the fire. From "5, dark" on it is out, and those
    // entries pass false.
    if (fireBurns) level.ambience = {source("fire", "sancFire")};
    return level;
}

// Lists the levels in the order of the story, each with the flag that completes it. A place that
// changes on the way has one entry for each state, with the flag of the change between them: the
// dining room lasts until darkPantrySeen, its dark version until manorDiningComplete. A new level
// therefore has to go in at its place in the story, not at the end. The carousel halls come last
// and have no flag.
std::vector<MusicLevel> levels() {
    const MusicTrack radio = source("radio", "diningRadioMusic");
    const MusicTrack darkRadio = source("radioDark", "diningDarkRadioMusic");
    const MusicTrack musicBox = source("musicBox", "musicBox");
    const MusicTrack siren = source("ambulance", "ambulance", doAmbulance);
    // Used by two levels, the sterile rooms before and after lightsTurnedOff, so that the sobbing
    // is set up the same in both.
    const MusicTrack sobbing = source("sobbing", "sobbingWoman", playSterileSobbingWoman);
    return {
        {"morgue",
         morgueComplete,
         {music("morgue")},
         {around("drips")},
         {distant("groan", 30, 75), distant("door", 40, 100), distant("chain", 50, 120)}},
        sanctuary("1", sanctuary1Complete),
        {"dormitories",
         dormComplete,
         {music("dormitories")},
         {around("wind")},
         {distant("knocking", 30, 80), distant("cry", 45, 120), distant("steps", 35, 100)}},
        sanctuary("2", sanctuary2Complete),
        {"operating rooms",
         operatingRoomComplete,
         {music("operating")},
         {around("drips")},
         {distant("groan", 25, 70), distant("chain", 35, 90), distant("whisper", 45, 120)}},
        sanctuary("3", sanctuary3Complete),

        {"hallway 1",
         hallway1complete,
         {music("hallway")},
         {around("wind")},
         {distant("steps", 25, 75), distant("door", 35, 100)}},
        {"dining room",
         darkPantrySeen,
         {music("dining", 0.45)},
         {radio},
         {distant("knocking", 35, 90), distant("steps", 40, 110)}},
        {"dining room and hallway 1, dark",
         manorDiningComplete,
         {music("dining")},
         {darkRadio, around("wind")},
         {distant("groan", 25, 70), distant("laugh", 45, 120), distant("whisper", 30, 90)}},
        sanctuary("4", sanctuary4Complete),

        {"the three rooms",
         safeOpened,
         {music("nursery", 0.45)},
         {around("wind")},
         {distant("laugh", 40, 100), distant("steps", 30, 90)}},
        {"baby room",
         musicboxStopped,
         {music("nursery", 0.4)},
         {musicBox},
         {distant("cry", 25, 75), distant("laugh", 35, 100)}},
        {"baby room, dark",
         babyRoomComplete,
         {music("nursery")},
         {around("drips")},
         {distant("cry", 20, 60), distant("whisper", 30, 80)}},
        sanctuary("5", fireUnlit),
        sanctuary("5, dark", sanctuary5Complete, false),

        {"hallway 2",
         hallway2DoorOpened,
         {music("hallway")},
         {around("wind")},
         {distant("chain", 30, 80), distant("steps", 25, 75)}},
        {"bomb rooms",
         bombRoomComplete,
         {music("bomb", 0.42)},
         {siren},
         {distant("knocking", 30, 80), distant("groan", 40, 100)}},
        {"hallway 3",
         hallway3DoorOpened,
         {music("hallway")},
         {around("wind")},
         {distant("whisper", 25, 70), distant("door", 35, 90)}},
        {"hangman and sterile rooms",
         lightsTurnedOff,
         {music("hangman")},
         {sobbing},
         {distant("chain", 30, 80), distant("groan", 40, 100)}},
        {"hangman and sterile rooms, dark",
         sterileRoomComplete,
         {music("hangman", 0.55)},
         {sobbing, around("drips")},
         {distant("whisper", 20, 60), distant("steps", 25, 70)}},
        sanctuary("6", sanctuary6Complete, false),

        {"piano wing",
         manorPianoComplete,
         {music("piano")},
         {around("wind")},
         {distant("knocking", 35, 90), distant("steps", 30, 90)}},
        sanctuary("7", sanctuary7Complete, false),
        {"atrium, dark",
         darkAtriumComplete,
         {music("darkAtrium")},
         {around("wind")},
         {distant("whisper", 25, 70), distant("laugh", 40, 110)}},
        {"atrium",
         manorAtriumComplete,
         {music("atrium", 0.45)},
         {source("fire", "atriumFire", atriumFireLit)},
         {distant("door", 40, 110, 0.6), distant("steps", 45, 120, 0.6)}},
        sanctuary("8", sanctuary8Complete, false),
        {"carousel halls", {}, {music("carousel")}, {around("wind")}},
    };
}

// For each source, the views in which it is heard, by loudness. In all others it is silent.
const std::map<std::string, std::vector<ProximityBand>>& proximityConfigs() {
    // The keys are the proximity strings given to source(), and each of the seven sources in
    // levels() has its entry here. A band is a loudness followed by its view numbers, so view 4058
    // hears the sanctuary's fire at 3 and view 4035 at 10. Within one source no view stands in two
    // bands; keep it so when adding views, or its loudness becomes ambiguous.
    static const std::map<std::string, std::vector<ProximityBand>> all = {
        {"sancFire",
         {{1, {4055, 4063, 4106, 4056, 4037, 4044, 4025, 4050}},
          {3, {4058}},
          {5, {4048, 4065, 4036, 4067, 4028, 4023, 4038, 4051, 4029, 4027, 4024}},
          {10, {4035}}}},
        {"diningRadioMusic",
         {{1, {4122}},
          {3, {4089, 4083, 4109, 4081, 4094, 4100, 4084, 4074, 4091, 4079, 4088, 4096,
               4103, 4095, 4080, 4087, 4090, 4097, 4098, 4075, 4099, 4076, 4082, 4086}},
          {8, {4101, 4093, 4078, 4085, 4077, 5724}}}},
        {"diningDarkRadioMusic",
         {{1, {4111, 4126, 4135, 4127, 4144, 4119, 4132, 4133, 4138, 4118, 4137, 4110, 4145}},
          {3, {4128, 4130, 4140, 4131, 4115, 4116, 4136, 4129, 4141, 4139, 4117,
               4142, 4121, 4146, 4114, 4143, 4148, 4123, 4124, 4134, 4149}},
          {8, {4125, 4120}}}},
        {"atriumFire",
         {{0.5, {4571, 4610, 4613, 4606, 4603, 4554, 4557, 4592, 4585, 4588}},
          {1,
           {4544, 4593, 4570, 4595, 4597, 4600, 4604, 4542, 4574, 4550, 4561, 4553, 4545, 4576,
            4583}},
          {3, {4556, 4546, 4562, 4543, 4555}},
          {5, {4551, 4560, 4559, 4549, 4563, 4541}},
          {10, {4548, 4558}}}},
        {"musicBox",
         {{0.5, {4247, 4261, 4266, 4272}},
          {1, {4260, 4264, 4263, 4248, 4256, 4204}},
          {3,
           {4253, 4257, 4269, 4250, 4258, 4254, 4244, 4259, 4273, 4255, 4246, 4265, 4251, 4271,
            4268, 4267, 4249, 4262, 4245}},
          {10, {4252, 4270}}}},
        {"ambulance",
         {{0.5, {4304, 4281}},
          {1, {4283, 4278, 4318, 4303, 4287, 4300}},
          {2, {4305, 4275, 4298, 4297, 4295, 4308}},
          {3, {4307, 4315, 4285}},
          {10, {4274, 4293}}}},
        {"sobbingWoman",
         {{2, {4335}}, {5, {4329, 4325, 4355, 4370, 4323, 4358, 4354, 4366, 4343}}, {6, {4369}}}},
    };
    return all;
}

}  // namespace

// The scenes go by name: EndCredits starts "Credits" when it opens and "Menu" when it returns
// there, so these keys can't be renamed here alone.
const MusicConfigs& musicConfigs() {
    // Built once and kept until the program ends, so callers may hold on to the reference.
    static const MusicConfigs configs = {
        proximityConfigs(),
        levels(),
        {{"Menu", {.bg = {music("menu")}, .playOnUnmute = true}},
         {"Credits", {.bg = {music("credits", 0.6)}}}},
    };
    return configs;
}
