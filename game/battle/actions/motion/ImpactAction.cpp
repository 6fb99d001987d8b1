#include "game/battle/actions/motion/ImpactAction.h"

#include "engine/assets/Layers.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void ImpactAction::Describe(Fields<ImpactAction>& f) { f("damage", &ImpactAction::damage); }
REGISTER(ImpactAction);

bool ImpactAction::CrashAhead(Vec3 direction, float distance) {
    const std::optional<RayHit> hit = Sweep(direction, distance);
    if (!hit) return false;

    auto* other = hit->collider->GetObject().InParents<CharacterTotalController>();
    const BeDamagedBattleComponent* body = other ? FirstHurtBody(*other) : nullptr;
    impactBattleObjectTrigger = body ? body->battleObject : nullptr;
    ImpactNormalDir = -Normalised(RemoveY(hit->normal));
    if (other) Hurt(*other);

    Total()->Extra()->FrozenFrame(frozenFrames, true, false);
    Total()->Extra()->FrozenMotorFrame(frozenFrames);
    onImpact.Raise(*this);
    return true;
}

// A sweep doesn't see what it starts in, so the sphere is a little smaller than the character and goes that much further.
std::optional<RayHit> ImpactAction::Sweep(Vec3 direction, float distance) const {
    const CharacterTotalController& total = *Total();
    const float skin = 0.1f * total.Radius();
    const PlacedShape sphere = PlacedShape::Sphere(total.Position() + Vec3(0, total.Height() / 2, 0), total.Radius() - skin);

    LayerMask solid;
    for (int layer = 0; layer < layerCount; ++layer) {
        if (Physics::LayersMeet(total.GetObject().Layer(), layer)) solid = solid | LayerMask::Of(layer);
    }
    const Ref<SceneObject> ignored[] = {total.GetObject(), repeller ? &repeller->GetObject() : nullptr};
    return Physics::Cast(sphere, direction, distance + skin, ColliderFilter(solid).SolidsOnly().Ignoring(ignored));
}

void ImpactAction::Hurt(CharacterTotalController& other) {
    if (damage && damage->AddBeBattleTotal(FirstHurtBody(other), &other)) damage->ManualDamage(other);
}

void ImpactAction::ResetAction() {
    preRepelDamageSource = nullptr;
    repeller = nullptr;
    impactBattleObjectTrigger = nullptr;
}

}  // namespace tallivar
