#pragma once

#include "engine/core/fields/Fields.h"

namespace tallivar {

void* FindSetting(const ClassType& type);

// The one T that content/settings/T.json describes, read at first need and kept for the life of the engine. If the file is missing or
// can't be parsed, that is logged once and T has its defaults. A wrong field is logged and the rest is read. Register T, so that the
// content check covers it. This is a look-up in a map: keep the reference rather than asking each frame.
template <class T>
T& Setting() {
    return *static_cast<T*>(FindSetting(ClassOf<T>()));
}

}  // namespace tallivar
