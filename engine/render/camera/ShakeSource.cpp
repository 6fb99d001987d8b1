/*
 * Gathers the shakes of all sources in one shared list and turns them into a single displacement.
 * Each entry holds its own start, durations and strength, and entries that are over are removed
 * whenever the list is fetched.
 */
#include "engine/render/camera/ShakeSource.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

// Swings a second. The two frequencies are unrelated, so that the picture doesn't move along a line.
constexpr double swingsAcross = 11, swingsUp = 14.3;

struct Jolt {
    float strength;
    double start;
    float attack, sustain, decay;

    float Age() const { return static_cast<float>(Time::UnscaledNow() - start); }
    bool IsOver() const { return Age() > attack + sustain + decay; }
    // With attack 0, sustain 0.05 and decay 0.2, a jolt aged 0.15 s is halfway through its decay
    // and has half its strength. An attack of 0 never reaches the division.
    float StrengthNow() const {
        if (Age() < attack) return strength * Clamp01(Age() / attack);
        return strength * (1 - InverseLerp(0, decay, Age() - attack - sustain));
    }
};

struct Jolts {
    std::vector<Jolt>& Running() {
        std::erase_if(all, [](const Jolt& jolt) { return jolt.IsOver(); });
        return all;
    }

    std::vector<Jolt> all;
};

}  // namespace

void ShakeSource::Describe(Fields<ShakeSource>& f) {
    f("attack", &ShakeSource::attack);
    f("sustain", &ShakeSource::sustain);
    f("decay", &ShakeSource::decay);
    f.Operation("Shake", &ShakeSource::Shake);
}
REGISTER(ShakeSource);

void ShakeSource::Shake(Vec3 velocity) const {
    The<Jolts>().Running().push_back({glm::length(velocity) * metresPerVelocity, Time::UnscaledNow(), attack, sustain, decay});
}

void ShakeSource::ShakeFor(float seconds, Vec3 velocity) {
    // With attack 0 and decay 0.2, 1 s gives a sustain of 0.8. The new value also applies to later
    // calls of Shake.
    sustain = std::max(seconds - attack - decay, 0.f);
    Shake(velocity);
}

Vec2 ShakeSource::Displacement() {
    float strength = 0;
    for (const Jolt& jolt : The<Jolts>().Running()) strength += jolt.StrengthNow();

    const double turn = Time::UnscaledNow() * 2 * pi;
    const Vec2 wave(std::sin(turn * swingsAcross), std::cos(turn * swingsUp));
    // Sine and cosine together can reach a length of 1.41, so the wave is shortened first to keep
    // the result within the limit.
    return ClampLength(wave, 1) * std::min(strength, strongest);
}

}  // namespace tallivar
