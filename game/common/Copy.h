#pragma once

// Prototypes are copied before use, so that a buff in play never writes into its prototype. All of these are the engine's one copy of
// described fields: same class, one copy for each source object, so that sharing and circles survive; assets and scene objects are shared.
//   DeepCopy (the engine's), DeepCopyByJson, ReflectionDeepCopy, SerializableXmlDeepCopy   a new value, unique_ptr or shared_ptr
//   CopyFields                                                                             into an object that exists

#include "engine/core/fields/DeepCopy.h"

namespace tallivar {

template <class T>
T DeepCopyByJson(const T& original) {
    return DeepCopy(original);
}

template <class T>
T ReflectionDeepCopy(const T& original) {
    return DeepCopy(original);
}

template <class T>
T SerializableXmlDeepCopy(const T& original) {
    return DeepCopy(original);
}

// The target comes first, as in an assignment, and may be of another class. It takes each field that it has by the same name and type.
void CopyNamesakeFields(ValueView target, ValueView source);
template <class Target, class Source>
void CopyFields(Target& target, const Source& source) {
    CopyNamesakeFields(ViewOf(target), ViewOf(source));
}

}  // namespace tallivar
