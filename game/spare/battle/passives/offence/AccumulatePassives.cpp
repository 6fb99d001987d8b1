// Passive skills that count the owner's successful attacks, and act when the required number is reached.

#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/skills/SkillManager.h"
#include "game/spare/battle/passives/offence/AttackAmendingSkillAbility.h"

namespace tallivar {

// Counts each attack window at most once. The count doesn't rise above the required number.
class AtkAccumulateSkillAbility : public AttackAmendingSkillAbility {
public:
    // The inherited base passed here is SkillAbility, because the class in between declares no
    // fields of its own.
    static void Describe(Fields<AtkAccumulateSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("customAccumulateTags", &AtkAccumulateSkillAbility::customAccumulateTags);
        f("accumulateBeDamagedTags", &AtkAccumulateSkillAbility::accumulateBeDamagedTags);
        f("accumulateKeep", &AtkAccumulateSkillAbility::accumulateKeep);
        f("needAccumulateTime", &AtkAccumulateSkillAbility::needAccumulateTime);
    }

protected:
    // Starts the count from zero, then attaches the counter to the event that `CountedHits` picks.
    // What opens a new window is left to `ListenForWindows`, so a subclass can change either part
    // without repeating the other.
    void Prepare() override {
        count_ = 0;
        Listen(CountedHits(), [this](BeHurtInfo& hit) { Count(hit); });
        ListenForWindows();
    }
    // Chosen once, during `Prepare`. Subclasses that must count at the moment of `onDamageHit`
    // override this.
    virtual Event<BeHurtInfo&>& CountedHits() const { return Hub().onDamageOver; }
    // By default every attack check opens a new window, so an attack that starts two checks can
    // raise the count by two.
    virtual void ListenForWindows() {
        Listen(Hub().onAttackCheckStart, [this] { isWindowCounted_ = false; });
    }
    // While this is false, hits neither raise the count nor use up the current window.
    virtual bool IsCounting() const { return true; }
    // The requirement is read afresh on each call, so a changed number applies at once. A
    // requirement of zero or less is complete before the first hit.
    bool IsComplete() const { return count_ >= needAccumulateTime.FinalValue(); }

    bool accumulateKeep = false;  // only reset the count when the skill is actually released
    IntNumeric needAccumulateTime{3};
    // Stays at the required number once it is reached. Apart from `Prepare`, only subclasses set
    // it back.
    int count_ = 0;
    // Set by the first hit that counts and cleared when the next window opens, so a blow that
    // strikes three targets adds one, not three.
    bool isWindowCounted_ = false;

private:
    void Count(const BeHurtInfo& hit) {
        // The custom list replaces the owner's own list of attackable tags rather than extending
        // it.
        const EntityTagList& counted = customAccumulateTags ? accumulateBeDamagedTags : Status().attackList;
        // A hit that fails here leaves the window open, so a later hit of the same attack on a
        // suitable target can still count. The target must be tested before its tags are read.
        if (isWindowCounted_ || !IsCounting() || !hit.target || !hit.target->entityTags.HasAny(counted)) return;
        isWindowCounted_ = true;
        // With a requirement of 3, the first three counted windows give 1, 2 and 3, and a fourth
        // leaves 3. The window is marked as used even then.
        if (!IsComplete()) ++count_;
    }

    bool customAccumulateTags = false;  // otherwise all valid targets of the owner count
    EntityTagList accumulateBeDamagedTags;
};

// Releases a skill at the start of the next attack. If the skill has several stages and isn't complete, it continues regardless of the
// count.
class AtkAccumulateStartSkillAbility : public AtkAccumulateSkillAbility {
public:
    static void Describe(Fields<AtkAccumulateStartSkillAbility>& f) {
        f.Base<AtkAccumulateSkillAbility>();
        f("skillId", &AtkAccumulateStartSkillAbility::skillId);
    }
    // Empty because the work is done in `OnAttackStart`, not in reaction to a hit.
    void Act(BeHurtInfo&) override {}

protected:
    // Replaces the default windows without calling the base version. The window is reopened in
    // `OnAttackStart` instead, so an attack with several checks adds at most one.
    void ListenForWindows() override {
        Listen(Hub().onAttackStart, [this](AttackStateBehaviour& attack) { OnAttackStart(attack); });
        // With `accumulateKeep`, a successful request in `OnAttackStart` leaves the count alone,
        // and this subscription clears it when the skill reports its release.
        if (accumulateKeep) RestartAtReleaseOf(skillId);
    }
    // Looks the skill up once, while preparing. An id that isn't found adds no subscription.
    void RestartAtReleaseOf(std::string_view id) {
        if (SkillAbility* skill = total->skillManager->FindSkillAbilty(id)) Listen(skill->OnSkillRelease, [this] { count_ = 0; });
    }
    // Asked at each attack start, so a subclass can redirect the release without touching the
    // counting rules.
    virtual std::string_view SkillToRelease() const { return skillId; }

private:
    void OnAttackStart(const AttackStateBehaviour& attack) {
        // An attack whose first entry has no battle object is ignored completely: it neither opens
        // a window nor releases a skill. The list must be tested for emptiness before `front` is
        // called.
        if (!IsCounting() || attack.battleArr.empty() || !attack.battleArr.front().battleObject) return;
        // Done before the skill is looked up, so the hits of this attack can count even if nothing
        // is released.
        isWindowCounted_ = false;
        // Disabled skills and an unknown id both end up as null, which the test below handles in
        // one place.
        SkillAbility* skill = AreSkillsEnabled() ? total->skillManager->FindSkillAbilty(SkillToRelease()) : nullptr;
        // The cast gives null for a null skill and for one without stages, so those depend on the
        // count alone.
        const auto* staged = dynamic_cast<const IMultiStageSkill*>(skill);
        // With a requirement of 3 and a count of 1, a plain skill isn't released, but a staged
        // skill that has begun and isn't over goes on to its next stage.
        if (!skill || !(IsComplete() || (staged && !staged->IsCompleteOver()))) return;
        // A refused release keeps the count, so a complete one is tried again at the next attack.
        // A continued stage clears the count as well, including hits gathered since the previous
        // stage.
        if (total->skillManager->ReleaseSkill(skill) && !accumulateKeep) count_ = 0;
    }

    std::string skillId;
};
REGISTER(AtkAccumulateStartSkillAbility);

// Settings for one shape of the owner. They take the place of the inherited requirement and skill
// id while that shape is active.
struct EmotionSkillInfo {
    static void Describe(Fields<EmotionSkillInfo>& f) {
        f("needAccumulateNum", &EmotionSkillInfo::needAccumulateNum);
        f("switched", &EmotionSkillInfo::switched);
        f("skillId", &EmotionSkillInfo::skillId);
        f("SkillIDs", &EmotionSkillInfo::SkillIDs);
    }

    // Becomes the base value of `needAccumulateTime` on entering the shape.
    int needAccumulateNum = 0;
    bool switched = false;  // whether it is for the emotion shape
    std::string skillId;
    std::vector<std::string> SkillIDs;  // not used
};

// Only counts in one of the owner's two shapes. The count is complete as soon as the owner changes to that shape.
class AtkAccumulateStartSkillBasisEmotion : public AtkAccumulateStartSkillAbility {
public:
    static void Describe(Fields<AtkAccumulateStartSkillBasisEmotion>& f) {
        f.Base<AtkAccumulateStartSkillAbility>();
        f("emotionSkillInfo", &AtkAccumulateStartSkillBasisEmotion::emotionSkillInfo);
    }

private:
    // The base version runs first because it clears the count and sets up the hit and attack
    // listeners that this class relies on.
    void Prepare() override {
        AtkAccumulateStartSkillAbility::Prepare();
        // Subscribed whatever `accumulateKeep` says, so a release of this skill by other means
        // restarts the count too.
        RestartAtReleaseOf(emotionSkillInfo.skillId);
        // Requires an owner whose controller is an `EmotionCharacterTotalController`, since the
        // result of the conversion is used directly.
        total.As<EmotionCharacterTotalController>()->AddOnSwitchShape(&Subscriber(), [this](bool switched) {
            // Matches either shape: with `switched` set to false in the settings, a change
            // reported as true leaves the shape and one reported as false enters it.
            isInShape_ = switched == emotionSkillInfo.switched;
            if (!isInShape_) return;
            // Must come before the count is filled. With an old requirement of 3 and a new one of
            // 5, filling first would give 3 out of 5 and the skill wouldn't be ready.
            needAccumulateTime.SetBaseValue(emotionSkillInfo.needAccumulateNum);
            count_ = needAccumulateTime.FinalValue();
        });
    }
    // Blocks both counting and releasing outside the shape, because the hit counter and
    // `OnAttackStart` each ask it.
    bool IsCounting() const override { return isInShape_; }
    std::string_view SkillToRelease() const override { return emotionSkillInfo.skillId; }

    EmotionSkillInfo emotionSkillInfo;
    bool isInShape_ = false;
};
REGISTER(AtkAccumulateStartSkillBasisEmotion);

// These four count attacks, but only act if other code calls `Act`.

class AtkAccumulateCritSkillAbility : public AtkAccumulateSkillAbility {
    // Doesn't look at the count, so the caller decides whether the hit qualifies.
    void Act(BeHurtInfo& hit) override { ForceCrit(hit); }
};
REGISTER(AtkAccumulateCritSkillAbility);

class AtkAccumulateReleaseEntitySkillAbility : public AtkAccumulateSkillAbility {
    void Act(BeHurtInfo& hit) override { ReleaseEntity(*this, CentreOfHitBody(hit)); }
};
REGISTER(AtkAccumulateReleaseEntitySkillAbility);

class AtkAccumulateToDivisionSkillAbility : public AtkAccumulateSkillAbility {
    // Counts at `onDamageHit` instead of the default `onDamageOver`; the window rule stays the
    // same.
    Event<BeHurtInfo&>& CountedHits() const override { return Hub().onDamageHit; }
    void Act(BeHurtInfo& hit) override { Divide(hit.target.Get(), hit.damage.Get()); }
};
REGISTER(AtkAccumulateToDivisionSkillAbility);

class AtkAccumulateToGhostSkillAbility : public AtkAccumulateSkillAbility {
    Event<BeHurtInfo&>& CountedHits() const override { return Hub().onDamageHit; }
    // Does nothing even when called, so this skill contributes nothing but its count.
    void Act(BeHurtInfo&) override {}
};
REGISTER(AtkAccumulateToGhostSkillAbility);

// Once the count is complete, increases the damage of every hit and acts after it.
class DamageOverAccumulateAbility : public AtkAccumulateSkillAbility, public DamageOverFields {
public:
    static void Describe(Fields<DamageOverAccumulateAbility>& f) {
        f.Base<AtkAccumulateSkillAbility>();
        f.Base<DamageOverFields>();
    }
    // Replaces the inherited check that always fails. It doesn't use up the count, so every later
    // suitable hit passes as well. The filter compares the scene object's tag, not the entity tags
    // used for counting, and a hit without a target passes only if the filter is off.
    bool Check(BeHurtInfo& hit) override {
        return IsComplete() && (!checkBeDamagedTag || (hit.target && std::ranges::count(beDamagedTags, hit.target->GetObject().Tag()) > 0));
    }

protected:
    // The base call installs the counter; without it the count would stay at zero. The bonus and
    // the reaction hang on separate events and each depends on `Check`.
    void Prepare() override {
        AtkAccumulateSkillAbility::Prepare();
        Listen(Hub().onDamageOver, Reacting());
        Listen(Hub().onDamageAmending, 0, [this](BeHurtInfo& hit) {
            if (Check(hit)) AddToRate(hit, extraDamageRate);
        });
    }
};

enum class WrittenParameterKind { Float = 1, Int = 3, Bool = 4, Trigger = 9 };
ENUM_NAMES(WrittenParameterKind, Float, Int, Bool, Trigger);

class DamageOverSetAnimParamAbility : public DamageOverAccumulateAbility {
public:
    static void Describe(Fields<DamageOverSetAnimParamAbility>& f) {
        f.Base<DamageOverAccumulateAbility>();
        f("paramName", &DamageOverSetAnimParamAbility::paramName);
        f("paramType", &DamageOverSetAnimParamAbility::paramType);
        f("paramFloatValue", &DamageOverSetAnimParamAbility::paramFloatValue);
        f("paramIntValue", &DamageOverSetAnimParamAbility::paramIntValue);
        f("paramBoolValue", &DamageOverSetAnimParamAbility::paramBoolValue);
    }
    // Reached through the `onDamageOver` reaction set up by the base class. An owner without an
    // animator is skipped.
    void Act(BeHurtInfo&) override {
        StateMachine* machine = total->Animator();
        if (!machine) return;
        // Only the value field that belongs to the chosen type is read, and a trigger needs none.
        switch (paramType) {
            case WrittenParameterKind::Float: return machine->SetFloat(paramName, paramFloatValue);
            case WrittenParameterKind::Int: return machine->SetInt(paramName, paramIntValue);
            case WrittenParameterKind::Bool: return machine->SetBool(paramName, paramBoolValue);
            case WrittenParameterKind::Trigger: return machine->SetTrigger(paramName);
        }
    }

    std::string paramName;
    // Starts as zero, which is none of the enumerators, so `Act` writes nothing until a type is
    // set.
    WrittenParameterKind paramType{};
    float paramFloatValue = 0;
    int paramIntValue = 0;
    bool paramBoolValue = false;
};
REGISTER(DamageOverSetAnimParamAbility);

}  // namespace tallivar
