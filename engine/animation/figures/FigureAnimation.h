#pragma once

#include <string>
#include <vector>

#include "engine/animation/KeyLine.h"
#include "engine/animation/KeyedEvent.h"

namespace tallivar {

struct Pose;

// An animation of a figure, such as idle, walk or attack.
struct FigureAnimation {
    struct BoneLine {
        int bone;
        KeyLine keys;
    };

    // A change of the drawing that a bone shows, at a certain time. For each bone, the changes are sorted by time.
    struct ShowKey {
        int bone;
        float time;
        int drawing;
    };

    std::string name;
    float length = 0;
    bool loop = false;  // whether state machines repeat the animation; on a track the caller decides

    std::vector<BoneLine> turns;
    std::vector<BoneLine> moves;
    std::vector<BoneLine> scales;
    std::vector<ShowKey> shows;
    std::vector<KeyedEvent> events;  // sorted by time

    PlayedPart Whole() const { return {0, length, loop}; }

    // Apply sets a pose to that of the animation at this time. Release returns it to the rest pose. Both only change values for which the
    // animation has keys.
    void Apply(float time, Pose& pose) const;
    void Release(Pose& pose) const;
};

}  // namespace tallivar
