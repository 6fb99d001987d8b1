// Shots with a counter that the AI can check.
#include "engine/core/Event.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/reactions/SkillEntityEndBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Numerics.h"

namespace tallivar {
namespace {

// Keeps the counter and its target, while each derived class decides which event of the shot's
// entity changes the counter. `MissComplete` stays true from the moment the target is reached
// until the next skill is prepared.
class CountedShot : public ReleaseFlyPropSkillAbility, public IAttackMiss {
public:
    static void Describe(Fields<CountedShot>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("needMissTime", &CountedShot::needMissTime_);
    }

    bool MissComplete() const override { return currentMissTime_ >= needMissTime_.FinalValue(); }

    bool PrepareSkill(const SkillArgs& args) override {
        // Only a completed count starts again. A partial one carries over, so with 3 needed, a
        // count of 2 is still 2 when the next shot is prepared.
        if (MissComplete()) currentMissTime_ = 0;
        return ReleaseFlyPropSkillAbility::PrepareSkill(args);
    }

protected:
    explicit CountedShot(int needed) : needMissTime_(needed) {}

    // Listens to an event of the entity's first component of this class, until the entity returns to its pool.
    template <class Part, class Self, class... Args, class Handler>
    void ListenToShot(Event<Args...> Part::*event, Handler Self::*handler) {
        // An entity without a valid trigger or without this component is simply not counted.
        Part* const part = skillEntity && skillEntity->validTrigger ? skillEntity->validTrigger->GetBattleComponent<Part>() : nullptr;
        if (!part) return;
        (part->*event).Add(static_cast<Self*>(this), handler);
        // Entities are pooled, so a handler left behind would count a later shot of the same
        // entity twice. The lambda holds the component itself, because `skillEntity` may already
        // refer to a newer shot when this one despawns.
        skillEntity->onDespawn.Add(this, [this, part, event] { (part->*event).RemoveAllOf(this); });
    }

    // One shared tag with the character's attack list is enough. A missing character or entity
    // counts as no target.
    bool IsTarget(const IGameEntity* entity) const { return total && entity && entity->EntityTags().HasAny(total->status->attackList); }

    int currentMissTime_ = 0;

private:
    IntNumeric needMissTime_;
};

// Counts the shots that hit a target.
class ShotBulletSkillAbility final : public CountedShot {
public:
    // One hit completes the count unless the field is configured otherwise.
    ShotBulletSkillAbility() : CountedShot(1) {}

    static void Describe(Fields<ShotBulletSkillAbility>& f) {
        f.Base<CountedShot>();
        f("flipRange", &ShotBulletSkillAbility::flipRange_);
    }

    void ReleaseEnter(const SkillArgs& args) override {
        CountedShot::ReleaseEnter(args);
        ListenToShot(&DamageBattleComponent::onAttackOver, &ShotBulletSkillAbility::AttackCheck);
    }

private:
    // The bool adds 1 for a target and 0 for anything else, so other hits leave the count alone.
    // Each reported hit counts, so one shot that reports two targets adds 2.
    void AttackCheck(BeDamagedBattleComponent&, BeHurtInfo& hit) { currentMissTime_ += IsTarget(hit.target.Get()); }

    float flipRange_ = 0;
};
REGISTER(ShotBulletSkillAbility);

// Counts consecutive shots that ended without hitting a target.
class ShellSkillAbility final : public CountedShot {
public:
    ShellSkillAbility() : CountedShot(3) {}

    void ReleaseEnter(const SkillArgs& args) override {
        CountedShot::ReleaseEnter(args);
        ListenToShot(&SkillEntityEndBattleComponent::onValidAction, &ShellSkillAbility::EndCheck);
    }

private:
    // The entity is looked up through the parents, because the collider may sit on a child object.
    // Hitting a target clears the run: wall, wall, target, wall gives 1, 2, 0, 1.
    void EndCheck(Collider& met) { currentMissTime_ = IsTarget(met.GetObject().InParents<IGameEntity>()) ? 0 : currentMissTime_ + 1; }
};
REGISTER(ShellSkillAbility);

}  // namespace
}  // namespace tallivar
