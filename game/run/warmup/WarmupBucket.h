#pragma once

#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// The ids of the assets that a part of a run will need.
struct WarmupBucket {
    // Add the ids that the marked fields of a described value, or of a tree of objects, contain
    void Add(ValueView value);
    void Add(const SceneObject& root);
    // Add the ids that a rule names, or those that an enhancement and its rules name
    void AddRule(int ruleId);
    void AddEnhancement(int enhanceId);

    IdSet projectiles, effects, skillEntities, creatures, clones, sounds;
};

}  // namespace tallivar
