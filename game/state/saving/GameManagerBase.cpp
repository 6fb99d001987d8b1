/*
 * Implements what save modules share: marking changes, writing their state as a text leaf, and
 * reading it back. Load parses the leaf, migrates it if it is old and passes it to DeExpose.
 * Damage doesn't stop loading: it is logged, as much as possible is read, and the module is marked
 * for saving.
 */
#include "game/state/saving/GameManagerBase.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/state/saving/GameManager.h"
#include "game/state/saving/Salvage.h"

namespace tallivar {
namespace {

// Second attempt after a failed read, with the parts that don't fit the type removed. The value is
// reset first, since the failed read may have filled it partly.
bool ReadWhatFits(ValueView value, std::string_view text) {
    try {
        Json json = Json::Parse(text);
        if (!DropMisfits(*value.type, json)) return false;
        ResetValue(value);
        return JsonUtil::Read(json.Dump(), value);
    } catch (const JsonError&) {
        return false;
    }
}

}  // namespace

// Repeats `MarkDirty` for a module that has changed before there was a game manager.
void SaveModule::LateUpdate() {
    if (needSave_) MarkDirty();
}

void SaveModule::MarkDirty() {
    needSave_ = true;
    if (GameManager* manager = GameManager::CurrentInstance()) manager->Save(saveKey_);
}

std::string SaveModule::Expose() {
    UserSaveData leaf;
    OnExpose(leaf);
    return leaf.ToString();
}

// With a leaf version of 3, a leaf of version 1 is migrated from 1 to 3, while one of version 3 or
// higher is left as it is. False means that damage was met, though the module has been loaded with
// what was readable.
bool SaveModule::Load(std::string_view leafText, int version) {
    metDamage_ = false;
    UserSaveData leaf = ParseLeaf(leafText);
    auto* migrating = dynamic_cast<IGameSaveMigrationModule*>(this);
    if (migrating && version < LeafVersion()) migrating->MigrateSaveData(leaf, version, LeafVersion());
    DeExpose(leaf);
    return !metDamage_;
}

int SaveModule::LeafVersion() const {
    const auto* migrating = dynamic_cast<const IGameSaveMigrationModule*>(this);
    return std::max(migrating ? migrating->ModuleSaveVersion() : 0, DefaultModuleSaveVersion);
}

// A repaired entry counts as Read, but the damage is still noted. A custom complaint gets the same
// arguments: error, module key, entry name.
SaveModule::Entry SaveModule::ReadEntryInto(ValueView value, const ISaveData& leaf, std::string_view name, std::string_view complaint) {
    const std::string* text = leaf.TryGetData(name);
    try {
        return text && JsonUtil::Read(*text, value) ? Entry::Read : Entry::Absent;
    } catch (const std::exception& error) {
        Log::Error(complaint.empty() ? "{1}: the saved entry \"{2}\" is damaged: {0}" : complaint, error.what(), saveKey_, name);
        NoteDamage();
        // The text can't be null here, because Read is called only if there is one.
        return ReadWhatFits(value, *text) ? Entry::Read : Entry::Damaged;
    }
}

UserSaveData SaveModule::ParseLeaf(std::string_view leafText) {
    try {
        return UserSaveData::FromString(leafText).value_or(UserSaveData());
    } catch (const JsonError& error) {
        Log::Error("{0}: the saved leaf is damaged: {1}", saveKey_, error.what());
        NoteDamage();
        return {};
    }
}

void SaveModule::NoteDamage() {
    metDamage_ = true;
    // Gets the damaged leaf replaced by the current state at the next save.
    MarkDirty();
}

}  // namespace tallivar
