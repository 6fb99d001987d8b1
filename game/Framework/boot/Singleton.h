#pragma once

#include "engine/core/The.h"

namespace tallivar {

// A plain class with a single instance, which is created on first use and destroyed with the engine. Its constructor must not call
// Instance().
template <class T>
class Singleton {
public:
    static T* Instance() { return &The<T>(); }
};

}  // namespace tallivar
