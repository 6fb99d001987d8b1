// Shields: extra health that absorbs hits before the owner's health is reduced.
#pragma once

#include <string>
#include <vector>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

struct BeHurtInfo;

// The base class of all shields. Subclasses determine how much of a hit the shield absorbs.
class ShieldAbilityBase : public Reaction<BeHurtInfo&> {
public:
    // The shield's position among the listeners that can change a hit. At 1000 it comes last, so that it sees the final damage.
    static constexpr int priority = 1000;

    static void Describe(Fields<ShieldAbilityBase>& f);

    std::string fxID, pointName;  // effect that plays when the shield is hit, and the attachment point for it
    FloatNumeric extraMaxHP, extraMaxHPRate{1};

    // The health that the shield has left, which can be negative. Until the first hit or call of SetCurrentExtraHP, the shield is full, and
    // its size follows the owner's maximum health
    float CurrentExtraHP() const { return isUntouched_ ? Size() : currentExtraHP_; }
    void SetCurrentExtraHP(float value);
    float MaxExtraHP() const { return isUntouched_ ? Size() : maxExtraHP_; }
    // The fill level of the shield's bar, from 0 to 1.
    virtual float ExtraHPRate() const;
    // Fills the shield completely.
    void SetExtraHP() { isUntouched_ = true; }
    Event<> onExtraHPRunOut;

    // Things that let a part of each hit through the shield. As long as there is at least one, the largest `share` of all that there have
    // ever been applies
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
    // How a hit is divided: its whole damage, the health that the shield loses, and the health that the owner loses.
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

// A shield that absorbs hits completely, even the one that breaks it. When it breaks, the owner is stunned. Its bar is displayed at the
// attachment point with the name `skillID`.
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

// A shield that only absorbs as much damage as it has health left, and doesn't stun the owner when it breaks. The value of `extraMaxHP` in
// the file is ignored.
class BOSSExtraHPSkillAbility : public ShieldAbilityBase {
protected:
    Share Divide(const BeHurtInfo& hit) const override;
    void Prepare() override;
    bool HidesFlinch(float passedDamage) const override { return passedDamage == 0; }
    SceneObject& EffectParent() const override;
};

}  // namespace tallivar
