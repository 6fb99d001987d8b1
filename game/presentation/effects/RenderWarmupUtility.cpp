/*
 * Makes an object do its first-use work early, by searching its tree once for each kind of
 * component. The steps share no state and can also be called singly; Warmup adds the null check
 * and runs them in turn. Only state machines have to be active and enabled to be included.
 */
#include "game/presentation/effects/RenderWarmupUtility.h"

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Particles.h"
#include "engine/render/materials/Material.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

void RenderWarmupUtility::Warmup(const SceneObject* root) {
    if (!root) return;
    WarmupSkeleton(*root);
    WarmupAnimators(*root);
    TouchVisualDependencies(*root);
    TouchUiGraphics(*root);
    WarmupParticleSystems(*root);
}

void RenderWarmupUtility::WarmupSkeleton(const SceneObject& root) {
    for (Puppet* puppet : root.AllInChildren<Puppet>(Inactive::Too)) puppet->Prepare();
}

void RenderWarmupUtility::WarmupAnimators(const SceneObject& root) {
    for (StateMachine* machine : root.AllInChildren<StateMachine>()) {
        if (!machine->IsActiveAndEnabled()) continue;
        machine->Rebind();
        // A step of zero seconds evaluates the freshly bound machine without moving its time on.
        machine->Update(0);
    }
}

void RenderWarmupUtility::TouchVisualDependencies(const SceneObject& root) {
    for (const Visual* visual : root.AllInChildren<Visual>(Inactive::Too)) {
        if (const Shader* shader = visual->SharedMaterial().shader.Get()) shader->Prepare();
    }
}

void RenderWarmupUtility::TouchUiGraphics(const SceneObject& root) {
    for (const Graphic* graphic : root.AllInChildren<Graphic>(Inactive::Too)) {
        if (graphic->material && graphic->material->shader) graphic->material->shader->Prepare();
    }
}

void RenderWarmupUtility::WarmupParticleSystems(const SceneObject& root) {
    for (Particles* particles : root.AllInChildren<Particles>(Inactive::Too)) {
        // The loop reaches child systems by itself, so they are excluded here; otherwise a nested
        // system would be stepped several times. Stopping has to come second, because it removes
        // the particles that this step may have created and that would otherwise be visible at the
        // first real use.
        particles->Simulate(ParticleWarmupDeltaTime, Particles::Children::No);
        particles->Stop(Particles::Living::Vanish, Particles::Children::No);
    }
}

}  // namespace tallivar
