/*
 * Evaluates a curve by finding the two keys around a time and blending them with a cubic Bezier.
 * The constructor and AddKey keep the keys sorted by time, which the binary searches rely on. With
 * weighted tangents time is a Bezier too, which PlaceAt inverts before Between calculates the
 * value.
 */
#include "engine/core/curves/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"

namespace tallivar {
namespace {

constexpr float third = 1.f / 3;

float Bezier(float p0, float p1, float p2, float p3, float t) {
    const float s = 1 - t;
    return s * s * s * p0 + 3 * s * s * t * p1 + 3 * s * t * t * p2 + t * t * t * p3;
}

// The clamp keeps the time axis from running backwards, which the bisection in PlaceAt needs.
float Reach(const Curve::Key& key, Curve::Weighted side, float weight) {
    return key.weighted == side || key.weighted == Curve::Weighted::Both ? Clamp01(weight) : third;
}

// Weights also distort the time axis, so the curve parameter for a given share of the time has to be searched for.
float PlaceAt(float share, float outReach, float inReach) {
    // With control points at one and two thirds, time runs evenly and the share is already the
    // parameter.
    if (share == 0 || (outReach == third && inReach == third)) return share;

    float low = 0, high = 1;
    for (int i = 0; i < 22; ++i) {
        const float middle = (low + high) / 2;
        (Bezier(0, outReach, 1 - inReach, 1, middle) < share ? low : high) = middle;
    }
    return (low + high) / 2;
}

float Between(const Curve::Key& from, const Curve::Key& to, float time) {
    if (std::isinf(from.outTangent) || std::isinf(to.inTangent)) return from.value;

    const float span = to.time - from.time;
    const float outReach = Reach(from, Curve::Weighted::Out, from.outWeight);
    const float inReach = Reach(to, Curve::Weighted::In, to.inWeight);
    const float place = PlaceAt((time - from.time) / span, outReach, inReach);
    // Tangents are slopes, so span and reach scale them: from 0 to 10 over a span of 2 with slopes
    // of 5, the inner points are 3.33 and 6.67, which gives a straight line.
    return Bezier(from.value, from.value + from.outTangent * span * outReach, to.value - to.inTangent * span * inReach, to.value, place);
}

}  // namespace

// Stable, so that of several keys at one time the last one given decides the value there.
Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) { std::ranges::stable_sort(keys_, {}, &Key::time); }

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    if (fromTime == toTime) return {Key{fromTime, fromValue}};
    const float slope = (toValue - fromValue) / (toTime - fromTime);
    return {Key{fromTime, fromValue, 0, slope}, Key{toTime, toValue, slope, 0}};
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    return {Key{fromTime, fromValue}, Key{toTime, toValue}};
}

float Curve::Search(float time) const {
    if (keys_.empty()) return 0;

    // Skips keys at exactly this time, so next is strictly later and the span in Between is never
    // 0.
    const auto next = std::ranges::upper_bound(keys_, time, {}, &Key::time);
    if (next == keys_.begin()) return keys_.front().value;
    if (next == keys_.end()) return keys_.back().value;
    return Between(next[-1], *next, time);
}

int Curve::AddKey(const Key& key) {
    const auto place = std::ranges::lower_bound(keys_, key.time, {}, &Key::time);
    if (place != keys_.end() && place->time == key.time) return -1;
    // Taken before the insertion, which invalidates place.
    const int index = static_cast<int>(place - keys_.begin());
    keys_.insert(place, key);
    return index;
}

void Curve::RemoveKey(int index) {
    if (index >= 0 && index < std::ssize(keys_)) keys_.erase(keys_.begin() + index);
}

}  // namespace tallivar
