/*
 * Brings an animation's event to the functions that bear its name. For each component, the class
 * description is searched for such an operation, which is then called with the one value of the
 * event that fits its parameter. Components without the operation are passed over in silence,
 * while one with unfitting parameters is logged.
 */
#include "engine/animation/EventOperations.h"

#include "engine/animation/KeyedEvent.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// The result points into the event, so it is good only as long as the event is. Null means that no
// value has the parameter's type.
const void* ValueFor(const FieldType& parameter, const KeyedEvent& event) {
    if (parameter.Is<std::string>()) return &event.text;
    if (parameter.Is<float>()) return &event.floatValue;
    if (parameter.Is<int>()) return &event.intValue;
    return nullptr;
}

void CallOperation(Component& component, const KeyedEvent& event) {
    const ValueView whole = ViewOf(component);
    const ClassType& type = whole.type->As<ClassType>();
    const NamedOperation* operation = type.FindOperation(event.name);
    if (!operation) return;
    if (operation->parameters.empty()) return operation->Call(whole.address);

    const void* value = operation->parameters.size() == 1 ? ValueFor(*operation->parameters.front(), event) : nullptr;
    if (value) return operation->Call(whole.address, {&value, 1});
    Log::ErrorOnce("An animation can't call {0}.{1}: expected no parameter, a text or a number", type.Name(), event.name);
}

}  // namespace

void CallOperations(SceneObject& object, const KeyedEvent& event) {
    const Ref<SceneObject> alive(&object);
    // An operation may destroy the object or change its components, so both are looked at again
    // before each call, and an index is used where an iterator could become invalid.
    for (size_t i = 0; alive && i < object.Components().size(); ++i) {
        Guarded(event.name, [&] { CallOperation(*object.Components()[i], event); });
    }
}

}  // namespace tallivar
