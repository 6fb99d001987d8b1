/*
 * Converts one level of the save between JSON text and lists of pairs, and finds and replaces
 * entries in them by name. The entries stay unparsed texts, so a change in a leaf reaches the root
 * only when the leaf's ToString result is given to the root's TrySetData. Lookups are linear, and
 * the lists keep the order in which entries were added.
 */
#include "game/state/saving/UserSaveData.h"

#include <algorithm>

#include "engine/core/fields/Json.h"

namespace tallivar {
namespace {

// The pointer leads into the list itself, so adding an entry can make it invalid. With duplicate
// names the first one counts.
auto FindByName(auto& pairs, std::string_view name) {
    const auto found = std::ranges::find_if(pairs, [name](const auto& pair) { return pair.first == name; });
    return found == pairs.end() ? nullptr : &found->second;
}

Json RecordOf(const auto& pairs) {
    // Starts as a record so that an empty list becomes {} and not null.
    Json record = Json::Record();
    for (const auto& [name, value] : pairs) record.Set(name, value);
    return record;
}

}  // namespace

std::optional<UserSaveData> UserSaveData::FromString(std::string_view text) {
    const Json json = text.empty() ? Json() : Json::Parse(text);
    if (json.IsNull()) return std::nullopt;
    if (!json.IsRecord()) json.Expected("a record");

    UserSaveData data;
    if (const Json& version = json["SaveVersion"]; !version.IsNull()) data.SaveVersion = version.Int();
    if (const Json& versions = json["ModuleVersions"]; !versions.IsNull()) {
        // Created even for {}, so an empty record is told apart from a missing one and is written
        // again by ToString.
        data.ModuleVersions.emplace();
        for (const auto& [key, version] : versions.Members()) data.ModuleVersions->emplace_back(key, version.Int());
    }
    if (const Json& entries = json["DataSet"]; !entries.IsNull()) {
        for (const auto& [name, entry] : entries.Members()) {
            // A null entry is dropped, so TryGetData returns null for it as for a missing name.
            if (!entry.IsNull()) data.DataSet.emplace_back(name, entry.Text());
        }
    }
    return data;
}

std::string UserSaveData::ToString() const {
    Json json;
    if (SaveVersion != 0) json.Set("SaveVersion", SaveVersion);
    if (ModuleVersions) json.Set("ModuleVersions", RecordOf(*ModuleVersions));
    json.Set("DataSet", RecordOf(DataSet));
    return json.Dump();
}

const std::string* UserSaveData::TryGetData(std::string_view name) const { return FindByName(DataSet, name); }

void UserSaveData::TrySetData(std::string_view name, std::string data) {
    // An existing entry keeps its place in the order, and a new one goes to the end.
    if (std::string* entry = FindByName(DataSet, name)) {
        *entry = std::move(data);
    } else {
        DataSet.emplace_back(name, std::move(data));
    }
}

int UserSaveData::VersionOf(std::string_view moduleKey) const {
    const int* version = ModuleVersions ? FindByName(*ModuleVersions, moduleKey) : nullptr;
    return version ? *version : 0;
}

}  // namespace tallivar
