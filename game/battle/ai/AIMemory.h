#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

class CharacterTotalController;
class DamageBattleComponent;
class GraphValue;
class SceneObject;
struct Zone;

// What an AI remembers between ticks, in state graphs and node graphs alike.

// Its target, and the one that it is still reacting to.
class AITargetKeeper {
public:
    SceneObject* TarTrans() const { return tarTrans_.Get(); }
    // Both end a reaction. Nothing counts the time down
    void SetTarTrans(SceneObject* target) { SetTarget(target, 0); }
    void SetTarget(SceneObject* target, float time);
    void ClearTar() { tarTrans_ = nullptr; }
    void DropInactiveTarget();

    float missTarTime = 10;
    float CurrentMissTime() const { return currentMissTime_; }
    void ResetTime() { currentMissTime_ = 0; }

    // After `reactionTime` of seeking, the one that it reacts to becomes the target. Not seeking takes that time back
    float reactionTime = 0.75f;
    SceneObject* CurrentReactionTar() const { return currentReactionTar_.Get(); }
    void SetCurrentReactionTar(SceneObject* target) { currentReactionTar_ = target; }
    float CurrentReactionValue() const { return reactionTime > 0 ? currentReactionTime_ / reactionTime : 1; }
    void SeekReaction(float deltaTime);
    void NoSeekReaction(float deltaTime);
    void ClearReaction();
    Event<AITargetKeeper&> onReaction, onTargetGet;

protected:
    ~AITargetKeeper() = default;

private:
    Ref<SceneObject> tarTrans_, currentReactionTar_;
    float currentMissTime_ = 0, currentReactionTime_ = 0;
};

// The hits that a character has taken since the last `Clear`.
class HurtWatch final : public Object {
public:
    void Watch(const CharacterTotalController& total);
    void Clear();

    // Whether one of them made it flinch; asking forgets that.
    bool TakeFlinch() { return std::exchange(isBeHurt_, false); }
    float Damage() const { return damage_; }
    const std::optional<BeHurtInfo>& Info() const { return info_; }

private:
    void OnHurt(DamageBattleComponent& damage, BeHurtInfo& info);

    bool isBeHurt_ = false;
    float damage_ = 0;
    std::optional<BeHurtInfo> info_;
};

// One random number from 0 to 1, for which several ways out of a state compete.
class AIDice {
public:
    void Roll();
    void Clear() { value_.reset(); }
    const std::optional<float>& CurrentRandomValue() const { return value_; }

    // True if it lies in [x, y), which uses it up.
    bool CheckRange(Vec2 range);
    // The same with a range between two, by the character's health or by the distance to a target between `nearAndFar`
    bool CheckRangeByHealth(Vec2 atNone, Vec2 atFull, const CharacterTotalController& total);
    bool CheckRangeByDistance(Vec2 atNear, Vec2 atFar, Vec2 nearAndFar, const CharacterTotalController& total, const SceneObject* target);

private:
    std::optional<float> value_;
};

// Places that are walked in a circle.
struct WayPoints {
    std::vector<Ref<SceneObject>> points;
    int index = 0;
    Ref<SceneObject> currentPoint;

    // Takes a list of objects, and the one at `index` as current.
    void Begin(const GraphValue& list);
    // Counts on if the current point, seen from `position`, lies in the zone around the offset.
    bool Advance(Vec3 position, const Zone& zone, Vec3 offset = {});
};

}  // namespace tallivar
