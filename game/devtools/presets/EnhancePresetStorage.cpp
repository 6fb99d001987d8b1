/*
 * Saves a character's enhancements as JSON preset files and joins them to a character again. Each
 * entry holds the whole enhancement as JSON text and, beside it, its id, class, level and own save
 * data. Loading tries the whole image first, and builds the enhancement from class and id if that
 * fails. Saving, loading and deleting turn a std::exception in their work into a log line and
 * false, while a single entry that cannot be applied is logged and skipped.
 */
#include "game/devtools/presets/EnhancePresetStorage.h"

#include <algorithm>
#include <cctype>

#include "engine/core/Folders.h"
#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/files/Disk.h"
#include "engine/core/time/Calendar.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

using Enhance = std::shared_ptr<BaseEnhanceTemplate>;

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

// One enhancement in a preset file. The names given in Describe are the keys in the file, so a
// change of one cuts off presets already saved.
struct EnhanceEntry {
    int enhanceTemplateID = 0, level = 0;
    std::optional<std::string> typeName, enhanceSaveDataStr, fullJson;

    static void Describe(Fields<EnhanceEntry>& f) {
        f("enhanceTemplateID", &EnhanceEntry::enhanceTemplateID);
        f("level", &EnhanceEntry::level);
        f("typeName", &EnhanceEntry::typeName);
        f("enhanceSaveDataStr", &EnhanceEntry::enhanceSaveDataStr);
        f("fullJson", &EnhanceEntry::fullJson);
    }
    std::string TypeName() const { return typeName.value_or(""); }
};

// Keeps the name to a single part of a path: " a/b " becomes "a_b", and a blank name becomes
// "preset". Different names can share a file, as "a/b" and "a_b" do, and the later save then
// replaces the earlier one.
std::string SanitizeFileName(std::string_view name) {
    std::string stem(Trimmed(name));
    std::ranges::replace_if(
        stem, [](char letter) { return letter == '/' || letter == '\\' || letter == '\0'; }, '_');
    return stem.empty() ? "preset" : stem;
}

const std::string& ClassNameOf(const BaseEnhanceTemplate& enhance) { return ViewOf(enhance).type->As<ClassType>().Name(); }

Json WriteEntry(const Enhance& enhance) {
    EnhanceEntry entry{enhance->enhanceTemplateID, enhance->CurrentEnhanceLevel(), ClassNameOf(*enhance), enhance->GetEnhanceSaveDataStr()};
    // If the whole object cannot be written, the entry is still saved with what FromClassAndId
    // needs.
    try {
        entry.fullJson = ToJson(enhance).Dump();
    } catch (const std::exception& error) {
        Log::Warning("[EnhancePreset] Serialize fullJson failed for {0} id={1}. Fallback minimal. {2}", entry.TypeName(),
                     entry.enhanceTemplateID, error.what());
    }
    Json written = ToJson(entry);
    std::erase_if(written.Members(), [](const JsonMember& member) { return member.value.IsNull(); });
    return written;
}

// Returns nothing if the text is empty or null.
std::optional<std::vector<std::optional<EnhanceEntry>>> ReadEntries(std::string_view text) {
    if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
    const Json file = Trimmed(text).empty() ? Json() : Json::Parse(text);
    if (file.IsNull()) return std::nullopt;
    if (!file.IsRecord()) file.Expected("a record");
    std::vector<std::optional<EnhanceEntry>> entries;
    // Without a list the preset counts as empty, and Load succeeds with zero entries. A null in
    // the list becomes an empty optional, which Load rejects.
    if (!file["entries"].IsNull()) FromJson(entries, file["entries"], {.ignoreUnknown = true});
    return entries;
}

// Null means either that there is no image or that it could not be read; ApplyEntry then tries
// FromClassAndId.
Enhance FromImage(const EnhanceEntry& entry) {
    try {
        return entry.fullJson.value_or("").empty() ? nullptr : FromJson<Enhance>(Json::Parse(*entry.fullJson), {.ignoreUnknown = true});
    } catch (const std::exception& error) {
        Log::Warning("[EnhancePreset] Deserialize fullJson failed for {0} id={1}: {2}", entry.TypeName(), entry.enhanceTemplateID,
                     error.what());
        return nullptr;
    }
}

// Returns a copy of the prototype with this id if it is of the named class, otherwise an empty object of the class.
Enhance FromClassAndId(const EnhanceEntry& entry) {
    const ClassType* type = ClassType::Find(entry.TypeName());
    if (!type || !type->IsKindOf<BaseEnhanceTemplate>()) throw std::runtime_error("Type.GetType failed (typeName missing/stripped).");
    const auto& prototypes = EnhanceTemplateManager::instance()->enhanceTemplateDic;
    const auto prototype = prototypes.find(entry.enhanceTemplateID);
    // The id alone is not enough, as it may belong to another class than when the preset was
    // saved. If a preset names one class for id 12 and prototype 12 is of another, an empty object
    // of the named class is made, which gets id 12 below.
    const bool hasPrototype = prototype != prototypes.end() && ClassNameOf(*prototype->second) == type->Name();
    const Enhance enhance = hasPrototype ? prototype->second->Create() : Enhance(type->Make<BaseEnhanceTemplate>());
    if (!enhance) throw std::runtime_error("Activator created null or not BaseEnhanceTemplate.");
    enhance->enhanceTemplateID = entry.enhanceTemplateID;
    if (!entry.enhanceSaveDataStr.value_or("").empty()) enhance->SetEnhanceSaveData(*entry.enhanceSaveDataStr);
    return enhance;
}

bool ApplyEntry(EnhanceManager& manager, const EnhanceEntry& entry) {
    // Declared outside the try block, so that the handler can tell by a null pointer that creation
    // failed, and not a later step.
    Enhance enhance = FromImage(entry);
    try {
        if (!enhance) enhance = FromClassAndId(entry);
        if (!enhance->Define()) throw std::runtime_error("It has no row.");
        // A level below 1 leaves the level the object already has.
        if (entry.level >= 1) enhance->SetLevel(entry.level);
        manager.JoinEnhance(enhance);
        return true;
    } catch (const std::exception& error) {
        Log::Error(enhance ? "[EnhancePreset] Apply enhance failed id={0} type={1}: {2}"
                           : "[EnhancePreset] Create fallback failed id={0} type={1}: {2}",
                   entry.enhanceTemplateID, enhance ? ClassNameOf(*enhance) : entry.TypeName(), error.what());
        return false;
    }
}

bool RefusePreset(std::string_view why) {
    Log::Warning("[EnhancePreset] {0}", why);
    return false;
}

// Runs the work at once and turns a std::exception into a logged false, so callers need only check
// the result.
bool TryPresetWork(std::string_view verb, FunctionRef<bool()> work) {
    try {
        return work();
    } catch (const std::exception& error) {
        Log::Error("[EnhancePreset] {0} failed: {1}", verb, error.what());
        return false;
    }
}

}  // namespace

Path EnhancePresetStorage::GetPresetDir(PresetLocation location) {
    return (location == PresetLocation::ProjectAssets ? ProgramFolder() : The<System>().DataFolder()) / "EnhancePresets";
}

Path EnhancePresetStorage::GetPresetPath(std::string_view presetName, PresetLocation location) {
    return GetPresetDir(location) / (SanitizeFileName(presetName) + ".json");
}

std::vector<std::string> EnhancePresetStorage::ListPresets(PresetLocation location) {
    const Path folder = GetPresetDir(location);
    Disk::Real().MakeFolder(folder);
    std::vector<std::string> names;
    for (const Path file : Disk::Real().List(folder)) {
        // List gives names relative to the folder, so the directory test needs the joined path.
        // "boss.json" is listed as "boss", which GetPresetPath turns back into the same file.
        if (file.extension() == ".json" && !is_directory(folder / file)) names.push_back(file.stem().string());
    }
    // The parameter is unsigned because std::toupper is undefined for negative values, which bytes
    // of UTF-8 names can be as plain char.
    const auto upper = [](unsigned char letter) { return std::toupper(letter); };
    std::ranges::stable_sort(names,
                             [&](const auto& a, const auto& b) { return std::ranges::lexicographical_compare(a, b, {}, upper, upper); });
    return names;
}

bool EnhancePresetStorage::DeletePreset(std::string_view presetName, PresetLocation location) {
    return TryPresetWork("Delete", [&] {
        Disk::Real().Remove(GetPresetPath(presetName, location));
        return true;
    });
}

bool EnhancePresetStorage::Save(const CharacterTotalController* total, std::string_view presetName, PresetLocation location,
                                const Note& note) {
    if (!total || !total->enhanceManager) return RefusePreset("total/enhanceManager is null, cannot save.");
    return TryPresetWork("Save", [&] {
        Json file = Json::Record();
        file.Set("version", 1);
        file.Set("createdAtUtc", The<Calendar>().UtcNow().ToText());
        if (const RoleAssetManager* roles = RoleAssetManager::CurrentInstance()) file.Set("rolePrefabPath", roles->CurrentRolePrefabPath);
        if (note) file.Set("note", *note);
        // Added last, as the reference points into file, and further members could move the list.
        Json& entries = file.Set("entries", Json::List());
        for (const Enhance& enhance : total->enhanceManager->EnhanceList()) entries.Add(WriteEntry(enhance));

        // The preset is complete in memory before the disk is touched, so a failure while
        // collecting entries leaves an older file as it was.
        const Path path = GetPresetPath(presetName, location);
        SecureFolder(Disk::Real(), path.parent_path());
        ReplaceFile(Disk::Real(), path, std::string(byteOrderMark) + file.DumpIndented());
        Log::Info("[EnhancePreset] Saved '{0}' ({1} items) -> {2}", presetName, entries.Size(), path.string());
        return true;
    });
}

bool EnhancePresetStorage::Load(CharacterTotalController* total, std::string_view presetName, PresetLocation location, bool clearFirst) {
    if (!total || !total->enhanceManager) return RefusePreset("total/enhanceManager is null, cannot load.");
    return TryPresetWork("Load", [&] {
        const Path path = GetPresetPath(presetName, location);
        const std::optional<std::string> text = Disk::Real().Read(path);
        if (!text) return RefusePreset("Preset not found: " + path.string());
        const auto entries = ReadEntries(*text);
        if (!entries) return RefusePreset("Preset file invalid.");

        // Cleared only after the file was read and parsed, so a missing or invalid preset leaves
        // the current enhancements alone. Without clearFirst, the entries join those already
        // there.
        if (clearFirst) total->enhanceManager->ClearEnhances();
        int ok = 0, failed = 0;
        for (const std::optional<EnhanceEntry>& entry : *entries) {
            if (!entry) throw JsonError("an entry is null");
            ++(ApplyEntry(*total->enhanceManager, *entry) ? ok : failed);
        }
        Guarded(ON_ENHANCE_CHANGED.name, [] { Visitor::EventCenter()->PostEvent(ON_ENHANCE_CHANGED); });
        Log::Info("[EnhancePreset] Loaded '{0}' ok={1} fail={2} (clearFirst={3})", presetName, ok, failed, clearFirst);
        // True only if every entry worked: with three entries and one failure, two are joined but
        // the result is false.
        return failed == 0;
    });
}

bool EnhancePresetStorage::SaveCurrentMain(std::string_view presetName, PresetLocation location, const Note& note) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    return hero ? Save(hero, presetName, location, note) : RefusePreset("MainTotalController is null, cannot save.");
}

bool EnhancePresetStorage::LoadToCurrentMain(std::string_view presetName, PresetLocation location, bool clearFirst) {
    CharacterTotalController* hero = RoleAssetManager::Hero();
    return hero ? Load(hero, presetName, location, clearFirst) : RefusePreset("MainTotalController is null, cannot load.");
}

}  // namespace tallivar
