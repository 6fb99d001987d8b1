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

    // If a warm-up is already running, this waits for it, and the callback only receives the final 1. Entries that fail are logged and
    // skipped.
    static Task<> WarmupAllAsync(Progress onProgress = {});

    // Adds an entry. REGISTER_SETTINGS does this for settings. Registered tables are included automatically.
    static bool Join(WarmupEntry entry);

    // Uses all registered entries or only those given, sorted by name.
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

// Replaces REGISTER for an AssetSingleton.
#define REGISTER_SETTINGS(T) \
    REGISTER(T);             \
    [[maybe_unused]] static const bool joined##T = ::tallivar::RuntimeConfigWarmup::Join({#T, ::tallivar::WarmUpSettings<T>})
