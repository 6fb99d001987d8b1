/*
 * Creates an effect by id and starts it at the place of a hit, with the entity's scale and its up
 * axis turned against the gravity of the caster.
 */
#include "game/battle/skills/entities/ImpactEffect.h"

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/common/Transforms.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

FXBase* ReleaseImpactEffect(std::string_view id, const SkillEntityBase& entity, const Collider* hit) {
    FXBase* const effect = FXManager::CreateAssetFX(id, &entity);
    if (!effect) return nullptr;

    const SceneObject& object = entity.GetObject();
    const GravityMotor* motor = entity.Caster() ? entity.Caster()->Motor() : nullptr;
    // The z part of gravity is dropped, so the effect only turns within the xy plane. Gravity of
    // (0, -10, 0) gives an up of (0, 1, 0) and thus no turn.
    const Vec3 up = motor ? Normalised(-WithZ(motor->CurrentGravity(), 0)) : Vec3();
    const Quat upright = Equal(up, {}) ? Quat() : Quat(Vec3(0, 1, 0), up);
    effect->Release(hit ? hit->NearestPointOnBounds(object.Position()) : object.Position(), object.Scale(), upright);
    return effect;
}

}  // namespace tallivar
