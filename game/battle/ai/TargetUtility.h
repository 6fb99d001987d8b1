#pragma once

#include <span>

#include "game/battle/character/EntityTag.h"

namespace tallivar {

class CharacterTotalController;

enum class FindTargetType { FacingNearest, AroundNearest, FacingFarthest, AroundFarthest, None };
ENUM_NAMES(FindTargetType, FacingNearest, AroundNearest, FacingFarthest, AroundFarthest, None);

// Searches the registry for a character's target, once for each character, kind of search and frame.
class TargetUtility {
public:
    // Candidates are alive and active, lie strictly within the range, and may be hidden or the origin itself. A second call in the same
    // frame returns the same whatever its tags and range, so test the result again.
    static CharacterTotalController* GetTarget(CharacterTotalController& origin, FindTargetType type, std::span<const EntityTag> tags,
                                               float range);

    // The memo itself, for those who do their own search. Null if nothing was found in this frame
    static CharacterTotalController* Remembered(const CharacterTotalController& origin, FindTargetType type);
    static void Remember(CharacterTotalController& origin, FindTargetType type, CharacterTotalController* target);
};

}  // namespace tallivar
