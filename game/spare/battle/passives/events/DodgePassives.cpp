// Passive skills that react to the owner's dodge.

#include "engine/core/fields/Fields.h"
#include "game/battle/character/senses/GroundSense.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/SkillManager.h"

namespace tallivar {

// Reacts to a phase of the dodge. Does nothing if the owner has no dodge with this id.
class DodgeHandleSkillAbility : public Reaction<> {
public:
    static void Describe(Fields<DodgeHandleSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("dodgeID", &DodgeHandleSkillAbility::dodgeID);
    }

protected:
    // Final, so that the dodge is always looked up before ListenTo runs. Subclasses choose their
    // events in ListenTo instead. The cast gives null if the skill is missing or is not a dodge,
    // and then nothing is listened to.
    void Prepare() final {
        dodge_ = dynamic_cast<DodgeSkillAbility*>(total->skillManager->FindSkillAbilty(dodgeID));
        if (dodge_) ListenTo(*dodge_);
    }
    virtual void ListenTo(DodgeSkillAbility& dodge) { Listen(dodge.onDodgeReleaseEnter, Reacting()); }

    Ref<DodgeSkillAbility> dodge_;

private:
    std::string dodgeID = "Dodge";
};

class DodgeEnterReleaseEntityAbility : public DodgeHandleSkillAbility, public EnhanceFed {
    void Act() override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(DodgeEnterReleaseEntityAbility);

// Replaces the listener of the base class rather than adding one, so it releases its entities at
// the end of the dodge and not also at the start.
class DodgeOverReleaseEntityAbility : public DodgeEnterReleaseEntityAbility {
    void ListenTo(DodgeSkillAbility& dodge) override { Listen(dodge.onDodgeReleaseExit, Reacting()); }
};
REGISTER(DodgeOverReleaseEntityAbility);

// Rolls for its chance, but has no effect.
class DodgeEnterTriggerGhostActionAbility : public DodgeHandleSkillAbility {
public:
    using Self = DodgeEnterTriggerGhostActionAbility;
    static void Describe(Fields<Self>& f) {
        f.Base<DodgeHandleSkillAbility>();
        f("triggerChance", &Self::triggerChance);
        f("IsEnable", &Self::IsEnable);
    }
    // The chance is a percentage, and its default of 0 is meant for templates to override.
    // Subclasses inherit this roll, so they only need to supply Act.
    bool Check() override { return RollPercent(triggerChance); }
    void Act() override {}

    float triggerChance = 0;
    bool IsEnable = true;  // not used
};
REGISTER(DodgeEnterTriggerGhostActionAbility);

class DodgeEnterReleaseAutoFearAbility : public DodgeEnterTriggerGhostActionAbility {
public:
    static void Describe(Fields<DodgeEnterReleaseAutoFearAbility>& f) {
        f.Base<DodgeEnterTriggerGhostActionAbility>();
        f.Operation("TriggerGenerateAutoFear", &DodgeEnterReleaseAutoFearAbility::TriggerGenerateAutoFear);
    }
    void Act() override { TriggerGenerateAutoFear(); }
    // The entity appears at half the owner's height: for a height of 2, it is 1 above the owner's
    // position. A direct call skips the roll in Check.
    void TriggerGenerateAutoFear() { ReleaseEntity(*this, total->Position() + Vec3(0, total->Height() / 2, 0), Armed::No); }
};
REGISTER(DodgeEnterReleaseAutoFearAbility);

// Makes the dodge a hop, and acts when the owner lands for the first time after each dodge. The owner needs a ground sensor.
class DodgeEnterGroundHandleSkillAbility : public DodgeHandleSkillAbility {
public:
    static void Describe(Fields<DodgeEnterGroundHandleSkillAbility>& f) {
        f.Base<DodgeHandleSkillAbility>();
        f("verticalSpeed", &DodgeEnterGroundHandleSkillAbility::verticalSpeed);
    }

private:
    // Replaces the usual reaction to the dodge. The start of the dodge only sets hasDodged_, and
    // the later landing triggers the reaction, whose Check uses up that flag.
    void ListenTo(DodgeSkillAbility& dodge) override {
        hasDodged_ = false;
        // The speed is read here only, so a later change of verticalSpeed has no effect until the
        // next Prepare.
        hop_.coverValue = verticalSpeed;
        dodge.dodgeVerticalSpeed.AddModifier(hop_);
        Listen(dodge.onDodgeReleaseEnter, [this] { hasDodged_ = true; });
        // Without a ray controller or ground sensor the dodge still becomes a hop, but no landing
        // is reported and the skill does not act.
        auto* ground = total->rayController ? total->rayController->GetRayHandle<RayHandle3DToGround>() : nullptr;
        if (ground) Listen(ground->onEnterGround, Reacting());
    }
    // Takes the hop off the dodge again, which otherwise would outlast this skill. dodge_ is null
    // if Prepare found no dodge.
    void Unprepare() override {
        if (dodge_) dodge_->dodgeVerticalSpeed.RemoveModifier(hop_);
    }
    // Reads and clears the flag in one step. The first landing after a dodge succeeds, and later
    // landings, such as those after a fall, fail until the next dodge. Two dodges before one
    // landing count once.
    bool Check() override { return std::exchange(hasDodged_, false); }

    float verticalSpeed = 50;
    FloatModifierCover hop_;
    bool hasDodged_ = false;
};

class DodgeEnterGroundReleaseEntityAbility : public DodgeEnterGroundHandleSkillAbility, public EnhanceFed {
    void Act() override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(DodgeEnterGroundReleaseEntityAbility);

class DodgeEnterGroundReleaseMultiEntityAbility : public DodgeEnterGroundHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<DodgeEnterGroundReleaseMultiEntityAbility>& f) {
        f.Base<DodgeEnterGroundHandleSkillAbility>();
        f("entityNum", &DodgeEnterGroundReleaseMultiEntityAbility::entityNum);
    }
    void Act() override { ReleaseEntitiesAtOwner(*this, entityNum); }

    int entityNum = 0;
};
REGISTER(DodgeEnterGroundReleaseMultiEntityAbility);

}  // namespace tallivar
