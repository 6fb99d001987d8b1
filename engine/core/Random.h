#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <utility>

#include "engine/core/Math.h"

namespace tallivar {

// A random number generator. The same seed gives the same numbers on every machine, and each call takes exactly one number from the source.
// The game shares The<Random>(). Visual effects have generators of their own, so that they don't change the numbers that the game gets.
class Random {
public:
    Random() = default;
    explicit Random(uint64_t seed) : state_(seed) {}
    void Seed(uint64_t seed) { state_ = seed; }

    // The next random number, with 64 random bits.
    uint64_t Next();

    // A whole number from "from" up to, but not including, "to". If both are equal, returns that number. "from" may also be the larger one.
    int Range(int from, int to);
    // A number between the two, both included.
    float Range(float from, float to) { return LerpUnclamped(from, to, Value()); }
    float Value();
    // A number from 0 up to, but not including, 1.
    double Fraction();
    // Returns true with this probability: never for 0, always for 1.
    bool Chance(float probability) { return Fraction() < probability; }

    // Random points around the origin, evenly distributed.
    Vec2 InsideUnitCircle();
    Vec3 OnUnitSphere();
    Vec3 InsideUnitSphere();

    // Picks an item with a probability proportional to its weight, and returns its index. Items with weights of 0 or less are never picked;
    // returns -1 if there are no others.
    template <class Items, class WeightOf = std::identity>
    int PickByWeight(const Items& items, WeightOf weightOf = {}) {
        double total = 0;
        for (const auto& item : items) total += std::max<double>(std::invoke(weightOf, item), 0);

        double left = Fraction() * total;
        int picked = -1, index = 0;
        for (const auto& item : items) {
            if (const double weight = std::invoke(weightOf, item); weight > 0) {
                picked = index;
                left -= weight;
                if (left < 0) break;
            }
            ++index;
        }
        return picked;
    }

private:
    uint64_t state_ = 1;
};

}  // namespace tallivar
