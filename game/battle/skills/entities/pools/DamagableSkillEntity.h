#pragma once

#include <string>

#include "engine/core/Event.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {

// An area that deals damage from its release until the end of its lifetime.
class DamagableSkillEntity : public SkillEntity {
public:
    void ReleaseEnter() override;
    void RecoverAsset() override;

protected:
    virtual bool HitsAtOnce() const { return true; }
};

// A marked area that bursts: its hit volume is only enabled after a delay.
class DelayTransAnimSkillEntity final : public DamagableSkillEntity {
public:
    static void Describe(Fields<DelayTransAnimSkillEntity>& f);

    float delay = 1;
    std::string state;  // state that the state machine below `art` plays when the area bursts; may be empty
    Event<> onBurst;

    void ReleaseEnter() override;

private:
    bool HitsAtOnce() const override { return false; }
    void ReleaseUpdate() override;

    bool hasBurst_ = false;
};

}  // namespace tallivar
