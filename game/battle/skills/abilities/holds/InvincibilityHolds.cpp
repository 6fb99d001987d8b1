// Abilities that keep their owner invincible until a condition is met, and then exit their state.
#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "game/assets/Loan.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/battle/skills/SummonSkillData.h"
#include "game/battle/skills/abilities/SkillPlaces.h"

namespace tallivar {
namespace {

class KeepInvincibleUntilSkillAbility : public ReleaseSkillAbility {
public:
    void ReleaseEnter(const SkillArgs& args) override {
        RestartCDIn(CDStartType::InReleaseEnter);
        SetHolding(true);
        isExited_ = false;
    }

    void ReleaseUpdate(const SkillArgs& args) override {
        if (IsNeedExitInvincibleState(args) && !std::exchange(isExited_, true)) SkillStateBehaviour::TransToExitState(args);
    }

    void ReleaseExit(const SkillArgs& args) override {
        RestartCDIn(CDStartType::InReleaseExit);
        SetHolding(false);
    }

    // Ends the invincibility here too, because a revive leaves the state without ReleaseExit.
    void Remove() override {
        if (isHolding_ && total) SetHolding(false);
        ReleaseSkillAbility::Remove();
    }

    void AnimExit(const SkillArgs&) override {}

protected:
    // Called in each update of the release.
    virtual bool IsNeedExitInvincibleState(const SkillArgs& args) = 0;

private:
    void SetHolding(bool isHolding) {
        isHolding_ = isHolding;
        total->battleObjectManager->SwitchAllBodyInvincible(isHolding);
    }

    bool isHolding_ = false, isExited_ = false;
};

// Lasts until the state has been played for a total time. That total isn't reset, but the first update of the next release subtracts the
// time of the previous one.
class KeepInvincibleUntilGrandTotalTimeSkillAbility : public KeepInvincibleUntilSkillAbility {
public:
    static void Describe(Fields<KeepInvincibleUntilGrandTotalTimeSkillAbility>& f) {
        f.Base<KeepInvincibleUntilSkillAbility>();
        f("maxGrandTotalTime", &KeepInvincibleUntilGrandTotalTimeSkillAbility::maxGrandTotalTime_);
    }

private:
    bool IsNeedExitInvincibleState(const SkillArgs& args) override {
        const StateInfo& state = args.state;
        const float played = state.normalisedTime - std::exchange(preNormalizeTime_, state.normalisedTime);
        const float step = std::isinf(state.length) ? 0 : played * state.length;
        if (std::isnan(step)) {
            Log::Error("float变nan了");  // "the float became NaN"
        } else {
            currentTime_ += step;
        }
        return currentTime_ >= maxGrandTotalTime_;
    }

    float maxGrandTotalTime_ = 0;
    float currentTime_ = 0, preNormalizeTime_ = 0;
};
REGISTER(KeepInvincibleUntilGrandTotalTimeSkillAbility);

class GamblingSkillAbility final : public KeepInvincibleUntilGrandTotalTimeSkillAbility {};
REGISTER(GamblingSkillAbility);

// Summons creatures, and lasts until all of them are dead, including those of earlier releases.
class SummonAndKeepInvincibleUntilAllDeadSkillAbility final : public KeepInvincibleUntilSkillAbility {
public:
    static void Describe(Fields<SummonAndKeepInvincibleUntilAllDeadSkillAbility>& f) {
        f.Base<KeepInvincibleUntilSkillAbility>();
        f("summonSkillData", &SummonAndKeepInvincibleUntilAllDeadSkillAbility::summonSkillData_);
    }

    void Init(CharacterTotalController& owner) override {
        KeepInvincibleUntilSkillAbility::Init(owner);
        summonSkillData_.Init(owner);
        summons_.clear();
    }

    // No callback for deaths is needed, because the run's spawner handles them as for any creature.
    void ReleaseEnter(const SkillArgs& args) override {
        constexpr float forEver = 9999;
        KeepInvincibleUntilSkillAbility::ReleaseEnter(args);
        const int count = Clamp(summonSkillData_.maxExitCount - CountLiving(), 0, summonSkillData_.singleTimesSummonCount);
        for (const Ref<CharacterTotalController>& summon : summonSkillData_.Summon(count, {})) {
            CharacterTotalControllerUtility::SetTarget(*summon, AITargetOf(*this), forEver);
            summons_.emplace_back(summon);
        }
    }

private:
    bool IsNeedExitInvincibleState(const SkillArgs&) override { return CountLiving() == 0; }

    int CountLiving() {
        std::erase_if(summons_, [](const Loan<CharacterTotalController>& summon) { return !summon || summon->IsDead(); });
        return static_cast<int>(summons_.size());
    }

    SummonSkillData summonSkillData_;
    std::vector<Loan<CharacterTotalController>> summons_;
};
REGISTER(SummonAndKeepInvincibleUntilAllDeadSkillAbility);

}  // namespace
}  // namespace tallivar
