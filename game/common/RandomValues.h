#pragma once

// Random values. Integer ranges exclude the upper end, float ranges include both ends.
//   with the game's shared generator   Range, RangeEdge, Roll, RandomChanceToInt, GetRandomValuesFromList; GetRandom is in Lists.h
//   with a seed                        RandomRange, GetRandomValueFromList, DefaultSeed

#include <vector>

#include "engine/core/Random.h"
#include "engine/core/The.h"

namespace tallivar {

inline int Range(int min, int max) { return The<Random>().Range(min, max); }
inline float Range(float min, float max) { return The<Random>().Range(min, max); }
// Return a random point: `Range` anywhere inside the box, `RangeEdge` on the outline that the box has when seen along z.
Vec3 Range(Vec3 min, Vec3 max);
Vec3 RangeEdge(Vec3 min, Vec3 max);

// Returns whether a random value from the range is below `chance`: Roll(30, 0, 100) succeeds in 30%. If the ends are swapped it always
// succeeds, without using the generator.
bool Roll(int chance, int min, int max);
// Rounds up with the probability of the fraction: 2.35 gives 3 in 35% of the calls, otherwise 2.
int RandomChanceToInt(float chanceNum);

// Returns up to `count` different items of the list, in random order.
template <class T>
std::vector<T> GetRandomValuesFromList(std::vector<T> list, int count) {
    std::vector<T> drawn;
    while (std::ssize(drawn) < count && !list.empty()) {
        const auto item = list.begin() + Range(0, static_cast<int>(list.size()));
        drawn.push_back(std::move(*item));
        list.erase(item);
    }
    return drawn;
}

// Functions with a seed, which don't use the shared generator. Equal seeds give equal results. 0 stands for the default seed, which depends
// on the time.
int DefaultSeed();
int RandomRange(int min, int max, int seed = 0);
float RandomRange(float min, float max, int seed = 0);

// Returns a random item, or the type's default value if the list is empty. The shared generator is used if the seed is 0.
template <class T>
T GetRandomValueFromList(const std::vector<T>& list, int seed = 0) {
    const int count = static_cast<int>(list.size());
    if (count == 0) return {};
    return list[seed == 0 ? Range(0, count) : RandomRange(0, count, seed)];
}

}  // namespace tallivar
