/*
 * Brings a used projectile back to the state of its template, so that it can fly again. It walks
 * both object trees in parallel, pairs components by index and class, and restores each pair in
 * the way that suits its class. Components without a partner were added later and are retired. The
 * local position isn't touched.
 */
#include "game/battle/hit/projectiles/TemplateState.h"

#include <algorithm>

#include "engine/animation/figures/Figure.h"
#include "engine/core/fields/DeepCopy.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/presentation/clips/NumberedPlayer.h"

namespace tallivar {

namespace {

template <class... Classes>
bool IsOneOf(Component& component) {
    return (Component::CastTo<Classes>(component) || ...);
}

// True for references that are set in the template. They refer to the template's own objects, so the instance keeps its references.
bool IsWrittenReference(ValueView value) {
    // A reference that is null in the template doesn't count, so it is copied and clears what the
    // instance has picked up in flight.
    return value.type->kind == TypeKind::Reference && value.type->As<ReferenceType>().get(value.address);
}

// Both components must have the same class, because the fields of the original's class are applied
// to the address of the other. `RestoreTemplateState` checks this before.
void RestoreFields(Component& component, const Component& original) {
    const ValueView from = ViewOf(original), to = ViewOf(component);
    FieldCopier copier;
    for (const Field& field : from.type->As<ClassType>().AllFields()) {
        field.Look(from.address, [&](ValueView value) {
            if (!IsWrittenReference(value)) field.Change(to.address, [&](ValueView own) { copier.Copy(value, own.address); });
        });
    }
}

// Only projectile components get their enabled flag back, since the component manager switches
// them on and off. Classes that aren't named here keep their state.
void RestoreComponent(Component& component, const Component& original) {
    if (IsOneOf<ProjectileComponent>(component)) {
        RestoreFields(component, original);
        component.SetEnabled(original.Enabled());
    } else if (IsOneOf<ProjectileBase, BattleObjectTrigger, BattleComponentBase>(component)) {
        RestoreFields(component, original);
    } else if (IsOneOf<Collider>(component)) {
        static_cast<Collider&>(component).SetShape(static_cast<const Collider&>(original).GetShape());
    } else if (IsOneOf<Figure>(component)) {
        static_cast<Figure&>(component).timeScale = static_cast<const Figure&>(original).timeScale;
    } else if (IsOneOf<NumberedPlayer>(component)) {
        // The speed is reset to 1, not to a value from the template.
        static_cast<NumberedPlayer&>(component).SetCurrentSpeed(1);
    }
}

// Resets and disables a component that isn't part of the template. It stays on the object and can be reused later.
void RetireAdded(Component& component) {
    // Added components of other kinds stay as they are.
    if (!IsOneOf<ProjectileComponent>(component)) return;
    static_cast<ProjectileComponent&>(component).ClearRuntimeState();
    component.SetEnabled(false);
}

}  // namespace

void RestoreTemplateState(SceneObject& instance, const SceneObject& original) {
    instance.SetLocalRotation(original.LocalRotation());
    instance.SetLocalScale(original.LocalScale());

    const auto written = original.Components();
    for (size_t i = 0; i < instance.Components().size(); ++i) {
        Component& component = *instance.Components()[i];
        // The index alone isn't enough: if the classes differ, copying the fields would write to
        // the wrong members.
        if (i < written.size() && component.Kind().type == written[i]->Kind().type) {
            RestoreComponent(component, *written[i]);
        } else {
            RetireAdded(component);
        }
    }
    // Children are paired by index as well. Those that only one side has are skipped.
    for (int i = 0; i < std::min(instance.ChildCount(), original.ChildCount()); ++i) {
        RestoreTemplateState(instance.ChildAt(i), original.ChildAt(i));
    }
}

}  // namespace tallivar
