// Plays effect files: those in the placement list, each under a key, and one-off effects.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "main/ambience/ParticleRow.h"
#include "platform/time/Scope.h"
#include "tarnvel/gfx_particles/Radiance.h"

class ParticleRadiance {
  public:
    explicit ParticleRadiance(const std::vector<ParticleRow>& rows);

    void loadAndDisplay();  // makes the emitters match the view and the flags
    void SingleShot(const ParticleRow& row, double milliseconds, const stage::Object& parent = {});

    void Create(const ParticleRow& row, const std::string& key);  // unless the key is taken
    void Start(const std::string& key);
    void Stop(const std::string& key);
    void Pause(const std::string& key);
    void Remove(const std::string& key);  // at once
    void Finish(const std::string& key);  // lets its last particles die out first
    void RemoveAll();

    EffectGroup* GetEmitter(const std::string& key);  // nullptr if there is none
    size_t GetEmitterCount() const { return emitters_.size(); }
    static bool IsEmitterInThisView(const ParticleRow& row);
    static bool isShown(const ParticleRow& row);  // also checks playIfThisFlagTrue

  private:
    struct Placed {
        ParticleRow row;
        std::string myKey = {};   // empty while it has no emitter
        Timer myPauseTimer = {};  // lets a persistent effect develop before it pauses out of sight
    };
    struct OneOff {
        stage::Object group;
        int view;  // where it began
    };

    void update(Placed& placed);
    void make(Placed& placed);
    void destroy(Placed& placed);
    void show(Placed& placed);
    void park(Placed& placed);
    void makeGroups();

    std::vector<Placed> rows_;
    std::map<std::string, EffectGroup> emitters_;
    std::vector<OneOff> oneOffs_;  // those without a parent group, which lie over the view
    stage::Object groupMain_, groupPaused_;
    Radiance rad_;
    Scope scope_;
};
