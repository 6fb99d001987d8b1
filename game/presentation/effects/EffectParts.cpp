/*
 * Two helpers for an FXBase: one turns with its parent while the effect has it switched on, the
 * other ends the effect when particles stop.
 */
#include "game/presentation/effects/EffectParts.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Particles.h"
#include "game/presentation/effects/FXBase.h"

namespace tallivar {

void RotationFollwer::Describe(Fields<RotationFollwer>& f) { f("enable", &RotationFollwer::enable); }
REGISTER(RotationFollwer);

void RotationFollwer::OnFrame() {
    // Local is copied to local, so the turns add up: a parent at 30 degrees puts this object at 60
    // under an unrotated grandparent.
    if (const SceneObject* parent = GetObject().Parent(); enable && parent) GetObject().SetLocalRotation(parent->LocalRotation());
}

void AutoReleaseParticleFX::Describe(Fields<AutoReleaseParticleFX>& f) { f("fxBase", &AutoReleaseParticleFX::fxBase); }
REGISTER(AutoReleaseParticleFX);

void AutoReleaseParticleFX::OnStarted() {
    if (Particles* particles = Get<Particles>()) particles->onStopped.Add(this, &AutoReleaseParticleFX::EndEffect);
}

void AutoReleaseParticleFX::EndEffect() {
    // A second stop changes nothing, since ReleaseOver returns at once when the effect is over.
    if (fxBase) fxBase->ReleaseOver();
}

}  // namespace tallivar
