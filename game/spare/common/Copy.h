#pragma once

// Copies of objects with described fields. Prototypes are copied before use, so that an active buff never changes its prototype. All of
// these functions use the engine's field copier: copies have the actual class of the original, shared objects and cycles are kept, assets
// and scene objects are shared with the original.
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

// Copies the fields that both classes have with the same name and type. The target comes first, as in an assignment.
void CopyNamesakeFields(ValueView target, ValueView source);
template <class Target, class Source>
void CopyFields(Target& target, const Source& source) {
    CopyNamesakeFields(ViewOf(target), ViewOf(source));
}

}  // namespace tallivar
