// What the music manager plays: tracks, levels, scenes, and where sounds come from.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "main/core/Flag.h"

struct MusicTrack {
    std::string file;
    double volume = 1;                    // its maximum
    std::string proximityFlag = {};       // a key of proximityConfigs: it is louder near its source
    std::optional<FlagId> playFlag = {};  // silent unless this flag is set
    // Played over the moment when the track starts over.
    struct Transition {
        std::string file;
        double volume = 1;
    };
    std::optional<Transition> transitionTrack = {};
};

// A distant sound, played now and then.
struct MusicOneShot {
    std::string file;
    int waitMin, waitMax;         // milliseconds
    double volumeMin, volumeMax;  // the volume is picked between these, in steps of 0.1
    int maxPlays = -1;            // -1: no limit
};

// The music of one part of the story: up to two tracks in the background and three of ambience.
struct MusicLevel {
    std::string name;
    std::optional<BoolFlag> completedFlag;
    std::vector<MusicTrack> bg;
    std::vector<MusicTrack> ambience = {};
    std::vector<MusicOneShot> random = {};
};

struct MusicScene {
    std::vector<MusicTrack> bg;
    std::vector<MusicTrack> ambience = {};
    bool playOnUnmute = false;
};

struct ProximityBand {
    double closeness;           // 10 at the source, 0 out of earshot
    std::vector<int> viewList;  // a censored twin sounds like its original
};

struct MusicConfigs {
    std::map<std::string, std::vector<ProximityBand>> proximityConfigs;
    std::vector<MusicLevel> levels;  // in the order of the story
    std::map<std::string, MusicScene> scenes;
};
