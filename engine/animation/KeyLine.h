#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"

namespace tallivar {

class Json;

// An animated value with up to four numbers, given by its keyframes. In files each one is [seconds, number..., ease], and the ease
// describes the way to that keyframe. Before the first keyframe and after the last one the value is constant.
class KeyLine {
public:
    // Reads the keyframes. Throws JsonError if there are none, or if they aren't sorted by time. All numbers are multiplied by `unit`. A
    // keyframe may also contain a flag (0 or 1, without interpolation) or a colour as "#rrggbb". Two keyframes a millisecond apart make the
    // value jump.
    explicit KeyLine(const Json& keys, float unit = 1);

    // How many numbers the value has.
    int Width() const { return width_; }

    Vec4 At(float time) const {
        const Key* to = keys_.data();
        if (time <= to->time) return to->value;
        if (time >= keys_.back().time) return keys_.back().value;
        while (to->time <= time) ++to;

        const Key& from = to[-1];
        const float share = (time - from.time) * to->pace;
        return from.value + (to->value - from.value) * (to->ease == Ease::Linear ? share : Eased(to->ease, share));
    }

private:
    struct Key {
        Vec4 value;
        float time;
        float pace;  // the fraction of the way to this keyframe that is covered in a second; 0 for a jump
        Ease ease;
    };

    std::vector<Key> keys_;
    int width_ = 0;
};

}  // namespace tallivar
