#pragma once

#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// The ids of the assets that a part of a run will need.
struct WarmupBucket {
    // Add what the marked fields of a described value, or of a tree of objects, name
    void Add(ValueView value);
    void Add(const SceneObject& root);
    // Add what a rule names, or an enhancement with its rules
    void AddRule(int ruleId);
    void AddEnhancement(int enhanceId);

    IdSet projectiles, effects, skillEntities, creatures, clones, sounds;
};

}  // namespace tallivar
