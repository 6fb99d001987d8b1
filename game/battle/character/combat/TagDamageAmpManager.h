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

    // The base rates. Changes apply after the next `Rebuild`. If a tag has several entries, the last one applies.
    std::vector<TagEntry> entries;
    bool enabledGlobally = true;

    void Rebuild();
    // Applies `entries`, and resets the additional rates of the tags in them.
    void Reset();

    // Additional rates on top of the base rates
    void AddAddDelta(ProjectileTag tag, float delta);
    void AddMulDelta(ProjectileTag tag, float delta);
    void RemoveAddDelta(ProjectileTag tag, float delta) { AddAddDelta(tag, -delta); }
    void RemoveMulDelta(ProjectileTag tag, float delta) { AddMulDelta(tag, -delta); }

    // Returns (1 + sum of multiply rates) × (1 + sum of add rates). A tag that is listed twice counts twice.
    float ComputeMultiplier(std::span<const ProjectileTag> tags) const;
    void ApplyToDamageInfo(DamageInfo& info, std::span<const ProjectileTag> tags) const;

private:
    struct Rates {
        float add = 0, mul = 0;
    };
    std::map<ProjectileTag, Rates> base_, deltas_;
};

}  // namespace tallivar
