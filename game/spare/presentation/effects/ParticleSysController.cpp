/*
 * Finds particles in a list by name or number, and plays, stops or moves them. ParticlesOf returns
 * null for an unknown entry as well as for one without particles, and the callers then do nothing.
 * Particles placed in the world hang below a shared parent, so they no longer move with this
 * object.
 */
#include "game/spare/presentation/effects/ParticleSysController.h"

#include <algorithm>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

struct PlacedParticles {
    Ref<SceneObject> root;
};

}  // namespace

void ParticleSysController::ParticleSysForm::Describe(Fields<ParticleSysForm>& f) {
    f("name", &ParticleSysForm::name);
    f("id", &ParticleSysForm::id);
    f("particle", &ParticleSysForm::particle);
}

void ParticleSysController::Describe(Fields<ParticleSysController>& f) {
    f("list", &ParticleSysController::list);
    // Templates pass only a name here, so these operations run with the default arguments of the
    // functions behind them.
    f.Operation("PlayParticle", &ParticleSysController::PlayNamed);
    f.Operation("StopParticle", &ParticleSysController::StopNamed);
    f.Operation("PlaceParticle", &ParticleSysController::PlaceNamed);
    f.Operation("CollectParticle", &ParticleSysController::CollectNamed);
}
REGISTER(ParticleSysController);

const ParticleSysController::ParticleSysForm* ParticleSysController::GetSysForm(NameOrId which) const {
    // Two variants are equal only if they hold the same type, so the number 3 never matches the
    // name "3". With duplicates the first entry wins. The result points into the list, so it
    // mustn't be kept across changes to that.
    const auto form =
        std::ranges::find_if(list, [&](const ParticleSysForm& each) { return which == NameOrId(each.id) || which == NameOrId(each.name); });
    return form == list.end() ? nullptr : &*form;
}

Particles* ParticleSysController::ParticlesOf(NameOrId which) const {
    const ParticleSysForm* form = GetSysForm(which);
    return form ? form->particle.Get() : nullptr;
}

void ParticleSysController::PlayParticle(NameOrId which, Particles::Children children) const {
    if (Particles* particles = ParticlesOf(which)) particles->Play(children);
}

void ParticleSysController::StopParticle(NameOrId which, Particles::Children children, Particles::Living living) const {
    if (Particles* particles = ParticlesOf(which)) particles->Stop(living, children);
}

void ParticleSysController::PlaceParticle(NameOrId which) const { PlaceParticle(which, GetObject().Position(), GetObject().Rotation()); }

void ParticleSysController::PlaceParticle(NameOrId which, Vec3 position, Quat rotation, bool isWorld) const {
    const Particles* particles = ParticlesOf(which);
    if (!particles) return;
    SceneObject& object = particles->GetObject();
    // The parent is changed first, so that the position and rotation set afterwards are final and
    // the scale of 1 counts from the new parent.
    object.SetParent(isWorld ? &ParticlePar() : &GetObject());
    object.SetPosition(position);
    object.SetRotation(rotation);
    object.SetLocalScale(Vec3(1));
}

SceneObject& ParticleSysController::ParticlePar() {
    Ref<SceneObject>& root = The<PlacedParticles>().root;
    // The Ref is null at first and again after the object was destroyed, so a new one is made when
    // needed.
    if (!root) root = SceneObject::Make("ParticlePar");
    return *root;
}

}  // namespace tallivar
