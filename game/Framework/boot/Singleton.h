#pragma once

#include "engine/core/The.h"

namespace tallivar {

// A plain class of which the game has one, made at first use and gone with the engine. Its constructor must not ask for it.
template <class T>
class Singleton {
public:
    static T* Instance() { return &The<T>(); }
};

}  // namespace tallivar
