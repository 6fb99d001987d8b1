/*
 * Folds the bytes one by one into a 64-bit sum that wraps on overflow.
 */
#include "engine/core/text/Checksum.h"

#include <cstdint>

#include "engine/core/text/Format.h"

namespace tallivar {

// FNV-1a.
std::string Checksum(std::string_view bytes) {
    std::uint64_t sum = 14695981039346656037u;
    for (const unsigned char byte : bytes) sum = (sum ^ byte) * 1099511628211u;
    // Written in two halves, because a whole sum could become a negative argument, and AppendHex
    // shortens negative numbers in the range of int to 32 bits.
    return Format("{0:X8}{1:X8}", sum >> 32, sum & 0xFFFFFFFF);
}

}  // namespace tallivar
