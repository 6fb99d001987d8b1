#pragma once

#include <span>

#include "engine/core/FunctionRef.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

class CharacterTotalController;
class SceneObject;

enum class TagRelationOperation { And, Or };
ENUM_NAMES(TagRelationOperation, And, Or);

// The interface of a component that stores the target of a character's AI. It is at or below the character's root, and each kind of AI has
// one.
class IAITargetHolder {
public:
    virtual SceneObject* AITarget() const = 0;
    virtual void SetAITarget(SceneObject* target, float seconds) = 0;

protected:
    ~IAITargetHolder() = default;
};

// Functions to find other characters and the target of a character's AI.
class CharacterTotalControllerUtility {
public:
    // Returns whether the character has a tag, or all (`And`) or any (`Or`) of several tags. For an empty list, `And` returns true and `Or`
    // returns false
    static bool HasTag(const CharacterTotalController& total, EntityTag tag);
    static bool HasTag(const CharacterTotalController& total, std::span<const EntityTag> tags, TagRelationOperation operation);

    // The target of the character's AI. Without an AI, GetAITarget returns null and SetTarget does nothing
    static SceneObject* GetAITarget(const CharacterTotalController& total);
    static void SetTarget(CharacterTotalController& total, SceneObject* target, float seconds);

    // Find one of the run's enemies. Outside a run the result is null. At equal distance the first one found is returned. The functions for
    // the nearest enemy ignore the character itself and dead enemies
    static CharacterTotalController* GetNearestEnemy(const CharacterTotalController& total);
    static CharacterTotalController* GetNearestEnemy(
        const CharacterTotalController& total, float validRange,
        FunctionRef<bool(CharacterTotalController&)> isValid = [](CharacterTotalController&) { return true; });
    static CharacterTotalController* GetFacingNearestEnemyOrNearest(const CharacterTotalController& total);
    // GetFarthestEnemy can return a dead enemy. GetRandomEnemy can also return the character itself
    static CharacterTotalController* GetFarthestEnemy(const CharacterTotalController& total);
    static CharacterTotalController* GetRandomEnemy(const CharacterTotalController& total);
};

}  // namespace tallivar
