// Vectors of four numbers that the processor calculates at once, for loops that the compiler doesn't vectorise by itself.
#pragma once

#include <bit>
#include <cstdint>

namespace tallivar {

using FourFloats = float __attribute__((vector_size(16)));
using FourInts = std::int32_t __attribute__((vector_size(16)));  // Four whole numbers. Comparisons of vectors return them: -1 is true.

// The smaller or larger number of each pair. If a number of the first argument is NaN, the result is that of the second.
inline FourFloats Lesser(FourFloats a, FourFloats b) { return a < b ? a : b; }
inline FourFloats Greater(FourFloats a, FourFloats b) { return a > b ? a : b; }

inline bool AllTrue(FourInts answers) {
    answers &= __builtin_shufflevector(answers, answers, 2, 3, 0, 1);
    return (answers & __builtin_shufflevector(answers, answers, 1, 0, 3, 2))[0];
}

// Packs four numbers from 0 to 255 into the four bytes of one number, the first into the lowest byte.
inline std::uint32_t AsBytes(FourInts numbers) {
    using TwoPairs = std::uint64_t __attribute__((vector_size(16)));
    auto pairs = std::bit_cast<TwoPairs>(numbers);
    pairs |= pairs >> 24;
    return static_cast<std::uint32_t>(pairs[0] | pairs[1] << 16);
}

}  // namespace tallivar
