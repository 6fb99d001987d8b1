#pragma once

#include "engine/assets/Setting.h"
#include "engine/core/The.h"
#include "engine/core/time/Task.h"

namespace tallivar {

// The settings that content/settings/T.json holds, read once, whichever way they are asked for. If the file is missing that is logged
// once, and they are none from then on.
template <class T>
class AssetSingleton {
public:
    // Reads them inside the call, if need be.
    static T* instance() { return The<Loaded>().settings; }

    // Done at once if they have been read; otherwise that is left to the next frame.
    static Task<T*> LoadInstanceAsync() {
        if (!TheIfAny<Loaded>()) co_await NextFrame();
        co_return instance();
    }

private:
    struct Loaded {
        T* settings = Setting<T>();
    };
};

}  // namespace tallivar
