#pragma once

#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// The ids of what some part of a run will need.
struct WarmupBucket {
    // What the marked fields of a described value name, or those of a tree of objects
    void Add(ValueView value);
    void Add(const SceneObject& root);
    // What a rule names, or an enhancement with its rules
    void AddRule(int ruleId);
    void AddEnhancement(int enhanceId);

    IdSet projectiles, effects, skillEntities, creatures, clones, sounds;
};

}  // namespace tallivar
