/*
 * Picks the enemy at which a throw is aimed. ChooseAimTarget filters a sensor's detections with
 * CanBeAimedAt, turns each remaining enemy into an AimCandidate, and maps the index that
 * SelectEnemy returns back to a character. SelectEnemy reads nothing but the candidates, apart
 * from a random roll for some ties, which TieRank classifies.
 */
#include "game/battle/skills/abilities/throws/AimTarget.h"

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/HurtBodies.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Lists.h"
#include "game/common/RandomValues.h"
#include "game/common/SimplePool.h"

namespace tallivar {
namespace {

// Returns the rank of the first criterion by which a candidate is preferred to an equally near one, 1 being the best. Empty if no criterion
// up to `rank` applies.
std::optional<int> TieRank(const AimCandidate& candidate, float chosenHealth, int rank) {
    // Facing the same way as the owner means that an enemy in front has its back to the owner. The
    // order of the array is the order of preference.
    const bool same = candidate.facesSameWay;
    const bool reasons[] = {candidate.health < chosenHealth && same,
                            candidate.health < chosenHealth && !same,
                            candidate.maxHealth < chosenHealth && same,
                            candidate.maxHealth < chosenHealth && !same,
                            Approximately(candidate.health, chosenHealth) && same,
                            Approximately(candidate.maxHealth, chosenHealth) && !same};
    for (int reason = 1; reason <= std::min<int>(rank, std::size(reasons)); ++reason) {
        if (reasons[reason - 1]) return reason;
    }
    return std::nullopt;
}

bool CanBeAimedAt(const CharacterTotalController& owner, const CharacterTotalController& other) {
    // The last condition compares x only, so depth and height don't matter. With the owner at x =
    // 2 facing -1, an enemy at x = 5 gives 3 * -1 = -3 and is rejected. An enemy at exactly the
    // owner's x gives 0 and is rejected too.
    return other.HasTag(EntityTag::Enemy) && other.entityTags.HasAny(owner.status->attackList) && !other.status->isHide &&
           other.GetObject().IsActive() && HasDamageableBody(other) && (other.Position().x - owner.Position().x) * owner.Facing() > 0;
}

float ShieldOf(const CharacterTotalController& total) {
    // A character without a skill manager, or without this ability, counts as having no shield.
    const auto* shield = total.skillManager ? dynamic_cast<ExtraHPSkillAbility*>(total.skillManager->FindSkillAbilty("ExtraHP")) : nullptr;
    return shield ? shield->CurrentExtraHP() : 0;
}

}  // namespace

int SelectEnemy(std::span<const AimCandidate> candidates) {
    constexpr int firstRankByCoin = 5;
    int selected = -1, rank = std::numeric_limits<int>::max();
    // A squared distance above 9999, about 100 units, is never selected, so the result can be -1
    // even if there are candidates.
    float distance = 9999, health = std::numeric_limits<float>::max();
    for (int index = 0; index < std::ssize(candidates); ++index) {
        const AimCandidate& candidate = candidates[index];
        // A strictly nearer candidate wins without any look at health. For squared distances 25,
        // 16 and 16 with health 80, 100 and 60, the second replaces the first, and the third
        // replaces the second by rank 1 or 2.
        if (candidate.squaredDistance >= distance) {
            const std::optional<int> tie =
                Approximately(candidate.squaredDistance, distance) ? TieRank(candidate, health, rank) : std::nullopt;
            if (!tie) continue;
            rank = *tie;
            if (rank >= firstRankByCoin && !Roll(50, 0, 100)) continue;
        }
        selected = index;
        distance = candidate.squaredDistance;
        health = candidate.health;
    }
    return selected;
}

CharacterTotalController* ChooseAimTarget(const CharacterTotalController& owner, std::span<const SensorSignal> detections) {
    Scratch<CharacterTotalController*> enemies;
    Scratch<AimCandidate> candidates;
    for (const SensorSignal& detection : detections) {
        auto* const enemy = detection.object ? detection.object->Get<CharacterTotalController>() : nullptr;
        if (!enemy || !CanBeAimedAt(owner, *enemy)) continue;
        const float shield = ShieldOf(*enemy);
        // Both lists grow together, after all checks, so that an index into the candidates is also
        // valid for the enemies.
        enemies->push_back(enemy);
        candidates->push_back({SquaredLength(enemy->Position() - owner.Position()), enemy->status->HP() + shield,
                               enemy->status->MaxHP() + shield, enemy->Facing() == owner.Facing()});
    }
    return GetValueFromArray(*enemies, SelectEnemy(*candidates));
}

}  // namespace tallivar
