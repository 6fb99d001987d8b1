/*
 * Packs colours into 32-bit numbers and back, writes numbers as digits, and finds the dominant
 * colour of a set. The functions keep no state; the tally of colours belongs to the caller, who
 * can pass it again to accumulate several sets. GetCollectHeavy starts with an empty one.
 */
#include "game/spare/common/Colours.h"

#include <cctype>
#include <stdexcept>

#include "engine/core/Log.h"

namespace tallivar {
namespace {

// Alpha is ignored. Channels 0.9, 0.1 and 0.2 have the mean 0.4 and differ from it by 0.5, 0.3 and
// 0.2, so they are vivid at a difference of 0.15 but not at 0.25.
bool IsVivid(Colour colour, float difference) {
    const Vec3 channels = colour.ToVec4();
    const float mean = (colour.r + colour.g + colour.b) / 3;
    return glm::all(glm::greaterThan(glm::abs(channels - mean), Vec3(difference)));
}

}  // namespace

int ColorToInt(Colour colour) {
    // Channels 1, 0.2, 0 and 1 become 255, 51, 0 and 255, packed as 0xFF3300FF.
    const auto byte = [](float channel) { return RoundToInt(channel * 255); };
    return byte(colour.r) << 24 | byte(colour.g) << 16 | byte(colour.b) << 8 | byte(colour.a);
}

Colour IntToColor(int bits) { return Colour::FromBytes(bits >> 24 & 255, bits >> 16 & 255, bits >> 8 & 255, bits & 255); }

int HexToDecimal(char digit) {
    // The digit f is left out on purpose: like an invalid character it isn't found, and the cap
    // below turns that result into 15.
    const size_t value = std::string_view("0123456789abcde").find(static_cast<char>(std::tolower(static_cast<unsigned char>(digit))));
    return static_cast<int>(std::min<size_t>(value, 15));
}

char DecimalToHexChar(int number) { return static_cast<char>(number < 10 ? '0' + number : 'A' + std::min(number, 15) - 10); }

std::string DecimalToHex8(int number) { return Format("{0:X2}", number & 0xff); }

std::string DecimalToHex24(int number) { return Format("{0:X6}", number & 0xffffff); }

std::string DecimalToHex32(int number) { return Format("{0:X8}", static_cast<std::uint32_t>(number)); }

std::string IntToBinary(int value, int bits) {
    std::string digits;
    for (int bit = bits; bit > 0; --bit) {
        if (bit == 24 || bit == 16 || bit == 8) digits += ' ';
        // The mask keeps the shift between 0 and 31, since a wider one would be undefined.
        digits += value >> ((bit - 1) & 31) & 1 ? '1' : '0';
    }
    return digits;
}

Colour GetCollectHeavyColors(std::span<const Colour> colours, Colour cutOut, float difference, std::vector<ColorWeight>& weights) {
    for (const Colour colour : colours) {
        if (!IsVivid(colour, difference) || glm::any(glm::lessThan(colour.ToVec4(), cutOut.ToVec4()))) continue;
        const auto known =
            std::ranges::find_if(weights, [&](const ColorWeight& seen) { return Equal(seen.color.ToVec4(), colour.ToVec4()); });
        if (known == weights.end()) {
            weights.push_back({1, colour});
        } else {
            ++known->weight;
        }
    }
    if (weights.empty()) {
        constexpr char complaint[] = "不存在该颜色,需要调整参数";  // no such colour, the parameters need adjusting
        Log::Error(complaint);
        throw std::runtime_error(complaint);
    }
    // The sort is stable, so of equally frequent colours the one seen first wins.
    std::ranges::stable_sort(weights, std::greater(), &ColorWeight::weight);
    return weights.front().color;
}

Colour GetCollectHeavy(std::span<const Colour> colours, float difference) {
    std::vector<ColorWeight> weights;
    return GetCollectHeavyColors(colours, Colour::clear, difference, weights);
}

}  // namespace tallivar
