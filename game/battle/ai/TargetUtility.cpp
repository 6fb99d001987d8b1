/*
 * Picks the nearest or farthest living character around another one and remembers it for the
 * frame. A search first asks the origin's memo, then goes through the candidates once, and finally
 * writes its result back. The memo lies in the character itself and counts only while its frame
 * number equals the current one, so nothing has to clear it at the end of a frame.
 */
#include "game/battle/ai/TargetUtility.h"

#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {
namespace {

// Filters out candidates that walk towards the origin. The first candidate decides whether the filter is on.
class FacingPreference {
public:
    bool PassesOver(const CharacterTotalController& candidate, Vec3 offset, bool isFirst) {
        const Vec2 push = candidate.Motor() ? candidate.Motor()->PushVe() : Vec2();
        // If the first candidate has an offset.x of 3 and a push.x of 1, it walks away and the
        // filter goes on. A later one with 2 and -1 gives -2 and is passed over.
        if (isFirst) isOn_ = offset.x * push.x >= 0;
        return !isFirst && isOn_ && (offset.x * push.x < 0 || offset.z * push.y < 0);
    }

private:
    bool isOn_ = false;
};

// Also guards the index into `memo.found`, and relies on `None` being the last member.
bool IsSearchKind(FindTargetType type) { return type >= FindTargetType::FacingNearest && type < FindTargetType::None; }

}  // namespace

CharacterTotalController* TargetUtility::GetTarget(CharacterTotalController& origin, FindTargetType type, std::span<const EntityTag> tags,
                                                   float range) {
    if (!IsSearchKind(type)) return nullptr;
    if (CharacterTotalController* remembered = Remembered(origin, type)) return remembered;

    const bool wantsFarthest = type == FindTargetType::FacingFarthest || type == FindTargetType::AroundFarthest;
    FacingPreference preference;
    CharacterTotalController* best = nullptr;
    float bestDistance = 0;
    for (CharacterTotalController* candidate : FindTotalManager::Instance()->QueryTargetsRecycle({.tags = tags, .onlyLiving = true})) {
        const Vec3 offset = candidate->Position() - origin.Position();
        const float distance = glm::length(offset);
        // `best` is null only until the first candidate within range, which is therefore accepted
        // in any case and sets the filter.
        if (distance >= range || (type == FindTargetType::FacingNearest && preference.PassesOver(*candidate, offset, !best))) continue;
        // At equal distances, the earlier candidate stays.
        if (best && (wantsFarthest ? distance <= bestDistance : distance >= bestDistance)) continue;
        best = candidate;
        bestDistance = distance;
    }
    // A null result reads like no result, so the next call in this frame searches again.
    Remember(origin, type, best);
    return best;
}

CharacterTotalController* TargetUtility::Remembered(const CharacterTotalController& origin, FindTargetType type) {
    const auto& memo = origin.targetMemo;
    return IsSearchKind(type) && memo.frame == Time::Frame() ? memo.found[static_cast<size_t>(type)].Get() : nullptr;
}

void TargetUtility::Remember(CharacterTotalController& origin, FindTargetType type, CharacterTotalController* target) {
    auto& memo = origin.targetMemo;
    // Replaces the whole memo, so that older results of the other types don't pass as current.
    if (memo.frame != Time::Frame()) memo = {.frame = Time::Frame()};
    if (IsSearchKind(type)) memo.found[static_cast<size_t>(type)] = target;
}

}  // namespace tallivar
