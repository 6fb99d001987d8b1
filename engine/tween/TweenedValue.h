#pragma once

#include <cmath>
#include <concepts>
#include <string>
#include <utility>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"

namespace tallivar {

// A value that a tween can change: a number, a vector, a colour, three angles or a text.
class TweenedValue {
public:
    TweenedValue() = default;
    TweenedValue(double x) : numbers_(x, 0, 0, 0) {}
    TweenedValue(int x) : numbers_(x, 0, 0, 0) {}
    TweenedValue(long x) : numbers_(x, 0, 0, 0) {}
    TweenedValue(double x, double y, double z = 0, double w = 0) : numbers_(x, y, z, w) {}
    TweenedValue(Vec2 v) : numbers_(v.x, v.y, 0, 0) {}
    TweenedValue(Vec3 v) : numbers_(v.x, v.y, v.z, 0) {}
    TweenedValue(Vec4 v) : numbers_(v) {}
    TweenedValue(Colour c) : numbers_(c.r, c.g, c.b, c.a) {}
    TweenedValue(std::string text) : text_(std::move(text)) {}
    TweenedValue(const char* text) : text_(text) {}

    // Returns the value as a T. For a whole number it is rounded.
    template <class T>
    T As() const {
        if constexpr (std::same_as<T, std::string>) {
            return text_;
        } else if constexpr (std::same_as<T, Colour>) {
            const Vec4 parts(numbers_);
            return {parts.x, parts.y, parts.z, parts.w};
        } else if constexpr (std::integral<T>) {
            return static_cast<T>(std::nearbyint(numbers_.x));
        } else if constexpr (std::floating_point<T>) {
            return static_cast<T>(numbers_.x);
        } else {
            return T(numbers_);
        }
    }

    // The value at a fraction of the way between two others. It is exact at 0 and 1, and extrapolates beyond them. A new text replaces the
    // old one letter by letter.
    static TweenedValue Between(const TweenedValue& from, const TweenedValue& to, float share);

    TweenedValue MovedBy(Vec3 offset) const { return {numbers_.x + offset.x, numbers_.y + offset.y, numbers_.z + offset.z, numbers_.w}; }

private:
    glm::dvec4 numbers_{0};
    std::string text_;
};

}  // namespace tallivar
