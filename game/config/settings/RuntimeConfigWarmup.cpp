/*
 * Gathers the registered settings and all tables into one list and loads them one after another,
 * with a frame between two entries. Settings join the list during static initialization, and the
 * tables are added when a warm-up is created. Calls of Run on the same object share one task, so
 * the entries aren't loaded twice at the same time.
 */
#include "game/config/settings/RuntimeConfigWarmup.h"

#include <algorithm>
#include <exception>

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "game/config/table/TableSet.h"

namespace tallivar {
namespace {

using WarmupEntries = std::vector<RuntimeConfigWarmup::WarmupEntry>;

// A static inside a function is created on first use. Join needs this, because it is called by
// static initializers in other files, whose order isn't fixed.
WarmupEntries& JoinedSettings() {
    static WarmupEntries entries;
    return entries;
}

WarmupEntries SettingsAndTables() {
    WarmupEntries entries = JoinedSettings();
    for (int number = 0; const TableEntry& table : TableSet::Entries()) {
        // Each function keeps its own copy of the number, which is the table's position in
        // Entries(): 0 for the first, then 1. The table is loaded before the finished task is
        // returned.
        const auto load = [number = number++] {
            TableSet::Current().Get(number);
            return Task<>();
        };
        entries.push_back({table.className, load});
    }
    return entries;
}

}  // namespace

Task<> RuntimeConfigWarmup::WarmupAllAsync(Progress onProgress) { return The<RuntimeConfigWarmup>().Run(std::move(onProgress)); }

// The result only exists so that REGISTER_SETTINGS can call this in the initializer of a static
// variable.
bool RuntimeConfigWarmup::Join(WarmupEntry entry) {
    JoinedSettings().push_back(std::move(entry));
    return true;
}

RuntimeConfigWarmup::RuntimeConfigWarmup() : RuntimeConfigWarmup(SettingsAndTables()) {}

RuntimeConfigWarmup::RuntimeConfigWarmup(std::vector<WarmupEntry> entries) : entries_(std::move(entries)) {
    std::ranges::sort(entries_, {}, &WarmupEntry::Name);
}

Task<> RuntimeConfigWarmup::Run(Progress onProgress) {
    // A failed task is replaced by a new one. Otherwise later callers wait for the existing task,
    // even if it has already ended.
    const bool isFirst = !hasBegun_ || warmupTask_.Failed();
    hasBegun_ = true;
    if (isFirst) warmupTask_ = RunEntries(onProgress);
    co_await warmupTask_;
    // The first caller already got 1 after the last entry, unless there were no entries.
    if (onProgress && (!isFirst || entries_.empty())) onProgress(1);
}

Task<> RuntimeConfigWarmup::RunEntries(Progress onProgress) {
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        if (i > 0) co_await NextFrame();
        try {
            const Task<> load = entries_[i].ExecuteAsync();
            co_await load;
        } catch (const std::exception& error) {
            // A table or setting couldn't be warmed up.
            Log::Warning("[RuntimeConfigWarmup] 预热配置 {0} 失败：{1}", entries_[i].Name, error.what());
        }
        // Failed entries count as well, so 4 entries always give 0.25, 0.5, 0.75 and 1.
        if (onProgress) onProgress(static_cast<float>(i + 1) / static_cast<float>(entries_.size()));
    }
}

}  // namespace tallivar
