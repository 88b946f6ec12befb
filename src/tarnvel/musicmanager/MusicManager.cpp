#include "tarnvel/musicmanager/MusicManager.h"

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/SoundOperations.h"

namespace {

constexpr int reservedChannels = 6;
constexpr sound::Channel stepsChannel = 3;

void playStep(const sound::Sound& step) {
    if (tarnvel.sound->soundIsMuted()) return;
    sound::stop(stepsChannel);
    sound::play(step, {.channel = stepsChannel});
}

}  // namespace

void MusicManager::Init() { sound::reserve(reservedChannels); }

void MusicManager::StartNextLevel() {}
void MusicManager::StartMusicDefaultToLevel() {}
void MusicManager::StartScene(const std::string&) {}
void MusicManager::ReturnToGame() {}
void MusicManager::PauseAll() {}
void MusicManager::ToggleMute() {}

void MusicManager::StopAll(std::function<void()> whenStopped, bool) {
    if (whenStopped) whenStopped();
}

void MusicManager::Steps::Load(const std::string& terrain) {
    tarnvel.flags->set(flag::_footstepTerrain, terrain);
    loadSaved();
}

void MusicManager::Steps::loadSaved() {
    const std::string& terrain = tarnvel.flags->text(flag::_footstepTerrain);
    if (loaded_ == terrain) return;
    loaded_ = terrain;
    forward_ = tarnvel.sound->soundLoad("gameaudio/Footstep_Forward_" + terrain + ".mp3");
    turn_ = tarnvel.sound->soundLoad("gameaudio/Footstep_Turn_" + terrain + ".mp3");
}

void MusicManager::Steps::PlayStep() {
    loadSaved();
    playStep(forward_);
}

void MusicManager::Steps::PlayTurn() {
    loadSaved();
    playStep(turn_);
}
