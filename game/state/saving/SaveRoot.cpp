/*
 * Keeps a quoted text and a version for each registered module, and builds the save from these.
 * `Load` fills them and marks what has to be rewritten, `MarkDirty` adds to that, and `Write` asks
 * just the marked modules for new text before joining. A module that fails or is unavailable thus
 * keeps its stored data. Modules have to be registered before `Load`, or their leaves count as
 * unknown.
 */
#include "game/state/saving/SaveRoot.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

void SaveRoot::Register(std::string key, ModuleGetter get) {
    if (Find(key)) throw std::logic_error("Two save modules have the key " + key);
    entries_.push_back({std::move(key), std::move(get)});
}

void SaveRoot::CallEach(void (SaveModule::*step)()) {
    for (const ModuleEntry& entry : entries_) {
        if (SaveModule* module = entry.Reach()) Guarded(entry.key, [&] { (module->*step)(); });
    }
}

std::string SaveRoot::Load(const UserSaveData& stored) {
    needsWriting_ = false;
    for (ModuleEntry& entry : entries_) entry.isDirty = false;
    if (stored.SaveVersion < UserSaveData::CurrentSaveVersion || stored.DataSet.empty()) MarkAllDirty();

    std::string reasonToKeep;
    const auto note = [&reasonToKeep](std::string reason) {
        if (reasonToKeep.empty()) reasonToKeep = std::move(reason);
    };
    if (stored.SaveVersion > UserSaveData::CurrentSaveVersion) note("comes from a newer version");
    // `Join` writes registered keys only, so such a leaf would vanish with the next save.
    for (const auto& [key, leaf] : stored.DataSet) {
        if (!Find(key)) note(Format("holds \"{0}\", which no module knows", key));
    }
    for (ModuleEntry& entry : entries_) note(LoadModule(entry, stored));

    if (!reasonToKeep.empty()) needsWriting_ = true;
    return reasonToKeep;
}

std::string SaveRoot::LoadModule(ModuleEntry& entry, const UserSaveData& stored) {
    const std::string* found = stored.TryGetData(entry.key);
    const std::string_view leaf = found ? std::string_view(*found) : std::string_view();
    // Stored before the module is called, so that `Join` can write the same text again if the
    // module is missing or throws.
    entry.SetLeaf(leaf);
    entry.version = stored.VersionOf(entry.key);

    SaveModule* module = entry.Reach();
    bool madeSense = false;
    if (module) Guarded(entry.key, [&] { madeSense = module->Load(leaf, entry.version); });

    // `LeafVersion` is asked after `Load`, since `ModuleToCome` takes its version from there: its
    // leaf of version 3 is then neither older nor newer, and isn't marked here.
    const bool isOlder = module && entry.version < module->LeafVersion();
    const bool isNewer = module && entry.version > module->LeafVersion();
    if (isOlder) MarkAllDirty();
    if (isNewer) MarkDirty(entry.key);

    if (leaf.empty()) return {};
    if (!madeSense) return Format("holds something that {0} can't read", entry.key);
    if (isNewer) return Format("comes from a newer version of {0}", entry.key);
    if (isOlder && dynamic_cast<IGameSaveMigrationModule*>(module)) return Format("comes from an older version of {0}", entry.key);
    return {};
}

void SaveRoot::MarkDirty(std::string_view key) {
    ModuleEntry* entry = Find(key);
    if (!entry) return MarkAllDirty();
    entry->isDirty = needsWriting_ = true;
}

void SaveRoot::MarkAllDirty() {
    for (ModuleEntry& entry : entries_) entry.isDirty = needsWriting_ = true;
}

std::string SaveRoot::Write() {
    // The flags are cleared before the modules run, so a mark that is set during `Expose` isn't
    // lost.
    needsWriting_ = false;
    for (ModuleEntry& entry : entries_) {
        if (std::exchange(entry.isDirty, false)) Refresh(entry);
    }
    return Join();
}

void SaveRoot::Refresh(ModuleEntry& entry) {
    SaveModule* module = entry.Reach();
    if (!module) return;
    // The flag is cleared even if the module fails. It is then tried again after its next change, instead of in every frame.
    module->ClearPendingSave();
    // If `Expose` throws, neither the leaf nor its version has changed, so they still match.
    Guarded(entry.key, [&] {
        entry.SetLeaf(module->Expose());
        entry.version = module->LeafVersion();
    });
}

// For one module A at version 2, "ModuleVersions" is {"A":2} and "DataSet" maps "A" to its leaf,
// which is quoted already and is appended as it is.
std::string SaveRoot::Join() const {
    std::string text = Format(R"({{"SaveVersion":{0},"ModuleVersions":)", UserSaveData::CurrentSaveVersion);
    std::size_t size = text.size();
    for (const ModuleEntry& entry : entries_) size += entry.quotedLeaf.size() + 2 * entry.key.size() + 32;
    text.reserve(size);

    const auto addRecord = [&](const auto& valueOf) {
        text += '{';
        for (const ModuleEntry& entry : entries_) {
            if (entry.quotedLeaf.empty()) continue;
            // The text ends in an opening brace only before the first entry of a record, as an
            // entry ends in a digit or a quote.
            if (text.back() != '{') text += ',';
            AppendJsonText(text, entry.key);
            text.append(":").append(valueOf(entry));
        }
        text += '}';
    };
    addRecord([](const ModuleEntry& entry) { return std::to_string(entry.version); });
    text += R"(,"DataSet":)";
    addRecord([](const ModuleEntry& entry) { return std::string_view(entry.quotedLeaf); });
    text += '}';
    return text;
}

// The pointer is valid until the next `Register`, which may move the entries.
SaveRoot::ModuleEntry* SaveRoot::Find(std::string_view key) {
    const auto found = std::ranges::find(entries_, key, &ModuleEntry::key);
    return found == entries_.end() ? nullptr : &*found;
}

SaveModule* SaveRoot::ModuleEntry::Reach() const {
    try {
        return get ? get() : nullptr;
    } catch (const std::exception& error) {
        // Logged once, since a step that runs in each frame would repeat the message.
        Log::ErrorOnce("{0} can't be reached: {1}", key, error.what());
        return nullptr;
    }
}

void SaveRoot::ModuleEntry::SetLeaf(std::string_view text) {
    quotedLeaf.clear();
    if (!text.empty()) AppendJsonText(quotedLeaf, text);
}

}  // namespace tallivar
