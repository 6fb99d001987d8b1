/*
 * Draws random points, chances and numbers. The functions without a seed advance the shared
 * generator, so their results depend on earlier draws. The seeded RandomRange builds a fresh
 * generator for a single draw, so equal nonzero seeds and bounds repeat the result.
 */
#include "game/common/RandomValues.h"

#include "engine/core/time/Calendar.h"

namespace tallivar {
namespace {

Random DiceOf(int seed) { return Random(static_cast<std::uint64_t>(seed == 0 ? DefaultSeed() : seed)); }

}  // namespace

Vec3 Range(Vec3 min, Vec3 max) { return {Range(min.x, max.x), Range(min.y, max.y), Range(min.z, max.z)}; }

Vec3 RangeEdge(Vec3 min, Vec3 max) {
    enum Side { Top, Bottom, Left, Right, Count };
    // Count is excluded, so the four sides are equally likely, however long they are.
    const int side = Range(Top, Count);
    const bool isLevel = side == Top || side == Bottom;
    return {isLevel ? Range(min.x, max.x) : (side == Left ? min.x : max.x), isLevel ? (side == Top ? max.y : min.y) : Range(min.y, max.y),
            Range(min.z, max.z)};
}

bool Roll(int chance, int min, int max) { return max < min || Range(min, max) < chance; }

int RandomChanceToInt(float chanceNum) {
    const int whole = FloorToInt(chanceNum);
    // 2.35 is stored slightly too small, and would lose a percent when truncated.
    constexpr float hair = 1e-3f;
    // Only whole percents count: 2.005 leaves 0.5, which is cut to 0, and the result is 2.
    // Negative numbers work too: -1.25 has the floor -2 and 75 percent, so it gives -1 in 75% of
    // the calls.
    const int percent = static_cast<int>((chanceNum - static_cast<float>(whole)) * 100 + hair);
    return Roll(percent, 0, 100) ? whole + 1 : whole;
}

int DefaultSeed() {
    const std::int64_t now = The<Calendar>().UnixMilliseconds();
    return static_cast<int>(now ^ now >> 32);
}

int RandomRange(int min, int max, int seed) { return DiceOf(seed).Range(min, max); }

float RandomRange(float min, float max, int seed) { return LerpUnclamped(min, max, static_cast<float>(DiceOf(seed).Fraction())); }

}  // namespace tallivar
