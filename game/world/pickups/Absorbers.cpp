/*
 * Finds the pickups around an object and sends them flying to it. The behaviours are registered
 * with the update runner while enabled, and each update repeats the search with the filter that
 * the derived class chooses from its flag. Repeating is harmless to a pickup in flight, which is
 * only redirected.
 */
#include "game/world/pickups/Absorbers.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/common/SimplePool.h"
#include "game/world/pickups/AbsorbTrajectoryController.h"
#include "game/world/pickups/TokenItem.h"

namespace tallivar {
namespace {

bool PassesFilter(const BeInteractiveForTake& pickup, PickupFilter filter) {
    if (filter == PickupFilter::All) return true;
    const ExpItem* orb = pickup.Get<ExpItem>();
    // A pickup without an ExpItem fails both narrower filters.
    return orb && (filter == PickupFilter::Experience || !orb->isMoleVer);
}

}  // namespace

int PullPickups(SceneObject& target, float radius, float speed, PickupFilter filter, CharacterTotalController* taker) {
    const Vec3 source = target.Position();
    Scratch<Collider*> found;
    Physics::OverlapAll(PlacedShape::Sphere(source, radius), *found, BeInteractiveForTake::Layers());

    int pulled = 0;
    for (const Collider* collider : *found) {
        BeInteractiveForTake* pickup = collider->Get<BeInteractiveForTake>();
        // A pickup isn't interactable until its delay after enabling has passed, so a fresh one
        // stays where it is until a later search.
        if (!pickup || !pickup->Interactable() || !PassesFilter(*pickup, filter)) continue;
        pickup->GetObject().GetOrAdd<AbsorbTrajectoryController>().BeginAbsorb(target, speed, source, taker);
        // Pickups that are already flying count again, so the result isn't the number of new
        // flights.
        ++pulled;
    }
    return pulled;
}

void ObjectBehavioursBase::OnEnabled() {
    if (UpdateRunner* runner = UpdateRunner::instance()) runner->AddUpdateable(this);
}

void ObjectBehavioursBase::OnDisabled() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void AbsorbBehaviour::Describe(Fields<AbsorbBehaviour>& f) {
    f("adsorbRadius", &AbsorbBehaviour::adsorbRadius);
    f("adsorbSpeed", &AbsorbBehaviour::adsorbSpeed);
}

int AbsorbBehaviour::Absorb() {
    const int pulled = PullPickups(GetObject(), adsorbRadius.FinalValue(), adsorbSpeed.FinalValue(), Filter());
    // Written on an empty search too, so HasTarget turns false as soon as nothing is in reach.
    hasTarget_ = pulled > 0;
    return pulled;
}

void AbsorbCoinItemBehaviour::Describe(Fields<AbsorbCoinItemBehaviour>& f) {
    f.Base<AbsorbBehaviour>();
    f("onlyAbsorbExp", &AbsorbCoinItemBehaviour::onlyAbsorbExp);
}
REGISTER(AbsorbCoinItemBehaviour);

void AbsorbExpItemBehaviour::Describe(Fields<AbsorbExpItemBehaviour>& f) {
    f.Base<AbsorbBehaviour>();
    f("absorbMoleExp", &AbsorbExpItemBehaviour::absorbMoleExp);
}
REGISTER(AbsorbExpItemBehaviour);

}  // namespace tallivar
