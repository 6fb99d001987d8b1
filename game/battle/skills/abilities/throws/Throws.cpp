// Abilities that throw their entity, or do something else after its release.
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Routine.h"
#include "engine/core/time/Wait.h"
#include "game/battle/actions/states/WalkStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"
#include "game/battle/skills/entities/roles/ImmediatelyReleaseMultiRoleSkillEntity.h"
#include "game/battle/skills/entities/thrown/ShitSkillEntity.h"
#include "game/battle/skills/entities/thrown/ThrownSkillEntity.h"
#include "game/common/Marks.h"
#include "game/common/geometry/Ground.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/run/VSBattleManager.h"

namespace tallivar {
namespace {

// Throws the entity in an arc at the AI's target.
class ParabolicThrowSkillAbility : public ReleaseFlyPropSkillAbility {
public:
    // The throw force has to be set before the base class releases the entity. An entity that
    // isn't a ThrownSkillEntity is released without one, and a null entity is ignored by both
    // steps.
    void ReleaseEnter(const SkillArgs& args) override {
        RestartCDIn(CDStartType::InReleaseEnter);
        const Vec3 from = ReleasePoint(*this).Position();
        if (auto* thrown = dynamic_cast<ThrownSkillEntity*>(skillEntity.Get())) thrown->SetThrowForce(from, Goal(from));
        ReleaseFlyPropSkillAbility::ReleaseEnter(args);
    }

protected:
    // The start is passed for overrides that measure from it. This version lands at a place that
    // doesn't depend on it.
    virtual Vec3 Goal(Vec3 from) const { return LandingPlace(*this); }
};
REGISTER(ParabolicThrowSkillAbility);

// Throws the entity a fixed distance ahead.
class ParabolicHorizontalThrowSkillAbility final : public ParabolicThrowSkillAbility {
public:
    static void Describe(Fields<ParabolicHorizontalThrowSkillAbility>& f) {
        f.Base<ParabolicThrowSkillAbility>();
        f("force", &ParabolicHorizontalThrowSkillAbility::force_);
    }

private:
    // `force_` serves as a distance along x, signed by the facing. From (3, 2, 1) with 5 and a
    // facing of -1 the goal is (-2, 0, 1), at height 0 whatever the height of the attachment
    // point.
    Vec3 Goal(Vec3 from) const override { return RemoveY(from) + Vec3(force_ * total->Facing(), 0, 0); }

    float force_ = 0;
};
REGISTER(ParabolicHorizontalThrowSkillAbility);

// Drops droppings while the owner keeps walking.
class ReleaseShitSkillAbility final : public ReleaseFlyPropSkillAbility {
public:
    static void Describe(Fields<ReleaseShitSkillAbility>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("needFlip", &ReleaseShitSkillAbility::needFlip_);
        f("poolEntityID", &ReleaseShitSkillAbility::poolEntityID_).Mark(SkillEntityId);
    }

    bool PrepareSkill(const SkillArgs& args) override {
        // Has to run first, because it fills `skillEntity`, which the next lines use. Its own
        // result is dropped in favour of whether there is an entity.
        ReleaseFlyPropSkillAbility::PrepareSkill(args);
        // The entity gets its own source of further entities here, before the release. An entity
        // of another type is left as it is.
        if (auto* droppings = dynamic_cast<ShitSkillEntity*>(skillEntity.Get())) droppings->poolEntity.Load(poolEntityID_, *droppings);
        return static_cast<bool>(skillEntity);
    }

    void ReleaseUpdate(const SkillArgs& args) override {
        // Set anew on every update of the release range, so the walk goes on for as long as the
        // range lasts.
        WalkStateBehaviour::SetVelocity(*total, args.state, args.layer, {.needFlip = needFlip_});
    }

private:
    bool needFlip_ = false;
    std::string poolEntityID_;
};
REGISTER(ReleaseShitSkillAbility);

// Kills the owner when the state is left, if the release was reached.
class ReleaseEntityAndDeadAbility final : public ReleaseFlyPropSkillAbility {
public:
    bool PrepareSkill(const SkillArgs& args) override {
        // Clears a mark left by an earlier use whose AnimExit didn't run, which would otherwise
        // kill the owner even if this use ends before its release.
        needDead_ = false;
        return ReleaseFlyPropSkillAbility::PrepareSkill(args);
    }

    void ReleaseEnter(const SkillArgs& args) override {
        // Only marks the owner. The death waits for AnimExit, so the rest of the animation still
        // plays.
        needDead_ = true;
        ReleaseFlyPropSkillAbility::ReleaseEnter(args);
    }

    void AnimExit(const SkillArgs& args) override {
        // The base class clears the skill entity first, while the owner is still alive.
        ReleaseFlyPropSkillAbility::AnimExit(args);
        // The exchange uses up the mark, so one release can cause one death at most. Nothing
        // happens if the state was left before ReleaseEnter, or if the owner is gone or already
        // dead.
        if (!std::exchange(needDead_, false) || !total || total->IsDead()) return;
        // Reported before the health drops to 0, and only while a versus session is running.
        if (VSBattleManager::CurrentSession()) ReportKill(*total);
        total->status->SetHP(0);
    }

private:
    bool needDead_ = false;
};
REGISTER(ReleaseEntityAndDeadAbility);

// Releases an entity that creates several characters.
class ReleaseMultiRoleSkillAbility final : public ReleaseFlyPropSkillAbility {
public:
    static void Describe(Fields<ReleaseMultiRoleSkillAbility>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("count", &ReleaseMultiRoleSkillAbility::count_);
    }

    void ReleaseEnter(const SkillArgs& args) override {
        // The entity must be released before it is asked for characters, because the base class
        // gives it its owner and place.
        ReleaseFlyPropSkillAbility::ReleaseEnter(args);
        // Also null if there is no skill entity, so the cast covers both a missing entity and one
        // of another type.
        auto* const places = dynamic_cast<ImmediatelyReleaseMultiRoleSkillEntity*>(skillEntity.Get());
        if (!places) return;
        places->ReleaseEntity(count_, {});
        // The entity is ended in the same call, as it has nothing left to do once it has created
        // its characters.
        places->ReleaseEnd();
    }

private:
    int count_ = 1;
};
REGISTER(ReleaseMultiRoleSkillAbility);

// Plays three effects on release. The last one follows after a short delay in real time, even while the game is paused.
class ScissorsSkillAbility final : public ReleaseFlyPropSkillAbility {
public:
    static void Describe(Fields<ScissorsSkillAbility>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("boomFXId", &ScissorsSkillAbility::boomFXId_).Mark(EffectId);
        f("dustId", &ScissorsSkillAbility::dustId_).Mark(EffectId);
        f("dust2Id", &ScissorsSkillAbility::dust2Id_).Mark(EffectId);
    }

    void ReleaseEnter(const SkillArgs& args) override {
        ReleaseFlyPropSkillAbility::ReleaseEnter(args);
        // The routine runs on its own after this call, so the skill's state doesn't wait for the
        // delayed effect.
        Start(ShowEffects());
    }

    void ReleaseExit(const SkillArgs&) override { OutInvincible(); }

private:
    Routine ShowEffects() {
        ReleaseFX(boomFXId_);
        ReleaseFX(dustId_);
        co_await RealSeconds(0.1f);
        // The owner may have disappeared during the wait, and the effect needs its attachment
        // point.
        if (total) ReleaseFX(dust2Id_);
    }

    // The position is read at each call, so the delayed effect appears where the attachment point
    // is by then, not where the release took place.
    void ReleaseFX(std::string_view id) const { ReleaseOwnersEffect(*this, id, ReleasePoint(*this).Position(), 0.3f); }

    std::string boomFXId_, dustId_, dust2Id_;
};
REGISTER(ScissorsSkillAbility);

}  // namespace
}  // namespace tallivar
