#pragma once

namespace tallivar {

class SceneObject;
struct KeyedEvent;

// Calls the function that has the event's name on each component of the object that describes such a function (NamedOperation). It may take
// the event's text, number or whole number as its argument.
void CallOperations(SceneObject& object, const KeyedEvent& event);

}  // namespace tallivar
