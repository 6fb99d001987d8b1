// Shields: extra health that takes hits in place of the real one.
#pragma once

#include <string>
#include <vector>

#include "game/battle/passives/Reaction.h"

namespace tallivar {

struct BeHurtInfo;

// All that shields share. They differ in how much of a hit they take.
class ShieldAbilityBase : public Reaction<BeHurtInfo&> {
public:
    // After all other amendments, so that it sees the damage that would be dealt.
    static constexpr int priority = 1000;

    static void Describe(Fields<ShieldAbilityBase>& f);

    std::string fxID, pointName;  // what a hit on it shows, and where
    FloatNumeric extraMaxHP, extraMaxHPRate{1};

    // What is left; it may be below 0. A full shield follows the owner's maximum health until it is first hit or set
    float CurrentExtraHP() const { return isUntouched_ ? Size() : currentExtraHP_; }
    void SetCurrentExtraHP(float value);
    float MaxExtraHP() const { return isUntouched_ ? Size() : maxExtraHP_; }
    // How full its bar is.
    virtual float ExtraHPRate() const;
    // Fills it.
    void SetExtraHP() { isUntouched_ = true; }
    Event<> onExtraHPRunOut;

    // Sources that let a share of each hit through. The largest share that was ever seen counts for as long as any is listed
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
    // What a hit is worth against it, how much of that it loses, and what goes on to the health.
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

// Takes every hit whole, even the one that breaks it, and leaves its owner dazed. Its bar stands at the point named like its `skillID`.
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

// The same, but it fills up again some time after it broke. Meanwhile its bar shows how far that wait has come.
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

// Takes only as much of a hit as it has left, and doesn't daze its owner. It ignores an authored `extraMaxHP`.
class BOSSExtraHPSkillAbility : public ShieldAbilityBase {
protected:
    Share Divide(const BeHurtInfo& hit) const override;
    void Prepare() override;
    bool HidesFlinch(float passedDamage) const override { return passedDamage == 0; }
    SceneObject& EffectParent() const override;
};

}  // namespace tallivar
