#include "main/ambience/ParticleRadiance.h"

#include <algorithm>
#include <utility>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Views.h"
#include "platform/stage/Stage.h"

namespace {

void ApplyTranslations(const stage::Object& group, const ParticleRow& row) {
    stage::Object placed = group;
    placed.setPosition(row.xPos.value_or(0), row.yPos.value_or(0));
    if (row.scale) placed.setScale(*row.scale);
    if (row.alpha) placed.setOpacity(*row.alpha);
    if (row.rotation) placed.setRotation(*row.rotation);
}

bool isSet(const std::optional<FlagId>& flag) { return flag && tarnvel.flags->isSet(*flag); }

}  // namespace

ParticleRadiance::ParticleRadiance(const std::vector<ParticleRow>& rows) {
    for (const ParticleRow& row : rows) {
        if (row.isEffectFile()) rows_.push_back({row});
    }
}

void ParticleRadiance::makeGroups() {
    if (groupMain_) return;
    groupMain_ = stage::group();
    groupPaused_ = stage::group();
}

void ParticleRadiance::loadAndDisplay() {
    if (!tarnvel.switches->useRadianceParticles) return;
    makeGroups();
    for (Placed& placed : rows_) update(placed);
    // One-off effects are seen only in the view where they began.
    std::erase_if(oneOffs_, [](const OneOff& each) { return !each.group; });
    for (const OneOff& each : oneOffs_) {
        const bool isHere = each.view == tarnvel.views->viewGet();
        (isHere ? groupMain_ : groupPaused_).insert(each.group);
    }
    groupMain_.toFront();
    groupPaused_.toBack();
}

void ParticleRadiance::update(Placed& placed) {
    const ParticleRow& row = placed.row;
    if (!row.isPersistent()) {
        if (!isShown(row)) return destroy(placed);
        make(placed);
        return show(placed);
    }
    if (isSet(row.forceStopFlag)) return destroy(placed);
    if (placed.myKey.empty()) {
        if (!isSet(row.forceStartFlag)) return;
        constexpr double warmUp = 3000;
        make(placed);
        placed.myPauseTimer = scope_.after(warmUp, [this, key = placed.myKey] { Pause(key); });
    }
    isShown(row) ? show(placed) : park(placed);
}

void ParticleRadiance::make(Placed& placed) {
    if (!placed.myKey.empty()) return;
    std::string key = placed.row.type;
    if (placed.row.allowMultiple) {
        size_t number = GetEmitterCount();
        while (emitters_.contains(key + "_" + std::to_string(number))) ++number;
        key += "_" + std::to_string(number);
    }
    Create(placed.row, placed.myKey = key);
}

// Rows of the same type may share an emitter. It is removed with the last of them.
void ParticleRadiance::destroy(Placed& placed) {
    const std::string key = std::exchange(placed.myKey, "");
    placed.myPauseTimer.cancel();
    if (std::ranges::find(rows_, key, &Placed::myKey) == rows_.end()) Remove(key);
}

void ParticleRadiance::show(Placed& placed) {
    placed.myPauseTimer.cancel();
    Start(placed.myKey);
    groupMain_.insert(emitters_[placed.myKey].group);
}

void ParticleRadiance::park(Placed& placed) {
    groupPaused_.insert(emitters_[placed.myKey].group);
    if (!placed.myPauseTimer.isActive()) Pause(placed.myKey);
}

bool ParticleRadiance::IsEmitterInThisView(const ParticleRow& row) {
    const auto isSetFlag = [](FlagId flag) { return tarnvel.flags->isSet(flag); };
    if (row.viewListType == ParticleRow::flag) return std::ranges::all_of(row.flagList, isSetFlag);
    const bool isListed = row.listsView(tarnvel.views->viewGet());
    return isListed == (row.viewListType == ParticleRow::include);
}

bool ParticleRadiance::isShown(const ParticleRow& row) {
    return IsEmitterInThisView(row) && (!row.playIfThisFlagTrue || isSet(row.playIfThisFlagTrue));
}

void ParticleRadiance::SingleShot(const ParticleRow& row, double milliseconds,
                                  const stage::Object& parent) {
    constexpr double longer = 1000;
    const bool isOverView = parent == stage::Object();
    const bool hasPlace = isOverView || parent.exists();  // a skipped scene has removed its group
    if (!hasPlace || !tarnvel.switches->useRadianceParticles) return;
    makeGroups();
    EffectGroup effect = rad_.create(row.type + ".rad", row.fileLocation);
    ApplyTranslations(effect.group, row);
    if (isOverView) {
        groupMain_.insert(effect.group);
        oneOffs_.push_back({effect.group, tarnvel.views->viewGet()});
    } else {
        stage::Object(parent).insert(effect.group);
    }
    scope_.after(milliseconds + longer, [effect]() mutable { effect.remove(); });
}

void ParticleRadiance::Create(const ParticleRow& row, const std::string& key) {
    if (emitters_.contains(key)) return;
    EffectGroup& effect = emitters_[key] = rad_.create(row.type + ".rad", row.fileLocation);
    ApplyTranslations(effect.group, row);
}

void ParticleRadiance::Start(const std::string& key) {
    if (EffectGroup* effect = GetEmitter(key)) effect->start();
}

void ParticleRadiance::Stop(const std::string& key) {
    if (EffectGroup* effect = GetEmitter(key)) effect->stop();
}

void ParticleRadiance::Pause(const std::string& key) {
    if (EffectGroup* effect = GetEmitter(key)) effect->pause();
}

void ParticleRadiance::Remove(const std::string& key) {
    if (EffectGroup* effect = GetEmitter(key)) effect->remove();
    emitters_.erase(key);
}

void ParticleRadiance::Finish(const std::string& key) {
    if (EffectGroup* effect = GetEmitter(key)) effect->finish();
    emitters_.erase(key);
}

void ParticleRadiance::RemoveAll() {
    for (Placed& placed : rows_) destroy(placed);
    while (!emitters_.empty()) Remove(emitters_.begin()->first);
    for (OneOff& each : std::exchange(oneOffs_, {})) each.group.remove();
}

EffectGroup* ParticleRadiance::GetEmitter(const std::string& key) {
    const auto found = emitters_.find(key);
    return found == emitters_.end() ? nullptr : &found->second;
}
