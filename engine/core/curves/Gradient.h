#pragma once

#include <initializer_list>
#include <vector>

#include "engine/core/Colour.h"

namespace tallivar {

// Colours that blend into each other, usually over 0 to 1: a particle's colour over its life, a trail's along its length.
class Gradient {
public:
    struct Key {
        float time = 0;
        Colour colour;

        bool operator==(const Key&) const = default;
    };

    // Creates a gradient from its keys, which may come in any order. Two keys at the same time make a hard edge.
    Gradient() = default;
    explicit Gradient(std::vector<Key> keys);
    Gradient(std::initializer_list<Key> keys) : Gradient(std::vector<Key>(keys)) {}
    static Gradient Between(Colour from, Colour to) { return {Key{0, from}, Key{1, to}}; }

    // The colour at this time. Before the first key and after the last one, it is that key's colour. Without keys it is white.
    Colour Evaluate(float time) const {
        if (keys_.empty()) return Colour::white;

        // A linear search: there are two or three keys, and every particle calls this in every frame.
        auto next = keys_.begin();
        while (next != keys_.end() && next->time <= time) ++next;
        if (next == keys_.begin()) return keys_.front().colour;
        if (next == keys_.end()) return keys_.back().colour;
        const Key& previous = next[-1];
        return Lerp(previous.colour, next->colour, InverseLerp(previous.time, next->time, time));
    }
    const std::vector<Key>& Keys() const { return keys_; }

    bool operator==(const Gradient&) const = default;

private:
    std::vector<Key> keys_;
};

}  // namespace tallivar
