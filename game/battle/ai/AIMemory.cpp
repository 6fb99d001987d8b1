#include "game/battle/ai/AIMemory.h"

#include "engine/core/scene/SceneObject.h"
#include "engine/graph/GraphValue.h"
#include "game/battle/ai/Zone.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

// ---- Target

void AITargetKeeper::SetTarget(SceneObject* target, float time) {
    tarTrans_ = target;
    currentMissTime_ = -time;
    ClearReaction();
}

void AITargetKeeper::DropInactiveTarget() {
    if (tarTrans_ && !tarTrans_->IsActiveSelf()) SetTarTrans(nullptr);
}

void AITargetKeeper::SeekReaction(float deltaTime) {
    if (currentReactionTime_ < reactionTime) {
        currentReactionTime_ += deltaTime;
        return;
    }
    SetTarTrans(CurrentReactionTar());
    onTargetGet.Raise(*this);
}

void AITargetKeeper::NoSeekReaction(float deltaTime) {
    if ((currentReactionTime_ -= deltaTime) <= 0) ClearReaction();
}

void AITargetKeeper::ClearReaction() {
    currentReactionTar_ = nullptr;
    currentReactionTime_ = 0;
}

// ---- Hits

void HurtWatch::Watch(const CharacterTotalController& total) {
    if (!total.battleObjectManager) return;
    for (const BattleBeDamagedObject& body : total.battleObjectManager->bodyList) {
        if (body.beDamaged) body.beDamaged->onHurted.Add(this, &HurtWatch::OnHurt);
    }
}

void HurtWatch::Clear() {
    isBeHurt_ = false;
    damage_ = 0;
    info_.reset();
}

void HurtWatch::OnHurt(DamageBattleComponent&, BeHurtInfo& info) {
    isBeHurt_ |= info.type == HurtType::BeHurt;
    damage_ += std::max(info.TotalValue(), 0.f);
    info_ = info;
}

// ---- Random number

void AIDice::Roll() { value_ = Range(0.f, 1.f); }

bool AIDice::CheckRange(Vec2 range) {
    if (!value_ || *value_ < range.x || *value_ >= range.y) return false;
    value_.reset();
    return true;
}

bool AIDice::CheckRangeByHealth(Vec2 atNone, Vec2 atFull, const CharacterTotalController& total) {
    return total.status && CheckRange(Lerp(atNone, atFull, total.status->HPRATE()));
}

bool AIDice::CheckRangeByDistance(Vec2 atNear, Vec2 atFar, Vec2 nearAndFar, const CharacterTotalController& total,
                                  const SceneObject* target) {
    if (!target) return false;
    const float distance = glm::length(RemoveY(target->Position() - total.Position()));
    return CheckRange(Lerp(atNear, atFar, InverseLerp(nearAndFar.x, nearAndFar.y, distance)));
}

// ---- Way points

void WayPoints::Begin(const GraphValue& list) {
    points.clear();
    for (const GraphValue& item : list.Items()) points.emplace_back(item.AsObject<SceneObject>());
    if (!points.empty()) index %= static_cast<int>(points.size());
    currentPoint = points.empty() ? nullptr : points[index];
}

bool WayPoints::Advance(Vec3 position, const Zone& zone, Vec3 offset) {
    if (!currentPoint || !zone.Contains(currentPoint->Position() - position - offset)) return false;
    ++index;
    return true;
}

}  // namespace tallivar
