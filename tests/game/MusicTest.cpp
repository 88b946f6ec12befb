// The music follows the story, the view and the flags.
#include <gtest/gtest.h>

#include <ranges>
#include <set>

#include "Ambience.h"
#include "game/GameTest.h"
#include "kvoCustomCode/MusicConfig.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/ChapterMap.h"
#include "main/views/Twins.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

using Heard = std::vector<std::string>;

// Moves the story on by flags and views, then compares the manager's level with what the channels
// play. The tests run on the game's real music configuration, so its names, volumes and channel
// numbers appear in them as they are.
class MusicTest : public GameTest {
  protected:
    // Setting the view alone draws nothing here, so the sound has to be asked to follow it.
    static void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.sound->soundPlayEnvironmental();  // as a redraw does
    }
    // Nothing may be playing, as when the sound is muted; then there is no level to name.
    std::string level() const {
        const MusicLevel* playing = manager().currentLevel();
        return playing ? playing->name : "none";
    }
    static MusicManager& manager() { return *tarnvel.musicManager; }
    static void toggleMute() { tarnvel.sound->soundToggleMuteState(); }

    // How many of the story's levels count as completed.
    static size_t levelsCompleted() {
        return static_cast<size_t>(
            std::ranges::count_if(musicConfigs().levels, [](const MusicLevel& each) {
                // A level without a completedFlag never counts, and the check keeps its empty
                // optional from being read.
                return each.completedFlag && tarnvel.flags->isTrue(*each.completedFlag);
            }));
    }
    // Milliseconds after which a fade is over. Checks of a channel's real state wait this long.
    static constexpr double fade = 950;
};

TEST_F(MusicTest, EachLevelOfTheStoryHasItsMusicInTurn) {
    const std::vector<MusicLevel>& levels = musicConfigs().levels;
    // Goes through the levels in order and leaves them in three ways by turns: level 0 by a scene,
    // level 1 by a ride, level 2 while muted, level 3 by a scene again.
    for (size_t i = 0; i < levels.size(); ++i) {
        ASSERT_EQ(level(), levels[i].name);
        EXPECT_FALSE(soundsHeard().empty()) << level();
        EXPECT_EQ(levelsCompleted(), i) << "no flag is set before its time";
        // A level without a flag can't be left, so nothing is tried on it.
        if (!levels[i].completedFlag) continue;
        switch (i % 3) {
            case 0:  // a scene ends the level
                manager().StartNextLevel();
                EXPECT_EQ(level(), levels[i].name) << "it goes on until the story has left it";
                EXPECT_FALSE(soundsHeard().empty()) << level();
                tarnvel.flags->set(*levels[i].completedFlag, true);
                manager().StartNextLevel();
                // The second call must not skip a level while the change from the first is still
                // under way.
                manager().StartNextLevel();  // while the first one still fades
                break;
            case 1:  // a ride stops the music, and its flag is set on arrival
                // With everything stopped, StartNextLevel has no level to move on from. The redraw
                // then has to find the right one from the flags.
                manager().StopAll();
                wait(fade);
                tarnvel.flags->set(*levels[i].completedFlag, true);
                manager().StartNextLevel();  // does nothing while nothing plays
                tarnvel.sound->soundPlayEnvironmental();
                break;
            default:  // muted, the player goes on
                // While muted, neither a call nor a redraw may start anything. Turning the sound
                // on again has to begin with the level that the flags have reached by then.
                toggleMute();
                EXPECT_EQ(level(), "none");
                manager().StartNextLevel();
                tarnvel.flags->set(*levels[i].completedFlag, true);
                tarnvel.sound->soundPlayEnvironmental();
                EXPECT_EQ(level(), "none");
                toggleMute();
        }
        wait(fade);
    }
    EXPECT_EQ(level(), "carousel halls");
}

TEST_F(MusicTest, EachChapterBeginsWithTheMusicOfItsRooms) {
    const char* expected[] = {"dormitories",
                              "operating rooms",
                              "hallway 1",
                              "dining room and hallway 1, dark",
                              "the three rooms",
                              "baby room",
                              "hallway 2",
                              "hallway 3",
                              "hangman and sterile rooms",
                              "piano wing",
                              "atrium, dark",
                              "atrium",
                              "atrium",
                              "carousel halls"};
    int chapter = 0;
    for (const char* name : expected) {
        cheat::JumpTo(++chapter);
        // Stops what the last chapter left playing, without a fade, so that the redraw chooses the
        // level afresh from the flags.
        manager().StopAll({}, true);
        tarnvel.sound->soundPlayEnvironmental();
        EXPECT_EQ(level(), name) << "chapter " << chapter;
    }
}

// Tries to open each file the configuration names: tracks as streams, one-shots loaded whole. On
// the way it gathers the sources that tracks refer to.
TEST_F(MusicTest, EverySoundIsThereAndEverySourceIsHeardSomewhere) {
    std::set<std::string> sources;
    const MusicConfigs& configs = musicConfigs();
    auto expectTracks = [&](const std::vector<MusicTrack>& tracks) {
        for (const MusicTrack& track : tracks) {
            EXPECT_TRUE(sound::stream(track.file)) << track.file;
            if (!track.proximityFlag.empty()) sources.insert(track.proximityFlag);
        }
    };
    for (const auto& [name, scene] : configs.scenes) expectTracks(scene.bg);
    for (const MusicLevel& each : configs.levels) {
        expectTracks(each.bg);
        expectTracks(each.ambience);
        for (const MusicOneShot& shot : each.random)
            EXPECT_TRUE(sound::load(shot.file)) << shot.file;
    }
    // Holds in both directions: a source without a configuration fails as much as a configuration
    // that no track uses. The set is sorted, so the keys are compared in sorted order.
    EXPECT_TRUE(std::ranges::equal(sources, std::views::keys(configs.proximityConfigs)));
}

TEST_F(MusicTest, TheMarketThatTakesOggHearsWhatThereIs) {
    Build build = Build::developerBuild();
    build.market = "windows";
    restartProgram(build);
    EXPECT_FALSE(soundsHeard().empty());
}

TEST_F(MusicTest, ASourceIsLouderTheNearerItIs) {
    // Completes the levels before the dining room, so that the next redraw begins with that one.
    for (const MusicLevel& each : musicConfigs().levels) {
        if (each.name == "dining room") break;
        tarnvel.flags->set(*each.completedFlag, true);
    }
    manager().StopAll({}, true);
    standAt(4074);
    EXPECT_EQ(soundsHeard(), (Heard{"music/dining 0.45", "ambience/radio 0.3"}));
    // The same radio rises from 0.3 to 0.8 as the player comes nearer. The list is read at once,
    // the channel's real volume only after the fade.
    standAt(4101);
    EXPECT_EQ(soundsHeard(), (Heard{"music/dining 0.45", "ambience/radio 0.8"}));
    wait(fade);
    EXPECT_NEAR(sound::volume(4), 0.8, 0.01);
    standAt(3994);
    EXPECT_EQ(soundsHeard(), Heard{"music/dining 0.45"});
    wait(fade);
    // Out of reach, the radio drops from the list but its channel keeps running, so it doesn't
    // start over when the player comes back.
    EXPECT_TRUE(sound::isPlaying(4)) << "it goes on unheard";

    // This flag changes the dining room's music to the dark one, with other tracks and volumes.
    tarnvel.flags->set(flag::darkPantrySeen, true);
    manager().StopAll({}, true);
    standAt(censoredTwin(4125));
    const Heard dark{"music/dining 0.5", "ambience/radioDark 0.8", "ambience/wind 0.15"};
    EXPECT_EQ(soundsHeard(), dark) << "a twin hears what its original does";
}

TEST_F(MusicTest, AFlagSwitchesATrack) {
    // Completes the levels before the bomb rooms, so that the next redraw begins with those.
    for (const MusicLevel& each : musicConfigs().levels) {
        if (each.name == "bomb rooms") break;
        tarnvel.flags->set(*each.completedFlag, true);
    }
    manager().StopAll({}, true);
    standAt(4274);
    // The ambulance has its channel from the start but is paused until its flag is set.
    EXPECT_TRUE(sound::isPaused(4));
    tarnvel.flags->set(flag::doAmbulance, true);
    standAt(4274);
    wait(fade);
    EXPECT_EQ(soundsHeard().back(), "ambience/ambulance 1");
    EXPECT_DOUBLE_EQ(sound::volume(4), 1);
    tarnvel.flags->set(flag::doAmbulance, false);
    standAt(4274);
    // 300 ms is less than the fade takes. The track is wanted again while it is still fading out,
    // and the end of that fade must neither pause it nor leave it quiet.
    wait(300);
    tarnvel.flags->set(flag::doAmbulance, true);  // again, before it has faded
    standAt(4274);
    wait(fade);
    EXPECT_FALSE(sound::isPaused(4));
    EXPECT_DOUBLE_EQ(sound::volume(4), 1);
}

TEST_F(MusicTest, TheMenuHasItsOwnMusic) {
    tarnvel.pauseMenu->handleMenuIconTouchEvent();
    wait(fade);
    EXPECT_EQ(soundsHeard(), Heard{"music/menu 0.5"});
    // Turning the sound off and on again has to bring back the menu's music, not that of the level
    // behind it.
    toggleMute();
    EXPECT_EQ(soundsHeard(), Heard{});
    toggleMute();
    EXPECT_EQ(soundsHeard(), Heard{"music/menu 0.5"});
    tarnvel.flags->set(flag::isNewGame, false);  // else the opening scene begins
    tarnvel.pauseMenu->GoResume();
    wait(fade);
    EXPECT_EQ(level(), "morgue");
}

// Their lengths tell the two sounds apart.
TEST_F(MusicTest, WhoTurnsHearsATurnAndWhoGoesOnHearsSteps) {
    constexpr sound::Channel steps = 3;
    // Taps, then counts in steps of 10 ms until the channel falls silent. A sound of 400 ms gives
    // about 40 steps, and 20 ms of difference are allowed.
    const auto expectSound = [](const std::string& file, double x, double y) {
        tap(x, y);
        double length = 0;
        for (; sound::isPlaying(steps); length += 10) wait(10);
        EXPECT_NEAR(length, sound::load("gameaudio/" + file).duration(), 20) << file;
    };
    tarnvel.views->viewSet(4655);
    tarnvel.frame->displayImages();
    expectSound("Footstep_Forward_Default.mp3", 300, 500);
    // A reference, so the later taps use the button's place as it is then, also after the change
    // of view.
    const stage::Object& back = tarnvel.display->buttons.backView;
    expectSound("Footstep_Turn_Default.mp3", back.x(), back.y());
    tarnvel.flags->set(flag::tutorial12done, true);
    tarnvel.views->viewSet(3994);
    tarnvel.frame->displayImages();
    expectSound("Footstep_Forward_Default.mp3", 300, 500);
    expectSound("Footstep_Turn_Default.mp3", back.x(), back.y());
    expectSound("Footstep_Forward_Default.mp3", 300, 500);
}

TEST_F(MusicTest, OutOfTheBombRoomsItIsTheHallwaysAgain) {
    cheat::JumpTo(7);
    // Opens the way out, so that the tap below leads from the bomb rooms back to the hallway.
    tarnvel.flags->set(flag::hallway2DoorOpened, true);
    tarnvel.views->viewSet(4277);
    tarnvel.frame->displayImages();
    manager().StopAll({}, true);
    standAt(4277);
    // Makes sure that the tap is what changes the level and that it wasn't the hallway's music
    // already.
    EXPECT_EQ(level(), "bomb rooms");
    tap(640, 360);
    wait(fade);
    EXPECT_EQ(level(), "hallway 2");
}

// The level's music is loaded only once the menu's has faded. By then the tap has set its flag.
TEST_F(MusicTest, ATapRightAfterTheMenuIsFollowedByItsOwnMusic) {
    struct Step {
        int chapter, view;
        BoolFlag needed;
        const char* level;
    };
    const Step steps[] = {{8, 4408, flag::bombRoomComplete, "hangman and sterile rooms"},
                          {6, 4252, flag::musicboxFixed, "baby room, dark"}};
    for (const Step& step : steps) {
        // Each step is tried in the view and in its censored twin, from a new game each time, so
        // that no flag is left over from the round before.
        for (const int view : {step.view, censoredTwin(step.view)}) {
            tarnvel.restart->resetGame();
            cheat::JumpTo(step.chapter);
            tarnvel.flags->set(step.needed, true);
            tarnvel.views->viewSet(view);
            tarnvel.frame->displayImages();
            tarnvel.pauseMenu->handleMenuIconTouchEvent();
            wait(3000);
            tarnvel.pauseMenu->GoResume();
            wait(700);
            tap(640, 360);
            // Long enough for the fades and whatever the tap sets off to end before the level is
            // read.
            wait(12000);
            EXPECT_EQ(level(), step.level) << view;
            EXPECT_FALSE(soundsHeard().empty()) << view;
        }
    }
}

// The last request counts, even while earlier fades still run.
TEST_F(MusicTest, QuickChangesEndWithTheLastWish) {
    // The menu is asked for after 300 ms, before the first change is over. Only the menu may be
    // heard in the end.
    manager().StartScene("Credits");
    wait(300);
    manager().StartScene("Menu");  // the credits were skipped
    wait(fade);
    EXPECT_EQ(soundsHeard(), Heard{"music/menu 0.5"});

    int stopped = 0;
    manager().StopAll([&] { ++stopped; });
    wait(300);
    // The second request comes during the fade of the first. Both callbacks have to run, and each
    // just once, so the count is 2.
    manager().StopAll([&] { ++stopped; });
    wait(fade);
    EXPECT_EQ(stopped, 2);
    EXPECT_EQ(soundsHeard(), Heard{});
    manager().StopAll([&] { ++stopped; });
    EXPECT_EQ(stopped, 3) << "with nothing to stop it calls back at once";
}

TEST_F(MusicTest, APauseLastsUntilTheNextRedrawOrTheEndOfTheLevel) {
    wait(fade);
    // Without fading the pause takes effect at once, so the silence can be checked without a wait.
    manager().doFading = false;
    manager().PauseAll();
    manager().doFading = true;
    EXPECT_EQ(soundsHeard(), Heard{});
    tarnvel.sound->soundPlayEnvironmental();
    EXPECT_EQ(soundsHeard().front(), "music/morgue 0.5");

    manager().PauseAll();
    wait(fade);
    // With its flag set the level is over, so the redraw that brought the music back before must
    // now leave it silent.
    tarnvel.flags->set(flag::morgueComplete, true);
    tarnvel.sound->soundPlayEnvironmental();
    EXPECT_EQ(soundsHeard(), Heard{}) << "a rule has ended it for good";
    // Paused music still has a level to move on from, unlike music stopped by StopAll.
    manager().StartNextLevel();
    wait(fade);
    EXPECT_EQ(level(), "sanctuary 1");
}

TEST_F(MusicTest, WithoutTheManagerViewsNameWhatIsHeard) {
    constexpr sound::Channel channel = 1;
    manager().StopAll({}, true);
    tarnvel.switches->useAdvancedMusicManager = false;
    // The first entry that names a view wins: 3948 is in both and gets 0.5, while 3977 is only in
    // the second and gets 0.25.
    tarnvel.sound->envSoundsConfigs = {{{3948}, "gameaudio/ambience/fire.mp3", 0.5},
                                       {{3948, 3977}, "gameaudio/ambience/fire.mp3", 0.25}};
    const auto heardAt = [](int view) {
        standAt(view);
        wait(fade);
        // With the switch off this call must change nothing, or the volume read below would be
        // wrong.
        manager().StartScene("Menu");  // as a scene does, which knows nothing of the switch
        return sound::isPlaying(channel) ? sound::volume(channel) : 0;
    };
    EXPECT_EQ(heardAt(3948), 0.5);
    EXPECT_EQ(heardAt(3977), 0.25);
    EXPECT_EQ(heardAt(5733), 0.5) << "the first one's twin";
    EXPECT_EQ(heardAt(3998), 0);
}

// A small configuration, for what takes minutes in the game.
class ShortTracks : public MusicTest {
  protected:
    // One level with a single looping track, a transition for it and a one-shot. The one-shot's
    // equal pairs, 5000 and 5000, 0.3 and 0.3, leave nothing to chance, so the test can name the
    // exact seconds.
    static MusicConfigs configs() {
        const std::string loop = "gameaudio/ambience/fire.mp3", step = "tarnvel/sound.click.mp3";
        MusicTrack track{loop, 1};
        track.transitionTrack = {{step, 0.5}};
        return {{}, {{"short", {}, {track}, {}, {{step, 5000, 5000, 0.3, 0.3, 2}}}}, {}};
    }
    ShortTracks() : own(configs()) {
        // Silences the game's own manager first, so that its sounds don't take the channels on
        // which this one is measured.
        manager().StopAll({}, true);
        own.StartMusicDefaultToLevel();
    }

    // Returns the seconds at which a one-shot or a transition begins.
    std::vector<int> beginnings(int seconds) {
        // Looks at channel 7 ten times a second and notes each change from silence to sound. If it
        // is silent at 4.9 seconds and plays at 5.0, the list gets a 5.
        std::vector<int> all;
        bool wasPlaying = false;
        for (int second = 0; second < seconds; ++second) {
            for (int tenth = 0; tenth < 10; ++tenth) {
                const bool isPlaying = sound::isPlaying(7);
                if (isPlaying && !wasPlaying) all.push_back(second);
                wasPlaying = isPlaying;
                wait(100);
            }
        }
        return all;
    }
    MusicManager own;
};

TEST_F(ShortTracks, OneShotsAndTransitionsComeInTheirTime) {
    const int length = static_cast<int>(own.reservedChannels()[0].snd.duration() / 1000);
    // The transition is due one second before the track ends. A longer track keeps it clear of the
    // one-shots at 5 and 10.
    ASSERT_GT(length, 14);
    // Two rounds of the track: the one-shot comes twice and then no more, and the transition comes
    // at the end of each round.
    EXPECT_EQ(beginnings(2 * length), (std::vector{5, 10, length - 1, 2 * length - 1}));
}

TEST_F(ShortTracks, AOneShotThatFindsNoFreeChannelComesLater) {
    const sound::Sound other = sound::load("gameaudio/ambience/fire.mp3");
    // Takes channels until play finds none left, so that the one-shot has nowhere to go.
    while (sound::play(other, {.loops = sound::forEver})) {
    }
    // Passes the first turn at 5 seconds, which has to come to nothing.
    wait(5500);
    for (int channel = 7; channel <= sound::channelCount; ++channel) sound::stop(channel);
    wait(100);
    // Counting starts at 5.6 seconds, so the next turn at 10 falls 4.4 seconds later and is noted
    // as 4. The missed one isn't made up for as soon as a channel is free.
    EXPECT_EQ(beginnings(7), std::vector{4});
}

}  // namespace
