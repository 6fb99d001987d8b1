// Abilities that create entities at regular intervals during their release.
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/RunClock.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/entities/LoadBoundEntity.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/pools/PoisonPoolSkillEntity.h"
#include "game/battle/skills/entities/thrown/ThrownSkillEntity.h"

namespace tallivar {
namespace {

// Stays in its state for a fixed time. The first entity is created after one interval, and keeps the tags of its template.
class ReleaseToKeepCreateEntitySkillAbility : public ReleaseSkillAbility {
public:
    static void Describe(Fields<ReleaseToKeepCreateEntitySkillAbility>& f) {
        f.Base<ReleaseSkillAbility>();
        f("interval", &ReleaseToKeepCreateEntitySkillAbility::interval_);
        f("time", &ReleaseToKeepCreateEntitySkillAbility::time_);
    }

    void ReleaseEnter(const SkillArgs&) override {
        RestartCDIn(CDStartType::InReleaseEnter);
        // Both clocks restart here, so time left over from an earlier release doesn't bring the
        // first entity or the exit forward.
        heldTime_ = sinceEntity_ = 0;
        exited_ = false;
    }

    void ReleaseUpdate(const SkillArgs& args) override {
        // Compensates for rounding errors in the sum of the frame times.
        constexpr float tolerance = 1e-4f;
        // Neither clock runs while the run is paused. Updates that still arrive after the exit was
        // requested stop here too, so they neither create more entities nor request the exit
        // again.
        if (exited_ || IsRunPaused()) return;
        heldTime_ += Time::Delta();
        sinceEntity_ += Time::Delta();
        // At most one entity is created per update, and time beyond the interval is dropped, not
        // carried over. With an interval of 0.1 and frames of 0.03, entities come at 0.12, 0.24
        // and so on.
        if (sinceEntity_ >= interval_ - tolerance) {
            // Reset before the creation, so that a failed load is followed by a full interval and
            // not by a new attempt in the next update.
            sinceEntity_ = 0;
            CreateEntity();
        }
        // Checked after the creation, so that an entity due in the last frame still appears. With
        // an interval of 0.5 and a time of 2, the fourth entity comes in the same update as the
        // exit.
        exited_ = heldTime_ >= time_ - tolerance;
        if (exited_) SkillStateBehaviour::TransToExitState(args);
    }

    void ReleaseExit(const SkillArgs&) override { RestartCDIn(CDStartType::InReleaseExit); }
    void AnimExit(const SkillArgs&) override {}

protected:
    // Called once per loaded entity, after the owner is entered in its trigger and before its
    // ReleaseEnter, so whatever the entity needs at its start must be set here.
    virtual void Place(SkillEntityBase& entity) const = 0;

private:
    void CreateEntity() {
        SkillEntityBase* const entity = LoadBoundEntity(EntityID(), this);
        if (!entity) return;
        // The trigger is optional. Its owner is set before ReleaseEnter starts the entity.
        if (entity->validTrigger) entity->validTrigger->ownerTotal = total;
        Place(*entity);
        entity->ReleaseEnter();
    }

    float interval_ = 0, time_ = 0;
    float heldTime_ = 0, sinceEntity_ = 0;
    bool exited_ = false;
};

// Places each entity at the target's position.
class ReleaseToKeepCreateEntityInTargetPosSkillAbility final : public ReleaseToKeepCreateEntitySkillAbility {
    void Place(SkillEntityBase& entity) const override {
        entity.SetTrans(ReleasePoint(*this));
        // Follows SetTrans, so that the landing place decides the final position and not the
        // release point.
        entity.GetObject().SetPosition(LandingPlace(*this));
    }
};
REGISTER(ReleaseToKeepCreateEntityInTargetPosSkillAbility);

// Throws each entity at the target's position.
class ReleaseToKeepCreateEntityParabolicThrowSkillAbility final : public ReleaseToKeepCreateEntitySkillAbility {
    void Place(SkillEntityBase& entity) const override {
        SceneObject& point = ReleasePoint(*this);
        // The throw leads from the release point to the landing place. An entity of another type
        // gets no force and is only put at the release point.
        if (auto* thrown = dynamic_cast<ThrownSkillEntity*>(&entity)) thrown->SetThrowForce(point.Position(), LandingPlace(*this));
        entity.SetTrans(point);
    }
};
REGISTER(ReleaseToKeepCreateEntityParabolicThrowSkillAbility);

// Leaves a trail of growing pools at the owner's feet.
class KeepDiggingPoisonsSkillAbility final : public ReleaseSkillAbility {
public:
    static void Describe(Fields<KeepDiggingPoisonsSkillAbility>& f) {
        f.Base<ReleaseSkillAbility>();
        f("size", &KeepDiggingPoisonsSkillAbility::size_);
        f("interval", &KeepDiggingPoisonsSkillAbility::interval_);
    }

    bool PrepareSkill(const SkillArgs& args) override {
        RestartCDIn(CDStartType::InPrepare);
        return true;
    }

    void ReleaseEnter(const SkillArgs&) override {
        RestartCDIn(CDStartType::InReleaseEnter);
        // The first pool appears at once, not after an interval. Dig also clears the time left
        // over from the previous release.
        Dig();
    }

    void ReleaseUpdate(const SkillArgs&) override {
        sincePool_ += RunDeltaTime();
        // Unlike the class above, this one doesn't request the exit itself: pools keep coming as
        // long as the state sends updates.
        if (sincePool_ >= interval_) Dig();
    }

    void ReleaseExit(const SkillArgs&) override { RestartCDIn(CDStartType::InReleaseExit); }

private:
    void Dig() {
        // Reset even if the load below fails, so the next attempt waits for a full interval.
        sincePool_ = 0;
        auto* const pool = LoadBoundEntity<PoisonPoolSkillEntity>(EntityID(), this);
        if (!pool) return;
        // The size must be known before ReleaseFrom puts the pool into play.
        pool->Init(size_, this);
        pool->ReleaseFrom(total.Get(), total->GetObject());
    }

    float size_ = 1, interval_ = 0.2f;
    float sincePool_ = 0;
};
REGISTER(KeepDiggingPoisonsSkillAbility);

}  // namespace
}  // namespace tallivar
