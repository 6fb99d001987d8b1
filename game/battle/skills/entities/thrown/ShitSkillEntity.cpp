#include "game/battle/skills/entities/thrown/ShitSkillEntity.h"

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Body.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

void ShitSkillEntity::Describe(Fields<ShitSkillEntity>& f) {
    f.Base<FlyingPropSkillEntity>();
    f("rotateSpeed", &ShitSkillEntity::rotateSpeed);
    f.Operation("ReleasePoolEntity", &ShitSkillEntity::ReleasePoolEntity);
    f.Operation("RecoverPoolEntity", &ShitSkillEntity::RecoverPoolEntity);
}
REGISTER(ShitSkillEntity);

// Sets the spin here and not in SetTrans, because the body doesn't keep a spin while it is inactive.
void ShitSkillEntity::ReleaseEnter() {
    FlyingPropSkillEntity::ReleaseEnter();
    if (!motor || !motor->body) return;
    constexpr Vec3 halfTurn{0, 0, 180};
    const Quat turned = FromAngles(ToAngles(motor->VelocityRotate()) - halfTurn);
    GetObject().SetRotation(turned);
    motor->body->SetSpin(Normalised(ToAngles(turned) - halfTurn) * rotateSpeed.FinalValue());
}

void ShitSkillEntity::Clear() {
    poolEntity.GiveBack();
    FlyingPropSkillEntity::Clear();
}

}  // namespace tallivar
