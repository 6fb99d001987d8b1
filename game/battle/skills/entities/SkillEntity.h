#pragma once

#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

// A skill entity that stays in place for a fixed time.
class SkillEntity : public SkillEntityBase {
public:
    static void Describe(Fields<SkillEntity>& f);

    FloatNumeric dieTime{1};
    float CurrentTime() const { return currentTime_; }

    void ReleaseEnter() override;
    void ReleaseEnd() override;

protected:
    void ReleaseUpdate() override;
    void SetCurrentTime(float seconds) { currentTime_ = seconds; }
    bool IsTimeUp() const { return currentTime_ >= dieTime.FinalValue(); }

private:
    float currentTime_ = 0;
};

}  // namespace tallivar
