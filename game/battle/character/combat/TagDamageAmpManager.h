#pragma once

#include <map>
#include <span>
#include <vector>

namespace tallivar {

enum class ProjectileTag;
class DamageInfo;

// Increases the damage of hits by their damage tags. Each run has its own manager.
class TagDamageAmpManager {
public:
    struct TagEntry {
        ProjectileTag Tag{};
        float AddRate = 0, MulRate = 0;
    };

    // The damage increase for each damage tag of a hit, where 0.5 means 50 % more. Changes apply after the next `Rebuild`. If a tag has
    // several entries, the last one applies.
    std::vector<TagEntry> entries;
    bool enabledGlobally = true;

    void Rebuild();
    // Applies `entries`, and removes what `AddAddDelta` and `AddMulDelta` have added for the tags in them.
    void Reset();

    // Increase the damage of hits with this tag in addition to `entries`. A `delta` of 0.5 means 50 % more
    void AddAddDelta(ProjectileTag tag, float delta);
    void AddMulDelta(ProjectileTag tag, float delta);
    void RemoveAddDelta(ProjectileTag tag, float delta) { AddAddDelta(tag, -delta); }
    void RemoveMulDelta(ProjectileTag tag, float delta) { AddMulDelta(tag, -delta); }

    // Returns the damage factor for a hit with these tags: (1 + sum of their multiply rates) × (1 + sum of their add rates). A tag that is
    // listed twice counts twice.
    float ComputeMultiplier(std::span<const ProjectileTag> tags) const;
    void ApplyToDamageInfo(DamageInfo& info, std::span<const ProjectileTag> tags) const;

private:
    struct Rates {
        float add = 0, mul = 0;
    };
    std::map<ProjectileTag, Rates> base_, deltas_;
};

}  // namespace tallivar
