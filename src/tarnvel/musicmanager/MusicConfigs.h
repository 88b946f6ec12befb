// What the music manager plays from.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "main/core/Flag.h"

struct MusicTrack {
    std::string file;
    double volume = 1;               // the loudest that it gets
    std::string proximityFlag = {};  // a key of proximityConfigs: as loud as its source is near
    std::optional<FlagId> playFlag = {};  // it is silent while this isn't set
    // Is played over each end of the looping track.
    struct Transition {
        std::string file;
        double volume = 1;
    };
    std::optional<Transition> transitionTrack = {};
};

// Something distant, now and then.
struct MusicOneShot {
    std::string file;
    int waitMin, waitMax;         // milliseconds
    double volumeMin, volumeMax;  // in tenths
    int maxPlays = -1;            // -1: no limit
};

// Up to two tracks in the background and three of ambience.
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
    double distance;            // 10 at the source, where it is loudest
    std::vector<int> viewList;  // a censored twin hears what its original does
};

struct MusicConfigs {
    std::map<std::string, std::vector<ProximityBand>> proximityConfigs;
    std::vector<MusicLevel> levels;  // in the order of the story
    std::map<std::string, MusicScene> scenes;
};
