#pragma once

// Helpers for parsed JSON without a matching class:
//   values      TryGetValueInt, TryGetValueFloat, TryGetValueBoolean, TryGetValueString
//   keys        GetIndex, GetKey, GetNullIntKey
//   editing     ChangeJsondataCount
//   flattening  JsonToJsonDic, JsonToStringDic, JsonToStringTable
//   loading     JsonRead, JsonReadFromResourse, JsonResourcesRead, TextAssetFromResourseAll, JsonReadAsync

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Json.h"
#include "engine/net/WebRequest.h"

namespace tallivar {

// Return a member of a record. It is converted from text, so "42" is accepted as a number. A missing, null or unreadable member gives the
// default.
int TryGetValueInt(const Json& record, std::string_view key, int defaultValue);
float TryGetValueFloat(const Json& record, std::string_view key, float defaultValue);
bool TryGetValueBoolean(const Json& record, std::string_view key, bool defaultValue);
std::string TryGetValueString(const Json& record, std::string_view key, std::string_view defaultValue);

// Convert between a key and its index. An unknown key gives -1.
int GetIndex(const Json& record, std::string_view key);
std::optional<std::string> GetKey(const Json& record, int index);
// Returns the first number from `index` upwards that isn't used as a key. 0 if the value isn't a record.
int GetNullIntKey(const Json& record, int index);

// Adds an empty text or an empty record, deletes a member, or changes its key.
enum class JsonChange { AddString, AddDic, Delete, Change };

// Changes a record or a list at this index. New members are added before it, in a record with the key `newKey`. Null becomes a record with
// the new member. Returns whether anything changed: a key that already exists is rejected.
bool ChangeJsondataCount(Json& node, int index, std::string_view newKey, JsonChange change);
// Changes the member `originalKey` of a record: deletes it, gives it the key `newKey`, or adds a member with that key after it (at the
// start if `originalKey` is empty). Returns whether anything changed: a key that already exists is rejected.
bool ChangeJsondataCount(Json& record, std::string_view originalKey, std::string_view newKey, JsonChange change);

std::map<std::string, Json> JsonToJsonDic(const Json& record);
// Returns each member as it is written in JSON, without the quotes around texts.
std::map<std::string, std::string> JsonToStringDic(const Json& record);
// Formats the JSON for human readers: indented by tabs, with all values in quotes.
std::string JsonToStringTable(const Json& node);

// Return the text of a file, or of a text in the asset catalogue. A missing file is logged.
std::optional<std::string> JsonRead(const std::filesystem::path& file);
std::optional<std::string> JsonReadFromResourse(std::string_view address);
// Like `JsonReadFromResourse`, but a missing text isn't logged.
std::optional<std::string> JsonResourcesRead(std::string_view address);
// Returns all texts below a folder of the asset catalogue.
std::vector<std::string> TextAssetFromResourseAll(std::string_view folder);
// Creates a request, which is sent when it is awaited.
inline WebRequest JsonReadAsync(const std::string& url) { return WebRequest(url); }

}  // namespace tallivar
