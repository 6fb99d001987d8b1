#pragma once

#include "engine/assets/Setting.h"
#include "engine/core/The.h"
#include "engine/core/time/Task.h"

namespace tallivar {

// The settings that content/settings/T.json holds, read once, whichever way they are asked for. They are never null: if the file is
// missing or can't be parsed, that is logged once and they have the defaults of their class.
template <class T>
class AssetSingleton {
public:
    // Reads the settings inside the call, if need be.
    static T* instance() { return The<Loaded>().settings; }

    // Done at once if the settings have been read. Otherwise they are read in the next frame.
    static Task<T*> LoadInstanceAsync() {
        if (!TheIfAny<Loaded>()) co_await NextFrame();
        co_return instance();
    }

private:
    struct Loaded {
        T* settings = &Setting<T>();
    };
};

}  // namespace tallivar
