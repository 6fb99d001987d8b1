#include "game/battle/skills/abilities/SkillPlaces.h"

#include "engine/core/scene/SceneObject.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/common/geometry/Ground.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

SceneObject& OwnersPoint(const SkillAbility& ability, std::string_view name) {
    const CharacterTotalController& owner = *ability.total;
    return owner.pointManager ? owner.pointManager->GetPoint(name) : owner.GetObject();
}

SceneObject& ReleasePoint(const SkillAbility& ability) { return OwnersPoint(ability, ability.skillID); }

SceneObject* AITargetOf(const SkillAbility& ability) { return CharacterTotalControllerUtility::GetAITarget(*ability.total); }

Vec3 LandingPlace(const SkillAbility& ability) {
    const SceneObject* target = AITargetOf(ability);
    return RemoveY(target ? target->Position() : GetRandomPos(ability.total->Position(), 10));
}

std::optional<Vec3> WayToAITarget(const SkillAbility& ability, const SceneObject& point) {
    const SceneObject* target = AITargetOf(ability);
    const Vec3 way = target ? Normalised(RemoveY(target->Position() - point.Position())) : Vec3();
    return way == Vec3() ? std::nullopt : std::optional(way);
}

void ReleaseOwnersEffect(const SkillAbility& ability, std::string_view id, Vec3 place, float inFront) {
    FXBase* const effect = FXManager::CreateAssetFX(id, &ability);
    if (!effect) return;
    const CharacterTotalController& owner = *ability.total;
    effect->Release(place - Vec3(0, 0, inFront), owner.GetObject().Scale() * Vec3(owner.Facing(), 1, 1),
                    owner.Motor() ? owner.Motor()->GravityRotate() : Quat());
}

}  // namespace tallivar
