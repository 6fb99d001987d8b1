#pragma once

#include <string>
#include <vector>

#include "engine/animation/KeyLine.h"
#include "engine/animation/KeyedEvent.h"

namespace tallivar {

struct Pose;

// One thing that a figure can do: idle, walk, attack.
struct FigureAnimation {
    struct BoneLine {
        int bone;
        KeyLine keys;
    };

    // From this time on the bone shows this drawing. Sorted by time for each bone.
    struct ShowKey {
        int bone;
        float time;
        int drawing;
    };

    std::string name;
    float length = 0;
    bool loop = false;  // As it was drawn, and as a state machine plays it. On a track the caller decides.

    std::vector<BoneLine> turns;
    std::vector<BoneLine> moves;
    std::vector<BoneLine> scales;
    std::vector<ShowKey> shows;
    std::vector<KeyedEvent> events;  // In key order.

    PlayedPart Whole() const { return {0, length, loop}; }

    // Both touch only what the animation has keys for: one writes a moment, the other puts it back to rest.
    void Apply(float time, Pose& pose) const;
    void Release(Pose& pose) const;
};

}  // namespace tallivar
