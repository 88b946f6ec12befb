// The effects that come from effect files: those of the placement list, each under a key, and the
// one-offs.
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

    void loadAndDisplay();  // brings the emitters in line with the view and the flags
    void SingleShot(const ParticleRow& row, double milliseconds, const stage::Object& parent = {});

    void Create(const ParticleRow& row, const std::string& key);  // unless the key is taken
    void Start(const std::string& key);
    void Stop(const std::string& key);
    void Pause(const std::string& key);
    void Remove(const std::string& key);  // at once
    void Finish(const std::string& key);  // when its last particle has gone out
    void RemoveAll();

    EffectGroup* GetEmitter(const std::string& key);  // nothing when there is none
    size_t GetEmitterCount() const { return emitters_.size(); }
    static bool IsEmitterInThisView(const ParticleRow& row);
    static bool isShown(const ParticleRow& row);  // its play flag counts, too

  private:
    struct Placed {
        ParticleRow row;
        std::string myKey = {};   // empty while it has no emitter
        Timer myPauseTimer = {};  // a persistent effect is under way before it is first seen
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
    std::vector<OneOff> oneOffs_;  // over the view
    stage::Object groupMain_, groupPaused_;
    Radiance rad_;
    Scope scope_;
};
