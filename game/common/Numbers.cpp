/*
 * Wraps indices by remainder. The versions with two ends share one template, which measures from
 * the end that was passed.
 */
#include "game/common/Numbers.h"

namespace tallivar {
namespace {

template <class T>
T LoopBetween(T index, T min, T max) {
    if (max <= min) return min;
    const T span = max - min;
    // Between 2 and 5, index 1 becomes 2 + 2 = 4, and index 6 becomes 5 - 2 = 3.
    if (index < min) return min + LoopIndex(index - min, span);
    return index > max ? max - LoopIndex(max - index, span) : index;
}

}  // namespace

int LoopIndex(int index, int count) {
    if (count < 1) return 0;
    const int rest = index % count;
    return rest < 0 ? rest + count : rest;
}

float LoopIndex(float index, float count) { return count > 0 ? Repeat(index, count) : 0; }

int LoopIndex(int index, int min, int max) { return LoopBetween(index, min, max); }

float LoopIndex(float index, float min, float max) { return LoopBetween(index, min, max); }

int Factorial(int number) {
    // Unsigned, because overflow of a signed product would be undefined behaviour.
    unsigned product = 1;
    for (; number > 1; --number) product *= static_cast<unsigned>(number);
    return static_cast<int>(product);
}

}  // namespace tallivar
