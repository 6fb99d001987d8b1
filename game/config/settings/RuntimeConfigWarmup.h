#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Task.h"

namespace tallivar {

// Loads all tables and settings before a run, one in each frame, so that none has to be loaded during a fight.
class RuntimeConfigWarmup : public Object {
public:
    struct WarmupEntry {
        std::string Name;
        std::function<Task<>()> ExecuteAsync;
    };
    using Progress = std::function<void(float)>;

    // Loads everything, and reports the progress from 0 to 1. If this is already running, waits for its end, and the callback only receives
    // the final 1. Entries that fail are logged and skipped.
    static Task<> WarmupAllAsync(Progress onProgress = {});

    // Adds something to be loaded. REGISTER_SETTINGS calls this for settings. Registered tables are included automatically.
    static bool Join(WarmupEntry entry);

    // Creates a warm-up of all registered entries, or only of those given. They are sorted by name.
    RuntimeConfigWarmup();
    explicit RuntimeConfigWarmup(std::vector<WarmupEntry> entries);
    Task<> Run(Progress onProgress = {});

private:
    Task<> RunEntries(Progress onProgress);

    std::vector<WarmupEntry> entries_;
    Task<> warmupTask_;
    bool hasBegun_ = false;
};

template <class T>
Task<> WarmUpSettings() {
    co_await T::LoadInstanceAsync();
}

}  // namespace tallivar

// Registers a class that derives from AssetSingleton, and has its settings loaded before a run. Use it instead of REGISTER.
#define REGISTER_SETTINGS(T) \
    REGISTER(T);             \
    [[maybe_unused]] static const bool joined##T = ::tallivar::RuntimeConfigWarmup::Join({#T, ::tallivar::WarmUpSettings<T>})
