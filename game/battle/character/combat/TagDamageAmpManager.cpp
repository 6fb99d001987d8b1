/*
 * Scales hit damage by tag. Rebuild copies the configured entries into base_, temporary changes
 * collect in deltas_, and ComputeMultiplier adds up both tables for a hit's tags.
 */
#include "game/battle/character/combat/TagDamageAmpManager.h"

#include "engine/core/Math.h"
#include "game/battle/hit/damage/BeHurtInfo.h"

namespace tallivar {

void TagDamageAmpManager::Rebuild() {
    base_.clear();
    for (const TagEntry& entry : entries) base_[entry.Tag] = {entry.AddRate, entry.MulRate};
}

void TagDamageAmpManager::Reset() {
    Rebuild();
    for (const TagEntry& entry : entries) deltas_.erase(entry.Tag);
}

// A tag without an entry starts at 0. Changes here count from the next hit on, without a Rebuild.
void TagDamageAmpManager::AddAddDelta(ProjectileTag tag, float delta) { deltas_[tag].add += delta; }
void TagDamageAmpManager::AddMulDelta(ProjectileTag tag, float delta) { deltas_[tag].mul += delta; }

float TagDamageAmpManager::ComputeMultiplier(std::span<const ProjectileTag> tags) const {
    if (!enabledGlobally) return 1;
    Rates sum;
    for (const ProjectileTag tag : tags) {
        for (const auto* table : {&base_, &deltas_}) {
            const auto found = table->find(tag);
            if (found == table->end()) continue;
            sum.add += found->second.add;
            sum.mul += found->second.mul;
        }
    }
    // Rates of one kind are summed before multiplying: two add rates of 0.5 and a multiply rate of
    // 0.2 give 1.2 × 2 = 2.4.
    return (1 + sum.mul) * (1 + sum.add);
}

void TagDamageAmpManager::ApplyToDamageInfo(DamageInfo& info, std::span<const ProjectileTag> tags) const {
    const float multiplier = ComputeMultiplier(tags);
    if (!Approximately(multiplier, 1)) info.SetDamageRate(info.DamageRate() * multiplier);
}

}  // namespace tallivar
