#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/Simd.h"

namespace tallivar {

// A colour in sRGB, each channel 0 to 1, not premultiplied. The default is opaque white.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    static const Colour white, black, clear;

    // Creates a colour from numbers, for example Colour::Hex(0xffb02e).
    static constexpr Colour FromBytes(int r, int g, int b, int a = 255) { return {r / 255.f, g / 255.f, b / 255.f, a / 255.f}; }
    static constexpr Colour Hex(uint32_t rgb) { return FromBytes(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255); }

    // Converts to and from text: "#rrggbb" or "#rrggbbaa". An opaque colour is written in the short form.
    static std::optional<Colour> Parse(std::string_view text);
    std::string ToText() const;

    // Conversions for drawing. The packed number has the bytes r, g, b, a in memory order.
    Vec4 ToVec4() const { return {r, g, b, a}; }
    uint32_t Packed() const {
        const FourFloats channels = Lesser(Greater(FourFloats{r, g, b, a}, FourFloats{}), FourFloats{1, 1, 1, 1});
        return AsBytes(__builtin_convertvector(channels * 255 + 0.5f, FourInts));
    }
    constexpr Colour Premultiplied() const { return {r * a, g * a, b * a, a}; }
    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    // Arithmetic treats red, green, blue and alpha alike and doesn't clamp the results. It allows Lerp to blend colours.
    constexpr Colour operator+(Colour other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    constexpr Colour operator-(Colour other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
    constexpr Colour operator*(Colour other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr Colour operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
    constexpr bool operator==(const Colour&) const = default;
};

inline constexpr Colour Colour::white{1, 1, 1, 1};
inline constexpr Colour Colour::black{0, 0, 0, 1};
inline constexpr Colour Colour::clear{0, 0, 0, 0};

}  // namespace tallivar
