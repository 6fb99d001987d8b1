#pragma once

#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// The ids of the assets that a part of a run will need.
struct WarmupBucket {
    // Add the ids of all assets that a described value, or a tree of objects, refers to. Fields with such ids have a mark from
    // common/Marks.h
    void Add(ValueView value);
    void Add(const SceneObject& root);
    // Add the ids of the assets that a rule refers to, or an enhancement with its rules
    void AddRule(int ruleId);
    void AddEnhancement(int enhanceId);

    IdSet projectiles, effects, skillEntities, creatures, clones, sounds;
};

}  // namespace tallivar
