#pragma once

namespace tallivar {

class SceneObject;
struct KeyedEvent;

// Calls the operation that is named like the event on each component of the object that has one.
// An operation may take the event's text, its number or its whole number.
void CallOperations(SceneObject& object, const KeyedEvent& event);

}  // namespace tallivar
