#pragma once

// Arithmetic that the engine's Math.h doesn't have:
//   indices      ClampIndex, LoopIndex, NegativeFallback, NegativeNull
//   ranges       Wrap01, Remap, ZeroToOneExtendValue
//   comparing    LessThanOrApproximately, GreaterThanOrApproximately, Sign
//   flags        BitCheck, BitAdd, BitDel, IsEnumValueInMask, IsValueInMask
//   counting     Factorial

#include <optional>

#include "engine/core/Math.h"

namespace tallivar {

constexpr int ClampIndex(int index, int count) { return Clamp(index, 0, count - 1); }
// Wraps an index into [0, count). Returns 0 if that range is empty.
int LoopIndex(int index, int count);
float LoopIndex(float index, float count);
// Wraps an index into [min, max] in steps of max - min. Both ends remain unchanged.
int LoopIndex(int index, int min, int max);
float LoopIndex(float index, float min, float max);
constexpr int NegativeFallback(int index, int fallback) { return index < 0 ? fallback : index; }
constexpr std::optional<int> NegativeNull(std::optional<int> index) { return index >= 0 ? index : std::nullopt; }

inline float Wrap01(float value) { return value - std::floor(value); }
// Converts a value from the range that begins at `start` and is `length` long to the range between `from` and `to`.
constexpr float Remap(float value, float start, float length, float from, float to) {
    return (value - start) * (to - from) / length + from;
}
// Stretches a scroll position from 0 to 1 around its middle, so that it goes beyond both ends by half the fraction of lines that fit on a
// page.
constexpr float ZeroToOneExtendValue(float value, int maxLine, float pageLine) { return value + (value - 0.5f) * pageLine / maxLine; }

inline bool LessThanOrApproximately(float a, float b) { return a < b || Approximately(a, b); }
inline bool GreaterThanOrApproximately(float a, float b) { return a > b || Approximately(a, b); }
// Returns the value's sign as -1, 0 or 1.
template <class T>
constexpr T Sign(T value) {
    return static_cast<T>((value > 0) - (value < 0));
}

// Functions for flags in an int. `position` counts the bits from 1, `member` from 0. Both wrap at 32.
constexpr int BitAdd(int state, int position) { return state | 1 << ((position - 1) & 31); }
constexpr int BitDel(int state, int position) { return state & ~BitAdd(0, position); }
constexpr bool BitCheck(int state, int position) { return (state & BitAdd(0, position)) != 0; }
constexpr bool IsEnumValueInMask(int mask, int member) { return BitCheck(mask, member + 1); }
constexpr bool IsValueInMask(int mask, int bits) { return (bits & ~mask) == 0; }

// Returns the product of all numbers from 1 to `number`. It only fits into an int up to 12; after that it overflows and is wrong.
int Factorial(int number);

}  // namespace tallivar
