#pragma once

#include "engine/core/fields/Fields.h"

namespace tallivar {

void* FindSetting(const ClassType& type);

// The settings object T from content/settings/T.json. It is read on first use and kept until the engine ends. A missing or unreadable file
// is logged once, and T keeps its default values. A faulty field is logged, and the others are read. Register T, so that the content check
// covers it. Each call searches a map, so keep the reference instead of calling this every frame.
template <class T>
T& Setting() {
    return *static_cast<T*>(FindSetting(ClassOf<T>()));
}

}  // namespace tallivar
