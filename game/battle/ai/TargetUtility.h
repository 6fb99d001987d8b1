#pragma once

#include <span>

#include "game/battle/character/EntityTag.h"

namespace tallivar {

class CharacterTotalController;

enum class FindTargetType { FacingNearest, AroundNearest, FacingFarthest, AroundFarthest, None };
ENUM_NAMES(FindTargetType, FacingNearest, AroundNearest, FacingFarthest, AroundFarthest, None);

// Finds a target for a character among all characters of the battle. For each search type, the result is kept until the end of the frame.
class TargetUtility {
public:
    // Returns a living, active character closer than `range`, or null. That can also be a hidden one, or `origin` itself. A second call
    // with the same type in the same frame returns the same result, even if `tags` or `range` differ, so the caller has to check these.
    static CharacterTotalController* GetTarget(CharacterTotalController& origin, FindTargetType type, std::span<const EntityTag> tags,
                                               float range);

    // Read and write the result that is kept for this frame, so that other searches can use it too. Returns null if nothing was found in
    // this frame
    static CharacterTotalController* Remembered(const CharacterTotalController& origin, FindTargetType type);
    static void Remember(CharacterTotalController& origin, FindTargetType type, CharacterTotalController* target);
};

}  // namespace tallivar
