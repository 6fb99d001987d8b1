#pragma once

// Small arithmetic beyond the engine's Math.h:
//   indices      ClampIndex, LoopIndex, NegativeFallback, NegativeNull
//   ranges       Wrap01, Remap, ZeroToOneExtendValue
//   comparing    LessThanOrApproximately, GreaterThanOrApproximately, Sign
//   flags        BitCheck, BitAdd, BitDel, IsEnumValueInMask, IsValueInMask
//   counting     Factorial

#include <optional>

#include "engine/core/Math.h"

namespace tallivar {

constexpr int ClampIndex(int index, int count) { return Clamp(index, 0, count - 1); }
// Into [0, count); 0 if that is empty.
int LoopIndex(int index, int count);
float LoopIndex(float index, float count);
// Into [min, max] by steps of max - min. Both ends stay as they are.
int LoopIndex(int index, int min, int max);
float LoopIndex(float index, float min, float max);
constexpr int NegativeFallback(int index, int fallback) { return index < 0 ? fallback : index; }
constexpr std::optional<int> NegativeNull(std::optional<int> index) { return index >= 0 ? index : std::nullopt; }

inline float Wrap01(float value) { return value - std::floor(value); }
// From a range given by start and length to one given by its ends.
constexpr float Remap(float value, float start, float length, float from, float to) {
    return (value - start) * (to - from) / length + from;
}
// Stretches a scroll position about its middle by the share of the lines that a page shows.
constexpr float ZeroToOneExtendValue(float value, int maxLine, float pageLine) { return value + (value - 0.5f) * pageLine / maxLine; }

inline bool LessThanOrApproximately(float a, float b) { return a < b || Approximately(a, b); }
inline bool GreaterThanOrApproximately(float a, float b) { return a > b || Approximately(a, b); }
// -1, 0 or 1.
template <class T>
constexpr T Sign(T value) {
    return static_cast<T>((value > 0) - (value < 0));
}

// Positions count from 1, members of enums from 0; both wrap at 32.
constexpr int BitAdd(int state, int position) { return state | 1 << ((position - 1) & 31); }
constexpr int BitDel(int state, int position) { return state & ~BitAdd(0, position); }
constexpr bool BitCheck(int state, int position) { return (state & BitAdd(0, position)) != 0; }
constexpr bool IsEnumValueInMask(int mask, int member) { return BitCheck(mask, member + 1); }
constexpr bool IsValueInMask(int mask, int bits) { return (bits & ~mask) == 0; }

// From 13 on it wraps.
int Factorial(int number);

}  // namespace tallivar
