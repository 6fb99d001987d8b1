#include "game/battle/skills/entities/thrown/ParabolicThrowSkillEntity.h"

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/SecondEntity.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {
namespace {

// Leaves an effect and another entity where it lands.
class ParabolicOnGroundReleaseEntityEntity final : public ParabolicThrowSkillEntity {
public:
    static void Describe(Fields<ParabolicOnGroundReleaseEntityEntity>& f) {
        f.Base<ParabolicThrowSkillEntity>();
        f("fxPair", &ParabolicOnGroundReleaseEntityEntity::fxPair_).Mark(EffectId);
        f("releaseEntityID", &ParabolicOnGroundReleaseEntityEntity::releaseEntityID_).Mark(SkillEntityId);
    }

    void Init(SkillAbility* owner, bool needCopyTag) override {
        ParabolicThrowSkillEntity::Init(owner, needCopyTag);
        newEntity_.Load(releaseEntityID_, *this);
    }

    void OnGround(Ref<Collider> hit) override {
        SceneObject& object = GetObject();
        if (FXBase* effect = FXManager::CreateAssetFX(fxPair_, this)) {
            effect->Release(object.Position() - Vec3(0, 0, 0.2f), object.Scale(), effect->GetObject().Rotation());
        }
        newEntity_.Release(*this);
        ParabolicThrowSkillEntity::OnGround(hit);
    }

private:
    void Clear() override {
        newEntity_.GiveBack();
        ParabolicThrowSkillEntity::Clear();
    }

    std::string fxPair_, releaseEntityID_;
    SecondEntity newEntity_;
};
REGISTER(ParabolicOnGroundReleaseEntityEntity);

}  // namespace

void ParabolicThrowSkillEntity::Describe(Fields<ParabolicThrowSkillEntity>& f) {
    f.Base<ThrownSkillEntity>();
    f.Operation("OnGround", &ParabolicThrowSkillEntity::OnGround);
}
REGISTER(ParabolicThrowSkillEntity);

void ParabolicThrowSkillEntity::Init(SkillAbility* owner, bool needCopyTag) {
    ThrownSkillEntity::Init(owner, needCopyTag);
    if (validTrigger) validTrigger->ownerTotal = Caster();
    if (inValidTrigger) inValidTrigger->ownerTotal = Caster();
}

void ParabolicThrowSkillEntity::OnGround(Ref<Collider>) {
    const Loan self(this);
    if (const std::function<void()> onGround = onGround_) onGround();
    if (self) ReleaseEnd();
}

void ParabolicThrowSkillEntity::Fly() {
    // The floor has no collider, so the volumes don't detect it.
    if (const Vec3 place = GetObject().Position(); place.y <= 0 && motor && motor->WorldVelocity().y < 0) {
        GetObject().SetPosition({place.x, 0, place.z});
        return OnGround(nullptr);
    }
    if (const Vec3 velocity = motor ? motor->WorldVelocity() : Vec3(); !Equal(velocity, {})) {
        const float fromDown = AngleBetween({0, -1, 0}, velocity);
        const Quat now = GetObject().Rotation(), goal = AngleAxis(90 + (velocity.x > 0 ? -fromDown : fromDown), {0, 1, 0});
        const float apart = Degrees(2 * std::acos(std::min(std::abs(glm::dot(now, goal)), 1.f)));
        const float turn = 360 * Time::Delta();
        GetObject().SetRotation(apart <= turn ? goal : glm::slerp(now, goal, turn / apart));
    }
    ThrownSkillEntity::Fly();
}

void ParabolicThrowSkillEntity::Clear() {
    ThrownSkillEntity::Clear();
    onGround_ = nullptr;
}

}  // namespace tallivar
