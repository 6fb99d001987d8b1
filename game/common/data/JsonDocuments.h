#pragma once

// Parsed JSON, for which there is no class to read it into:
//   values      TryGetValueInt, TryGetValueFloat, TryGetValueBoolean, TryGetValueString
//   keys        GetIndex, GetKey, GetNullIntKey
//   editing     ChangeJsondataCount
//   flattening  JsonToJsonDic, JsonToStringDic, JsonToStringTable
//   fetching    JsonRead, JsonReadFromResourse, JsonResourcesRead, TextAssetFromResourseAll, JsonReadAsync

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Json.h"
#include "engine/net/WebRequest.h"

namespace tallivar {

// A member is read through its text, so "42" is a number too. What is absent, null or unreadable gives the default.
int TryGetValueInt(const Json& record, std::string_view key, int defaultValue);
float TryGetValueFloat(const Json& record, std::string_view key, float defaultValue);
bool TryGetValueBoolean(const Json& record, std::string_view key, bool defaultValue);
std::string TryGetValueString(const Json& record, std::string_view key, std::string_view defaultValue);

// The place of a key, or -1; and the key at a place.
int GetIndex(const Json& record, std::string_view key);
std::optional<std::string> GetKey(const Json& record, int index);
// The first number from `index` up that is no key yet; 0 for anything but a record.
int GetNullIntKey(const Json& record, int index);

// Adds an empty text or an empty record, deletes, or gives a member another key.
enum class JsonChange { AddString, AddDic, Delete, Change };

// Both answer whether anything changed, refuse a key that is taken, and turn null into a record with the one new member.
// In a record or a list; adds before `index`.
bool ChangeJsondataCount(Json& node, int index, std::string_view newKey, JsonChange change);
// In a record; adds behind `originalKey`, or first if that is empty.
bool ChangeJsondataCount(Json& record, std::string_view originalKey, std::string_view newKey, JsonChange change);

std::map<std::string, Json> JsonToJsonDic(const Json& record);
// Each member as it is written, without the quotes around it.
std::map<std::string, std::string> JsonToStringDic(const Json& record);
// For reading by eye: indented by tabs, every value in quotes.
std::string JsonToStringTable(const Json& node);

// The text of a file, or of a text in the catalogue. A missing one is mentioned in the log.
std::optional<std::string> JsonRead(const std::filesystem::path& file);
std::optional<std::string> JsonReadFromResourse(std::string_view address);
// The same without a word.
std::optional<std::string> JsonResourcesRead(std::string_view address);
// All texts below a folder of the catalogue.
std::vector<std::string> TextAssetFromResourseAll(std::string_view folder);
// A request that hasn't been sent yet: awaiting it does that.
inline WebRequest JsonReadAsync(const std::string& url) { return WebRequest(url); }

}  // namespace tallivar
