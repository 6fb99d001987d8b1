#pragma once

#include <string>

#include "engine/core/Event.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

// A blow on an area: its hit volume is on from the release until its time is up.
class DamagableSkillEntity : public SkillEntity {
public:
    void ReleaseEnter() override;
    void RecoverAsset() override;

protected:
    virtual bool HitsAtOnce() const { return true; }
};

// A marked spot that bursts: its volume comes on only after a delay.
class DelayTransAnimSkillEntity final : public DamagableSkillEntity {
public:
    static void Describe(Fields<DelayTransAnimSkillEntity>& f);

    float delay = 1;
    std::string state;  // what the machine of its art plays then, if anything
    Event<> onBurst;

    void ReleaseEnter() override;

private:
    bool HitsAtOnce() const override { return false; }
    void ReleaseUpdate() override;

    bool hasBurst_ = false;
};

}  // namespace tallivar
