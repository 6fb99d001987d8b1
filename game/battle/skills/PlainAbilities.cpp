// Abilities that do little more than play their state.
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/feedback/DamageExtra.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillAbility.h"

namespace tallivar {
namespace {

// Adds a cooldown to a state that does everything else. It doesn't raise `onReleaseEnter`, so it can't be used as a special attack.
class ReleaseActionSkillAbility final : public ReleaseSkillAbility {
public:
    static void Describe(Fields<ReleaseActionSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("impulseExtra", &ReleaseActionSkillAbility::impulseExtra);
    }

    Ref<DamageExtra> impulseExtra;

    bool PrepareSkill(const SkillArgs& args) override {
        PrepareOwnerAndEnemies(args, impulseExtra.Get());
        RestartCDIn(CDStartType::InPrepare);
        return true;
    }
    void ReleaseEnter(const SkillArgs&) override { RestartCDIn(CDStartType::InReleaseEnter); }
    void ReleaseExit(const SkillArgs&) override {
        if (isInvincible) OutInvincible();
        RestartCDIn(CDStartType::InReleaseExit);
    }
    void AnimExit(const SkillArgs& args) override {
        RestartCDIn(CDStartType::InAnimExit);
        SkillAbility::AnimExit(args);
    }

private:
    bool RaisesReleaseEnter() const override { return false; }
};
REGISTER(ReleaseActionSkillAbility);

// Makes the owner invincible during the release. Despite its name it doesn't change any speed.
class ReleaseToChangeMoveSpeedSkillAbility : public ReleaseSkillAbility {
public:
    void ReleaseEnter(const SkillArgs&) override { SetInvincible(true); }
    void ReleaseExit(const SkillArgs&) override { SetInvincible(false); }
    void Remove() override {
        if (isOn_) SetInvincible(false);
        SkillAbility::Remove();
    }

private:
    void SetInvincible(bool on) {
        isOn_ = on;
        if (total) total->battleObjectManager->SwitchAllBodyInvincible(on);
    }

    bool isOn_ = false;
};
REGISTER(ReleaseToChangeMoveSpeedSkillAbility);

// Makes the owner invincible during the release, and keeps the manager's record of the release.
class ReleaseToInvincibleSkillAbility final : public ReleaseToChangeMoveSpeedSkillAbility {
public:
    void AnimExit(const SkillArgs&) override {}
};
REGISTER(ReleaseToInvincibleSkillAbility);

class StandReverseDodgeSkillAbility final : public DodgeSkillAbility {};
REGISTER(StandReverseDodgeSkillAbility);

}  // namespace
}  // namespace tallivar
