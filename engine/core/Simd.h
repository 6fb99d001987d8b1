// Four numbers that the processor works on at once, where the compiler doesn't find that by itself.
#pragma once

#include <bit>
#include <cstdint>

namespace tallivar {

using FourFloats = float __attribute__((vector_size(16)));
using FourInts = std::int32_t __attribute__((vector_size(16)));  // Comparisons answer with these: -1 for true.

// Where the first is no number, these answer the second.
inline FourFloats Lesser(FourFloats a, FourFloats b) { return a < b ? a : b; }
inline FourFloats Greater(FourFloats a, FourFloats b) { return a > b ? a : b; }

inline bool AllTrue(FourInts answers) {
    answers &= __builtin_shufflevector(answers, answers, 2, 3, 0, 1);
    return (answers & __builtin_shufflevector(answers, answers, 1, 0, 3, 2))[0];
}

// Four numbers from 0 to 255 as the bytes of one, the first lowest.
inline std::uint32_t AsBytes(FourInts numbers) {
    using TwoPairs = std::uint64_t __attribute__((vector_size(16)));
    auto pairs = std::bit_cast<TwoPairs>(numbers);
    pairs |= pairs >> 24;
    return static_cast<std::uint32_t>(pairs[0] | pairs[1] << 16);
}

}  // namespace tallivar
