// Entities that create one character at a time, which dies when the caster dies.
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/skills/entities/SkillEntity.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/roles/RoleSource.h"
#include "game/battle/skills/entities/thrown/ThrownSkillEntity.h"

namespace tallivar {
namespace {

// Adds the creation of characters to any class of entity.
template <class Entity>
class RoleEntity : public Entity, public RoleSource {
public:
    static void Describe(Fields<RoleEntity>& f) {
        f.template Base<Entity>();
        f.template Base<RoleSource>();
        f.Operation("ReleaseBombBotEntity", &RoleEntity::ReleaseBombBotEntity);
    }

    void Init(SkillAbility* owner, bool needCopyTag) override {
        Entity::Init(owner, needCopyTag);
        DemandRole(*this);
    }

protected:
    void ReleaseEntity() { CreateTiedRole(*this, this->GetObject().Position()); }

private:
    void ReleaseBombBotEntity(Ref<Collider> hit) {
        if (ReleaseEffects(*this, hit.Get())) ReleaseEntity();
    }
};

// Is thrown, and creates its character where it lands.
class GroundedReleaseRoleSkillEntity final : public RoleEntity<ThrownSkillEntity> {};
REGISTER(GroundedReleaseRoleSkillEntity);

// Creates its character on release, and stays until the ability returns it to its pool.
class ImmediatelyReleaseRoleSkillEntity final : public RoleEntity<SkillEntityBase> {
public:
    void ReleaseEnter() override {
        RoleEntity::ReleaseEnter();
        ReleaseEntity();
        // Ends the release, because the ability only returns entities to the pool that aren't released.
        ReleaseEnd();
    }

private:
    void ReleaseUpdate() override {}
};
REGISTER(ImmediatelyReleaseRoleSkillEntity);

// Creates a character at the target's position after each interval.
class ContinueCreateRoleInTargetPosSkillEntity final : public RoleEntity<SkillEntity> {
public:
    static void Describe(Fields<ContinueCreateRoleInTargetPosSkillEntity>& f) {
        f.Base<RoleEntity>();
        f("interval", &ContinueCreateRoleInTargetPosSkillEntity::interval_);
    }

    void ReleaseEnter() override {
        sinceRole_ = 0;
        RoleEntity::ReleaseEnter();
    }

private:
    void ReleaseUpdate() override {
        sinceRole_ += Time::Delta();
        if (sinceRole_ >= interval_ && !IsTimeUp()) {
            sinceRole_ = 0;
            const SceneObject* target = Caster() ? CharacterTotalControllerUtility::GetAITarget(*Caster()) : nullptr;
            if (target) CreateTiedRole(*this, target->Position());
        }
        RoleEntity::ReleaseUpdate();
    }

    float interval_ = 1, sinceRole_ = 0;
};
REGISTER(ContinueCreateRoleInTargetPosSkillEntity);

}  // namespace
}  // namespace tallivar
