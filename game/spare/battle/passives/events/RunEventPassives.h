#pragma once

#include "game/battle/passives/Reaction.h"

namespace tallivar {

// Acts at the end of each wave without a boss. Does nothing outside a run.
class BattleOverHandleSkillAbility : public Reaction<> {
protected:
    void Prepare() override;
};

// Acts at the end of each wave once enough waves have ended.
class BattleOverAccumulateAbility : public BattleOverHandleSkillAbility {
public:
    static void Describe(Fields<BattleOverAccumulateAbility>& f);
    bool Check() override { return ++wavesEnded_ >= needAccumulateTime.FinalValue(); }

    IntNumeric needAccumulateTime{5};

private:
    void Unprepare() override { wavesEnded_ = 0; }

    int wavesEnded_ = 0;
};

}  // namespace tallivar
