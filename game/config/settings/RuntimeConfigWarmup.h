#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Task.h"

namespace tallivar {

// Loads all tables and settings ahead of a run, one a frame, so that none of them holds up a frame of the fight.
class RuntimeConfigWarmup : public Object {
public:
    struct WarmupEntry {
        std::string Name;
        std::function<Task<>()> ExecuteAsync;
    };
    using Progress = std::function<void(float)>;

    // A call while it runs waits for the same warm-up, and its callback gets only the final 1. An entry that fails is logged and skipped.
    static Task<> WarmupAllAsync(Progress onProgress = {});

    // Settings join with REGISTER_SETTINGS, tables by being registered at all.
    static bool Join(WarmupEntry entry);

    // Of all that joined, or of the given entries alone; in the order of their names.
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

// In place of REGISTER, for an AssetSingleton.
#define REGISTER_SETTINGS(T) \
    REGISTER(T);             \
    [[maybe_unused]] static const bool joined##T = ::tallivar::RuntimeConfigWarmup::Join({#T, ::tallivar::WarmUpSettings<T>})
