#pragma once

#include <span>

#include "engine/core/FunctionRef.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

class CharacterTotalController;
class SceneObject;

enum class TagRelationOperation { And, Or };
ENUM_NAMES(TagRelationOperation, And, Or);

// A component at or below a character's root that keeps its AI's target. Each kind of AI implements this.
class IAITargetHolder {
public:
    virtual SceneObject* AITarget() const = 0;
    virtual void SetAITarget(SceneObject* target, float seconds) = 0;

protected:
    ~IAITargetHolder() = default;
};

// The characters that a character acts on.
class CharacterTotalControllerUtility {
public:
    // With no tags at all, `And` holds and `Or` doesn't
    static bool HasTag(const CharacterTotalController& total, EntityTag tag);
    static bool HasTag(const CharacterTotalController& total, std::span<const EntityTag> tags, TagRelationOperation operation);

    // The target of its AI. A character without one has none, and ignores a new one
    static SceneObject* GetAITarget(const CharacterTotalController& total);
    static void SetTarget(CharacterTotalController& total, SceneObject* target, float seconds);

    // Searches among the run's enemies; null without a run. Of equals the earlier one wins.
    // These three pass over the character itself and the dead
    static CharacterTotalController* GetNearestEnemy(const CharacterTotalController& total);
    static CharacterTotalController* GetNearestEnemy(
        const CharacterTotalController& total, float validRange,
        FunctionRef<bool(CharacterTotalController&)> isValid = [](CharacterTotalController&) { return true; });
    static CharacterTotalController* GetFacingNearestEnemyOrNearest(const CharacterTotalController& total);
    // This one may answer a dead enemy, and the last also the character itself
    static CharacterTotalController* GetFarthestEnemy(const CharacterTotalController& total);
    static CharacterTotalController* GetRandomEnemy(const CharacterTotalController& total);
};

}  // namespace tallivar
