/*
 * Plays a group of particle systems as one effect. OnCreated collects them once, inactive ones
 * included, and playing, stopping and changing the speed go through that list. Systems are played
 * and stopped without their children, since the children have entries of their own. When a system
 * reports that it has stopped, EndIfAllStopped looks at the whole list and ends the effect once
 * none of them emits or has particles left.
 */
#include "game/presentation/effects/ParticleFX.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Particles.h"

namespace tallivar {

void ParticleFX::Describe(Fields<ParticleFX>& f) {
    f.Base<FXBase>();
    f("particle", &ParticleFX::particle);
    f("playFxOnEnable", &ParticleFX::playFxOnEnable);
}
REGISTER(ParticleFX);

void ParticleFX::Check(std::vector<std::string>& faults) const {
    if (!GetObject().InChildren<Particles>(Inactive::Too)) faults.push_back("ParticleFX has no Particles at or below it");
}

void ParticleFX::OnCreated() {
    FXBase::OnCreated();
    for (Particles* particles : GetObject().AllInChildren<Particles>(Inactive::Too)) {
        // The speed is noted before anything scales it. ApplySpeed works from this value, so
        // repeated changes don't add up.
        emitters_.push_back({particles, particles->speed});
        particles->onStopped.Add(this, &ParticleFX::EndIfAllStopped);
    }
    if (!particle && !emitters_.empty()) particle = emitters_.front().particles;
    if (particle) initColor_ = particle->startColour;
}

void ParticleFX::OnEnabled() {
    FXBase::OnEnabled();
    if (playFxOnEnable) PlayAll();
}

bool ParticleFX::EndsByItself() const {
    // A single looping system makes this false. An effect without any systems counts as ending by
    // itself.
    return std::ranges::none_of(emitters_, [](const Emitter& emitter) { return emitter.particles && emitter.particles->loops; });
}

void ParticleFX::OnRelease(const Request& request) {
    PlayAll();
    // OnReleaseOver resets only the stored speed, not that of the systems. This call writes it to
    // them, combined with the current time scale.
    ControlSpeed(1);
    FXBase::OnRelease(request);
}

void ParticleFX::OnReleaseOver() {
    for (const Emitter& emitter : emitters_) {
        if (emitter.particles) emitter.particles->Stop(Particles::Living::Vanish, Particles::Children::No);
    }
    if (particle) particle->startColour = initColor_;
    speed_ = 1;
}

void ParticleFX::PlayAll() {
    for (const Emitter& emitter : emitters_) {
        Particles* particles = emitter.particles.Get();
        // Tested at each play, because the list also holds systems that are switched off. Such a
        // system is left out of this run but can take part in a later one.
        if (particles && particles->Enabled() && particles->GetObject().IsActive()) particles->Play(Particles::Children::No);
    }
}

void ParticleFX::EndIfAllStopped() {
    const auto runs = [](const Emitter& emitter) {
        return emitter.particles && (emitter.particles->IsEmitting() || emitter.particles->Count() > 0);
    };
    if (IsPlaying() && std::ranges::none_of(emitters_, runs)) ReleaseOver();
}

void ParticleFX::ControlColor(Colour colour) {
    // Multiplies the original colour, not the present one, so a second call replaces the first and
    // white restores the original.
    if (IsPlaying() && particle) particle->startColour = colour * initColor_;
}

void ParticleFX::ControlSpeed(float speed) {
    speed_ = speed;
    ApplySpeed();
}

void ParticleFX::SetTimeScale(std::optional<float> scale, int priority) {
    FXBase::SetTimeScale(scale, priority);
    ApplySpeed();
}

// At speed 0 nothing moves, ages or is created. Unlike `Particles::Pause`, this also affects particle systems that start meanwhile.
void ParticleFX::ApplySpeed() {
    // The two rates multiply: speed 2 at a time scale of 0.5 gives 1, the system's original speed.
    // A negative product counts as 0.
    const float factor = std::max(speed_ * TimeScaleRate(), 0.f);
    for (const Emitter& emitter : emitters_) {
        if (emitter.particles) emitter.particles->speed = emitter.initSpeed * factor;
    }
}

}  // namespace tallivar
