#pragma once

#include <span>

#include "game/battle/character/EntityTag.h"

namespace tallivar {

class CharacterTotalController;

enum class FindTargetType { FacingNearest, AroundNearest, FacingFarthest, AroundFarthest, None };
ENUM_NAMES(FindTargetType, FacingNearest, AroundNearest, FacingFarthest, AroundFarthest, None);

// Finds a character's target in the registry. Results are cached per character and search type for one frame.
class TargetUtility {
public:
    // Returns a living, active character closer than `range`. That can be a hidden one, or `origin` itself. A second call in the same frame
    // returns the cached result even if its tags or range differ, so the caller has to check these.
    static CharacterTotalController* GetTarget(CharacterTotalController& origin, FindTargetType type, std::span<const EntityTag> tags,
                                               float range);

    // Access to the cache, for other searches. Returns null if nothing was found in this frame
    static CharacterTotalController* Remembered(const CharacterTotalController& origin, FindTargetType type);
    static void Remember(CharacterTotalController& origin, FindTargetType type, CharacterTotalController* target);
};

}  // namespace tallivar
