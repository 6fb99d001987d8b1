// Shields: extra health that absorbs hits before the owner's health is reduced.
#pragma once

#include <string>
#include <vector>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

struct BeHurtInfo;

// Base of all shields. Subclasses determine how much of a hit is absorbed.
class ShieldAbilityBase : public Reaction<BeHurtInfo&> {
public:
    // Runs after all other changes to a hit, so that the shield sees the final damage.
    static constexpr int priority = 1000;

    static void Describe(Fields<ShieldAbilityBase>& f);

    std::string fxID, pointName;  // effect of a hit on the shield, and its attachment point
    FloatNumeric extraMaxHP, extraMaxHPRate{1};

    // The remaining shield, which can be negative. Until the first hit or call of SetCurrentExtraHP, a full shield follows the owner's
    // maximum health
    float CurrentExtraHP() const { return isUntouched_ ? Size() : currentExtraHP_; }
    void SetCurrentExtraHP(float value);
    float MaxExtraHP() const { return isUntouched_ ? Size() : maxExtraHP_; }
    // The fill level of the shield's bar, from 0 to 1.
    virtual float ExtraHPRate() const;
    // Fills the shield completely.
    void SetExtraHP() { isUntouched_ = true; }
    Event<> onExtraHPRunOut;

    // Sources that let a share of each hit through. While any source is listed, the largest share that has ever been listed applies
    struct Piercer {
        RefBase source;
        float share = 0;
    };
    const std::vector<Piercer>& IgnoreExtraHPList() const { return piercers_; }
    void AddIgnoreObj(const RefBase& source, float share);
    void RemoveIgnoreObj(const RefBase& source);

    void Init(CharacterTotalController& owner) override;
    bool Check(BeHurtInfo&) override { return CurrentExtraHP() > 0; }
    void Act(BeHurtInfo& hit) override;

protected:
    // The damage of a hit to the shield, the part that the shield absorbs, and the part that reduces the owner's health.
    struct Share {
        float damage, taken, rest;
    };
    virtual Share Divide(const BeHurtInfo& hit) const = 0;
    virtual bool HidesFlinch(float passedDamage) const = 0;
    virtual SceneObject& EffectParent() const = 0;
    virtual void OnBroken() {}

    void Prepare() override;

private:
    float Size() const;
    float WithPiercing(const Share& share);
    void ShowLoss(float before, float after) const;
    void ShowHit(const BeHurtInfo& hit) const;

    bool isUntouched_ = false;
    float maxExtraHP_ = 0, currentExtraHP_ = 0;
    std::vector<Piercer> piercers_;
    float piercingShare_ = 0;
};

// Absorbs hits completely, even the one that breaks it, and stuns the owner when it breaks. The bar is displayed at the attachment point
// with the name `skillID`.
class ExtraHPSkillAbility : public ShieldAbilityBase {
public:
    static void Describe(Fields<ExtraHPSkillAbility>& f);

    float brokenThumbleTime = 0;

protected:
    Share Divide(const BeHurtInfo& hit) const override;
    bool HidesFlinch(float) const override { return true; }
    SceneObject& EffectParent() const override;
    void OnBroken() override;
};

// A shield that fills up again some time after it was broken. Until then its bar displays the progress of that time.
class ExtraHPRecoverableSkillAbility : public ExtraHPSkillAbility {
public:
    static void Describe(Fields<ExtraHPRecoverableSkillAbility>& f);

    FloatNumeric recoverTime;
    Event<> onExtraHPRecover;

    float ExtraHPRate() const override;
    bool HasUpdate() const override { return true; }
    float PassiveUpdateInterval() const override { return PassiveTimerUpdateInterval; }
    void PassiveUpdate(float dt) override;

protected:
    void OnBroken() override;

private:
    float brokenFor_ = 0;
};

// Absorbs damage only up to the remaining shield, and doesn't stun the owner. The authored `extraMaxHP` is ignored.
class BOSSExtraHPSkillAbility : public ShieldAbilityBase {
protected:
    Share Divide(const BeHurtInfo& hit) const override;
    void Prepare() override;
    bool HidesFlinch(float passedDamage) const override { return passedDamage == 0; }
    SceneObject& EffectParent() const override;
};

}  // namespace tallivar
