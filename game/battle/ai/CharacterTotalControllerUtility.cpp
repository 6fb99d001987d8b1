#include "game/battle/ai/CharacterTotalControllerUtility.h"

#include <algorithm>
#include <limits>

#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/Lists.h"
#include "game/run/registries/VSEnemyTotalController.h"

namespace tallivar {
namespace {

constexpr float anyRange = std::numeric_limits<float>::max();

}  // namespace

bool CharacterTotalControllerUtility::HasTag(const CharacterTotalController& total, EntityTag tag) { return total.HasTag(tag); }

bool CharacterTotalControllerUtility::HasTag(const CharacterTotalController& total, std::span<const EntityTag> tags,
                                             TagRelationOperation operation) {
    const auto isCarried = [&](EntityTag tag) { return total.HasTag(tag); };
    return operation == TagRelationOperation::And ? std::ranges::all_of(tags, isCarried) : std::ranges::any_of(tags, isCarried);
}

SceneObject* CharacterTotalControllerUtility::GetAITarget(const CharacterTotalController& total) {
    return total.aiTargetHolder ? total.aiTargetHolder->AITarget() : nullptr;
}

void CharacterTotalControllerUtility::SetTarget(CharacterTotalController& total, SceneObject* target, float seconds) {
    if (total.aiTargetHolder) total.aiTargetHolder->SetAITarget(target, seconds);
}

CharacterTotalController* CharacterTotalControllerUtility::GetNearestEnemy(const CharacterTotalController& total) {
    return GetNearestEnemy(total, anyRange);
}

CharacterTotalController* CharacterTotalControllerUtility::GetNearestEnemy(const CharacterTotalController& total, float validRange,
                                                                           FunctionRef<bool(CharacterTotalController&)> isValid) {
    CharacterTotalController* nearest = nullptr;
    float shortest = anyRange;
    for (CharacterTotalController* enemy : EnemiesOfRun()) {
        if (enemy == &total || enemy->IsDead() || !isValid(*enemy)) continue;
        const float distance = glm::distance(enemy->Position(), total.Position());
        if (distance >= shortest || distance > validRange) continue;
        nearest = enemy;
        shortest = distance;
    }
    return nearest;
}

CharacterTotalController* CharacterTotalControllerUtility::GetFacingNearestEnemyOrNearest(const CharacterTotalController& total) {
    const auto isInFront = [&](CharacterTotalController& enemy) { return (enemy.Position().x - total.Position().x) * total.Facing() >= 0; };
    CharacterTotalController* inFront = total.skeletonAnimator ? GetNearestEnemy(total, anyRange, isInFront) : nullptr;
    return inFront ? inFront : GetNearestEnemy(total);
}

CharacterTotalController* CharacterTotalControllerUtility::GetFarthestEnemy(const CharacterTotalController& total) {
    CharacterTotalController* farthest = nullptr;
    float longest = -1;
    for (CharacterTotalController* enemy : EnemiesOfRun()) {
        if (enemy == &total) continue;
        const float distance = glm::distance(enemy->Position(), total.Position());
        if (distance <= longest) continue;
        farthest = enemy;
        longest = distance;
    }
    return farthest;
}

CharacterTotalController* CharacterTotalControllerUtility::GetRandomEnemy(const CharacterTotalController&) {
    const TotalList enemies = EnemiesOfRun();
    return enemies->empty() ? nullptr : GetRandom(*enemies);
}

}  // namespace tallivar
