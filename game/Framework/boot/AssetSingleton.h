#pragma once

#include "engine/assets/Setting.h"
#include "engine/core/The.h"
#include "engine/core/time/Task.h"

namespace tallivar {

// The settings object T from content/settings/T.json. It is read once, whichever function is used first, and it is never null: if the file
// is missing or can't be parsed, this is logged once, and T has its default values.
template <class T>
class AssetSingleton {
public:
    // Returns the settings. If their file hasn't been read yet, it is read now.
    static T* instance() { return The<Loaded>().settings; }

    // Completes at once if the settings have been read already. Otherwise they are read in the next frame.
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
