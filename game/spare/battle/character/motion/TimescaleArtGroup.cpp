/*
 * Collects the state machines, clips, figures and particle systems of an object tree and writes
 * the effective time rate to them. The lists are kept between calls, so a change of scale needs no
 * new search. Particle systems also keep their own speed, which the rate multiplies.
 */
#include "game/spare/battle/character/motion/TimescaleArtGroup.h"

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/animation/figures/Figure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Particles.h"

namespace tallivar {
namespace {

// Includes inactive objects, so that they already have the right rate when they are activated.
template <class T>
std::vector<Ref<T>> AllBelow(const SceneObject& root) {
    const std::vector<T*> found = root.AllInChildren<T>(Inactive::Too);
    return {found.begin(), found.end()};
}

}  // namespace

REGISTER(TimescaleArtGroup);

void TimescaleArtGroup::RefreshChildrenCache() {
    isCached_ = true;
    machines_ = AllBelow<StateMachine>(GetObject());
    figures_ = AllBelow<Figure>(GetObject());

    clips_.clear();
    for (const Ref<ClipPlayer>& player : AllBelow<ClipPlayer>(GetObject())) {
        for (const auto& state : player->States()) clips_.emplace_back(state.get());
    }

    // Keeps the stored speed of known particle systems, because their current speed may be scaled.
    const std::vector<Emitter> known = std::exchange(emitters_, {});
    for (const Ref<Particles>& particles : AllBelow<Particles>(GetObject())) {
        // A system with an own speed of 2 runs at 1 while the rate is 0.5. Reading that 1 as its
        // own speed would make it too slow from then on.
        const auto old = std::ranges::find(known, particles, &Emitter::particles);
        emitters_.push_back({particles, old == known.end() ? particles->speed : old->ownSpeed});
    }
}

void TimescaleArtGroup::SetTimeScale(std::optional<float> scale, int priority) {
    if (scale) TimeScale().SetCoverValue(scale, priority);
    if (!isCached_) RefreshChildrenCache();

    // A negative rate counts as 0, which pauses the particles.
    const float rate = std::max(EffectiveRate(), 0.f);
    for (const Ref<StateMachine>& machine : machines_) {
        if (machine) machine->speed = rate;
    }
    for (const Ref<ClipState>& clip : clips_) {
        if (clip) clip->speed = rate;
    }
    for (const Ref<Figure>& figure : figures_) {
        if (figure) figure->GetTracks().timeScale = rate;
    }
    for (const Emitter& emitter : emitters_) emitter.RunAt(rate);
}

void TimescaleArtGroup::Emitter::RunAt(float rate) const {
    if (!particles) return;
    // Children are left out because they have their own entries in the list.
    if (rate == 0) return particles->Pause(Particles::Children::No);
    if (particles->IsPaused()) particles->Play(Particles::Children::No);
    particles->speed = rate * ownSpeed;
}

}  // namespace tallivar
