#pragma once

namespace tallivar {

class SceneObject;
struct KeyedEvent;

// Calls the named operation with the event's name on each component of the object that has one. The operation may take the event's text,
// number or whole number as its argument.
void CallOperations(SceneObject& object, const KeyedEvent& event);

}  // namespace tallivar
