#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

class CharacterTotalController;
class DamageBattleComponent;
class GraphValue;
struct Zone;

// Data that an AI keeps between updates. Both kinds of AI use it: state graphs and node graphs.

// Stores the target of an AI, and the object that is about to become its target.
class AITargetKeeper {
public:
    SceneObject* TarTrans() const { return tarTrans_.Get(); }
    // Set the AI's target, and forget the object that was about to become it. CurrentMissTime, which is meant for the seconds since the
    // target was last noticed, becomes 0 or -`time`, but nothing advances it
    void SetTarTrans(SceneObject* target) { SetTarget(target, 0); }
    void SetTarget(SceneObject* target, float time);
    void ClearTar() { tarTrans_ = nullptr; }
    void DropInactiveTarget();

    float missTarTime = 10;
    float CurrentMissTime() const { return currentMissTime_; }
    void ResetTime() { currentMissTime_ = 0; }

    // Seconds for which an object has to be noticed before it becomes the target. SeekReaction adds to the elapsed time, and NoSeekReaction
    // reduces it again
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

// Collects the hits that a character has taken since the last `Clear`.
class HurtWatch final : public Object {
public:
    void Watch(const CharacterTotalController& total);
    void Clear();

    // Returns whether one of the hits made the character flinch. Until the next such hit, further calls return false.
    bool TakeFlinch() { return std::exchange(isBeHurt_, false); }
    float Damage() const { return damage_; }
    const std::optional<BeHurtInfo>& Info() const { return info_; }

private:
    void OnHurt(DamageBattleComponent& damage, BeHurtInfo& info);

    bool isBeHurt_ = false;
    float damage_ = 0;
    std::optional<BeHurtInfo> info_;
};

// A random number from 0 to 1, by which one of several exits of a state is selected.
class AIDice {
public:
    void Roll();
    void Clear() { value_.reset(); }
    const std::optional<float>& CurrentRandomValue() const { return value_; }

    // Returns whether the number that `Roll` has drawn between 0 and 1 is at least `range.x` and less than `range.y`. If so, the number is
    // deleted, so that no other range matches it.
    bool CheckRange(Vec2 range);
    // Like CheckRange, but the range depends on the character's health or on its distance to a target. It is interpolated between two given
    // ranges
    bool CheckRangeByHealth(Vec2 atNone, Vec2 atFull, const CharacterTotalController& total);
    bool CheckRangeByDistance(Vec2 atNear, Vec2 atFar, Vec2 nearAndFar, const CharacterTotalController& total, const SceneObject* target);

private:
    std::optional<float> value_;
};

// A list of points that a character visits in a loop.
struct WayPoints {
    std::vector<Ref<SceneObject>> points;
    int index = 0;
    Ref<SceneObject> currentPoint;

    // Takes the points from a list of objects. The character first walks to the one at `index`.
    void Begin(const GraphValue& list);
    // Returns whether the point to which the character walks is within the zone around `position` + `offset`. If so, `index` changes to the
    // next point.
    bool Advance(Vec3 position, const Zone& zone, Vec3 offset = {});
};

}  // namespace tallivar
