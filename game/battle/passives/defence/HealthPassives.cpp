// Passive skills that react to healing and to other changes of the owner's health.

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Logger.h"
#include "game/common/RandomValues.h"
#include "game/config/rows/battle/EnhanceTables.h"

namespace tallivar {

// Increases the rate of each heal.
class AddHPHandleSkillAbility : public Reaction<HPRecoverInfo&> {
public:
    static void Describe(Fields<AddHPHandleSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("amendRate", &AddHPHandleSkillAbility::amendRate);
    }
    void Prepare() override { Listen(Status().onAddHPAmend, Priority, Reacting()); }
    void Act(HPRecoverInfo& heal) override {
        if (Logger* logger = Logger::Instance()) logger->Log(Format(LogText(), amendRate * 100));
        // Rates add up instead of multiplying, so two passives with 0.05 each raise the rate by
        // 0.1.
        heal.recoverRate += amendRate;
    }
    virtual std::string_view LogText() const = 0;

    float amendRate = 0;
    int Priority = 0;
};

class AddHPAmendSkillAbility : public AddHPHandleSkillAbility {
public:
    // The field belongs to the base class, so a different default can't be given as a member
    // initialiser and is assigned here.
    AddHPAmendSkillAbility() { amendRate = 0.05f; }
    std::string_view LogText() const override { return "恢复血量时额外恢复了：{0}%"; }  // "restored {0}% more health"
};
REGISTER(AddHPAmendSkillAbility);

class HPRecoverAmendRateSkillAbility : public AddHPHandleSkillAbility {
public:
    static void Describe(Fields<HPRecoverAmendRateSkillAbility>& f) {
        f.Base<AddHPHandleSkillAbility>();
        // This subclass also reads its place among the heal listeners from data, which its sibling
        // doesn't.
        f("Priority", &HPRecoverAmendRateSkillAbility::Priority);
    }
    std::string_view LogText() const override { return "恢复生命值时额外提升:{0}%的效果"; }  // "the heal was {0}% stronger"
};
REGISTER(HPRecoverAmendRateSkillAbility);

// Reacts to every change of the owner's health.
class HPChangeHandleSkillAbility : public Reaction<CharacterStatus&> {
protected:
    void Prepare() override { Listen(Status().onHPChange, Reacting()); }
};

struct BrokeInfo {
    static void Describe(Fields<BrokeInfo>& f) {
        f("triggerHPRate", &BrokeInfo::triggerHPRate);
        f("status", &BrokeInfo::status);
        f("onAction", &BrokeInfo::onAction);
    }

    float triggerHPRate = 0;
    float status = 0;  // value for the state machine
    Event<> onAction;
    bool brokenOver = false;
};

// Armour that breaks in stages as the owner's health falls. Each stage breaks once per life. If several break at the same time, the state
// machine gets the value of the lowest.
class BeBrokenSkillAbility : public HPChangeHandleSkillAbility {
public:
    static void Describe(Fields<BeBrokenSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("brokenParameter", &BeBrokenSkillAbility::brokenParameter);
        f("statusParameter", &BeBrokenSkillAbility::statusParameter);
        f("brokeArr", &BeBrokenSkillAbility::brokeArr);
    }
    void Prepare() override {
        // The marks live in the stages themselves, so they must be cleared at each preparation, or
        // stages broken earlier would never break again.
        for (BrokeInfo& stage : brokeArr) stage.brokenOver = false;
        HPChangeHandleSkillAbility::Prepare();
    }
    bool Check(CharacterStatus&) override { return !brokeArr.empty(); }
    void Act(CharacterStatus& status) override {
        const BrokeInfo* lowest = nullptr;
        for (BrokeInfo& stage : brokeArr) {
            // A stage breaks at its threshold as well as below it: at a health rate of exactly
            // 0.5, a stage with 0.5 breaks.
            if (stage.brokenOver || stage.triggerHPRate < status.HPRATE()) continue;
            stage.brokenOver = true;
            stage.onAction.Raise();
            // If health drops from 0.8 to 0.2 past stages at 0.7, 0.5 and 0.3, all three raise
            // their event, but the one at 0.3 is kept. With equal thresholds, the later one in the
            // list wins.
            if (!lowest || stage.triggerHPRate <= lowest->triggerHPRate) lowest = &stage;
        }
        // The machine is looked up after the loop, so stages break and raise their events even for
        // an owner without one.
        StateMachine* machine = total->Animator();
        if (!machine) return;
        if (lowest) machine->SetFloat(statusParameter, lowest->status);
        // Drops back to 0 at the next health change that breaks nothing, while the status value
        // keeps that of the last broken stage.
        machine->SetInt(brokenParameter, lowest ? 1 : 0);
    }

    std::string brokenParameter, statusParameter;
    std::vector<BrokeInfo> brokeArr;
};
REGISTER(BeBrokenSkillAbility);

class BeHurtReleaseSkillAbility : public HPChangeHandleSkillAbility {
public:
    static void Describe(Fields<BeHurtReleaseSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("releaseProbability", &BeHurtReleaseSkillAbility::releaseProbability);
        f("releaseAbilityID", &BeHurtReleaseSkillAbility::releaseAbilityID);
    }
    bool Check(CharacterStatus& status) override {
        // Only losses of health count. The tests are ordered so that heals and disabled skills
        // don't draw a random number.
        return status.ChangeHP() < 0 && AreSkillsEnabled() && Range(0.f, 1.f) <= releaseProbability.FinalValue();
    }
    void Act(CharacterStatus&) override { ReleaseOwnSkill(*total, releaseAbilityID); }

    FloatNumeric releaseProbability;
    std::string releaseAbilityID;
};
REGISTER(BeHurtReleaseSkillAbility);

// Raises the effective level of all the owner's enhancements, depending on how much health is missing.
class HPChangedEnhanceLevelUpSkillAbility : public HPChangeHandleSkillAbility {
public:
    using Self = HPChangedEnhanceLevelUpSkillAbility;
    static void Describe(Fields<Self>& f) {
        f.Base<SkillAbility>();
        f("hpRateInterval", &Self::hpRateInterval);
        f("singleLevelUp", &Self::singleLevelUp);
    }
    // The interval is a divisor in Act, so 0 must be refused here.
    bool Check(CharacterStatus&) override { return AreSkillsEnabled() && hpRateInterval > 0; }
    void Act(CharacterStatus& status) override {
        // Only full intervals of missing health count. At a health rate of 0.5 with an interval of
        // 0.2, 2.5 intervals are cut to 2, and a singleLevelUp of 2 gives 4 levels.
        const int bonus = static_cast<int>((1 - status.HPRATE()) / hpRateInterval) * singleLevelUp;
        // Stores the new bonus and compares it with the old one in a single step, so the
        // enhancements are only refreshed when the number of levels changes.
        if (std::exchange(bonus_.addValue, bonus) != bonus) SwitchAll(true);
    }

private:
    void Prepare() override {
        HPChangeHandleSkillAbility::Prepare();
        enhances_ = total->enhanceManager;
        if (!enhances_) return;
        // These two listeners cover enhancements that come or go later; the SwitchAll below covers
        // those that the owner already has. An owner without a manager gets neither.
        Listen(enhances_->onEnhanceAdd, [this](BaseEnhanceTemplate& enhance) { Switch(enhance, true); });
        Listen(enhances_->onEnhanceRemove, [this](BaseEnhanceTemplate& enhance) { Switch(enhance, false); });
        SwitchAll(true);
    }
    // The modifier is taken off every listed level before it is zeroed. Without the reset, the
    // next Prepare would attach the old bonus before any health change had been seen.
    void Unprepare() override {
        SwitchAll(false);
        bonus_.addValue = 0;
    }
    void SwitchAll(bool on) {
        if (!enhances_) return;
        for (const auto& enhance : enhances_->LevelEnhanceList()) Switch(*enhance, on);
    }
    void Switch(BaseEnhanceTemplate& enhance, bool on) {
        // Enhancements without levels are left alone, both when the bonus is attached and when it
        // is taken off.
        if (!enhance.Define()->hasEnhanceLevel) return;
        IntNumeric& level = enhance.CurrentEnhanceLevelNumeric();
        // Both branches of the conditional must have the same type, hence the cast to void.
        on ? level.AddModifier(bonus_) : void(level.RemoveModifier(bonus_));
        // The level is marked dirty before ValueRefresh, so that the enhancement's values are
        // worked out from the new level.
        level.AddRefreshDirty();
        enhance.ValueRefresh();
    }

    float hpRateInterval = 0.2f;
    int singleLevelUp = 0;
    // One modifier object serves all the enhancements, so its value is changed in one place, and
    // Switch then refreshes each level.
    IntModifierAdd bonus_;
    Ref<EnhanceManager> enhances_;
};
REGISTER(HPChangedEnhanceLevelUpSkillAbility);

}  // namespace tallivar
