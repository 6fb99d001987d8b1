#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"

namespace tallivar {

class Json;

// How one value of up to four numbers changes over an animation. Written as keys [seconds, number..., ease];
// a key's ease leads to that key. Before the first key and after the last the value holds.
class KeyLine {
public:
    // At least one key, in order of time, or it throws JsonError. All numbers are multiplied by `unit`.
    // A key may also hold a flag (0 or 1, and it jumps) or a colour as "#rrggbb". Two keys a millisecond apart are a jump.
    explicit KeyLine(const Json& keys, float unit = 1);

    // How many numbers its keys have.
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
        float pace;  // The share of the way to this key that a second covers; 0 for a jump.
        Ease ease;
    };

    std::vector<Key> keys_;
    int width_ = 0;
};

}  // namespace tallivar
