#include "game/battle/skills/entities/thrown/ThrownSkillEntity.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"

namespace tallivar {

Vec3 LaunchVelocity(Vec3 begin, Vec3 end, Vec3 gravity, float time, float verticalOffset) {
    time = std::max(time, Time::step);
    const Vec3 down = Normalised(gravity), way = end - begin;
    const Vec3 vertical = down * glm::dot(way, down);
    const float rising = glm::length(gravity) * time / 2 - glm::length(vertical - down * verticalOffset) / time;
    return (way - vertical) / time - down * rising;
}

void ThrownSkillEntity::Describe(Fields<ThrownSkillEntity>& f) {
    f.Base<FlyingPropSkillEntity>();
    f("arriveTime", &ThrownSkillEntity::arriveTime);
    f("arriveVeriOffset", &ThrownSkillEntity::arriveVeriOffset);
}

Vec3 ThrownSkillEntity::Gravity() const {
    if (const CustomGravityRigidbody* custom = CustomBody()) {
        const GravityMotor* thrower = Caster() ? Caster()->Motor() : nullptr;
        return (thrower ? thrower->CurrentRealGravity() : Physics::Gravity()) * custom->GravityRate();
    }
    const auto* body = Get<Body>();
    return body && body->UsesGravity() ? body->OwnGravity().value_or(Physics::Gravity()) : Vec3();
}

void ThrownSkillEntity::SetThrowForce(Vec3 begin, Vec3 end) {
    currentForce_ = LaunchVelocity(begin, end, Gravity(), arriveTime.FinalValue(), arriveVeriOffset);
}

void ThrownSkillEntity::SetTrans(SceneObject& point) {
    SkillEntityBase::SetTrans(point);
    Launch(currentForce_);
}

void ThrownSkillEntity::Clear() {
    FlyingPropSkillEntity::Clear();
    currentForce_ = {};
}

}  // namespace tallivar
