#pragma once

// Draws. Whole numbers leave out the upper end, floats may reach both.
//   the game's shared dice   Range, RangeEdge, Roll, RandomChanceToInt, GetRandomValuesFromList; GetRandom is in Lists.h
//   dice for one throw       RandomRange, GetRandomValueFromList, DefaultSeed

#include <vector>

#include "engine/core/Random.h"
#include "engine/core/The.h"

namespace tallivar {

inline int Range(int min, int max) { return The<Random>().Range(min, max); }
inline float Range(float min, float max) { return The<Random>().Range(min, max); }
// Within a box, and on the rim of its rectangle in x and y.
Vec3 Range(Vec3 min, Vec3 max);
Vec3 RangeEdge(Vec3 min, Vec3 max);

// Whether a draw stays below the chance: Roll(30, 0, 100) wins three times in ten. With the ends swapped it always wins, without a draw.
bool Roll(int chance, int min, int max);
// 2.35 is 3 in 35 of 100 draws, and else 2.
int RandomChanceToInt(float chanceNum);

// Up to so many items, none of them twice, in the order of drawing.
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

// Equal seeds give equal results, and the shared dice are left alone. 0 stands for the default seed, which comes from the time of day.
int DefaultSeed();
int RandomRange(int min, int max, int seed = 0);
float RandomRange(float min, float max, int seed = 0);

// Without a seed it is drawn by the shared dice. An empty list gives the default value.
template <class T>
T GetRandomValueFromList(const std::vector<T>& list, int seed = 0) {
    const int count = static_cast<int>(list.size());
    if (count == 0) return {};
    return list[seed == 0 ? Range(0, count) : RandomRange(0, count, seed)];
}

}  // namespace tallivar
