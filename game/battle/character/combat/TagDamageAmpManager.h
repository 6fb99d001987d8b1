#pragma once

#include <map>
#include <span>
#include <vector>

namespace tallivar {

enum class ProjectileTag;
class DamageInfo;

// Raises the damage of hits by their damage tags. Each run has one.
class TagDamageAmpManager {
public:
    struct TagEntry {
        ProjectileTag Tag{};
        float AddRate = 0, MulRate = 0;
    };

    // They count after the next `Rebuild`; of two for one tag, the later.
    std::vector<TagEntry> entries;
    bool enabledGlobally = true;

    void Rebuild();
    // Rebuilds, and drops the deltas of the tags that have an entry.
    void Reset();

    // Deltas on top of the entries
    void AddAddDelta(ProjectileTag tag, float delta);
    void AddMulDelta(ProjectileTag tag, float delta);
    void RemoveAddDelta(ProjectileTag tag, float delta) { AddAddDelta(tag, -delta); }
    void RemoveMulDelta(ProjectileTag tag, float delta) { AddMulDelta(tag, -delta); }

    // (1 + the sum of the multiply rates) × (1 + the sum of the add rates). A tag listed twice counts twice.
    float ComputeMultiplier(std::span<const ProjectileTag> tags) const;
    void ApplyToDamageInfo(DamageInfo& info, std::span<const ProjectileTag> tags) const;

private:
    struct Rates {
        float add = 0, mul = 0;
    };
    std::map<ProjectileTag, Rates> base_, deltas_;
};

}  // namespace tallivar
