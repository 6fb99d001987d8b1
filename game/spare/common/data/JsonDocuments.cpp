/*
 * Reads values from JSON records with defaults, edits members and items by position, and prints
 * trees as indented text. The getters for numbers and flags turn a value into text with ValueText
 * and parse that. Both overloads of ChangeJsondataCount lead to the same helpers, which check the
 * index and the key before they touch the node, and return false if they refuse. The readers at
 * the end return nullopt if there is nothing to read.
 */
#include "game/spare/common/data/JsonDocuments.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/Log.h"
#include "game/common/data/Files.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

// Text comes without its quotes, so that the getters can parse it like a plain number or flag.
std::string ValueText(const Json& value) {
    if (value.IsText()) return value.Text();
    if (value.IsFlag()) return value.Flag() ? "True" : "False";
    return value.Dump();
}

bool Adds(JsonChange change) { return change == JsonChange::AddString || change == JsonChange::AddDic; }

Json NewValue(JsonChange change) { return change == JsonChange::AddString ? Json("") : Json::Record(); }

template <class Item>
bool AddOrDelete(std::vector<Item>& items, int index, JsonChange change, Item added) {
    // Adding accepts an index equal to the size, deleting doesn't: with 3 items, index 3 appends
    // but can't be deleted. Change is refused here, because only the members of a record have a
    // key to change.
    if (index < 0) return false;
    if (Adds(change) && index <= std::ssize(items)) {
        items.insert(items.begin() + index, std::move(added));
        return true;
    }
    if (change != JsonChange::Delete || index >= std::ssize(items)) return false;
    items.erase(items.begin() + index);
    return true;
}

bool ChangeRecord(Json& record, int index, std::string_view newKey, JsonChange change) {
    std::vector<JsonMember>& members = record.Members();
    const int holderOfKey = GetIndex(record, newKey);
    if (change != JsonChange::Change) {
        // A key that exists is refused, so that keys stay unique.
        if (Adds(change) && holderOfKey >= 0) return false;
        return AddOrDelete(members, index, change, JsonMember{std::string(newKey), NewValue(change)});
    }
    // A member may be given the key it already has, but not one that another member holds.
    if (index < 0 || index >= std::ssize(members) || (holderOfKey >= 0 && holderOfKey != index)) return false;
    members[index].key = newKey;
    return true;
}

bool HasChildren(const Json& node) { return node.IsRecord() || node.IsList(); }

// Writes the value of a member on a new line if it is a record or list.
std::string Print(const Json& node, int depth) {
    if (node.IsNull()) return {};
    // Numbers and flags are quoted too: 5 is printed as "5" and true as "True".
    if (!HasChildren(node)) return '"' + ValueText(node) + '"';

    // A record or list writes its own indentation, a plain value doesn't. The loop over list items
    // therefore adds tabs for plain values only.
    const std::string tabs(depth, '\t');
    std::string text = tabs + (node.IsRecord() ? "{" : "[");
    if (node.IsRecord()) {
        for (const auto& [key, value] : node.Members())
            text += "\n" + tabs + "\t\"" + key + "\":" + (HasChildren(value) ? "\n" : "") + Print(value, depth + 1) + ",";
    } else {
        for (const Json& item : node.Items()) text += "\n" + (HasChildren(item) ? "" : tabs + "\t") + Print(item, depth + 1) + ",";
    }
    // Each child was followed by a comma, and the last one has to go before the closing bracket.
    // An empty record or list has none.
    if (text.ends_with(',')) text.pop_back();
    return text + "\n" + tabs + (node.IsRecord() ? "}" : "]");
}

void MentionMissing(std::string_view path) { Log::Info("没有找到文件：" + std::string(path)); }  // there is no such file

}  // namespace

int TryGetValueInt(const Json& record, std::string_view key, int defaultValue) {
    // Both the number 7 and the text "7" give 7. Whatever doesn't parse gives the default.
    return TryToInt32(ValueText(record[key])).value_or(defaultValue);
}

float TryGetValueFloat(const Json& record, std::string_view key, float defaultValue) {
    return TryToFloat(ValueText(record[key])).value_or(defaultValue);
}

bool TryGetValueBoolean(const Json& record, std::string_view key, bool defaultValue) {
    return TryToBool(ValueText(record[key])).value_or(defaultValue);
}

std::string TryGetValueString(const Json& record, std::string_view key, std::string_view defaultValue) {
    // Only null gives the default; an empty text is returned as it is.
    return record[key].IsNull() ? std::string(defaultValue) : ValueText(record[key]);
}

int GetIndex(const Json& record, std::string_view key) {
    const std::vector<JsonMember>& members = record.Members();
    const auto found = std::ranges::find(members, key, &JsonMember::key);
    return found == members.end() ? -1 : static_cast<int>(found - members.begin());
}

std::optional<std::string> GetKey(const Json& record, int index) {
    // Returns nullopt rather than an empty text, because an empty text can itself be a key.
    if (index < 0 || index >= std::ssize(record.Members())) return std::nullopt;
    return record.Members()[index].key;
}

// Finds the first free number from `index` upwards: with the keys "0", "1" and "3", a start at 0
// gives 2. A node that isn't a record gives 0, whatever the start.
int GetNullIntKey(const Json& record, int index) {
    if (!record.IsRecord()) return 0;
    while (record.Find(std::to_string(index))) ++index;
    return index;
}

bool ChangeJsondataCount(Json& node, int index, std::string_view newKey, JsonChange change) {
    if (node.IsRecord()) return ChangeRecord(node, index, newKey, change);
    if (node.IsList()) return AddOrDelete(node.Items(), index, change, NewValue(change));
    if (!node.IsNull()) return false;
    node.Set(newKey, NewValue(change));
    return true;
}

bool ChangeJsondataCount(Json& record, std::string_view originalKey, std::string_view newKey, JsonChange change) {
    // Without an original key there is no member to add after, so the new one goes to the front.
    if (record.IsNull() || (Adds(change) && originalKey.empty())) return ChangeJsondataCount(record, 0, newKey, change);
    const int index = GetIndex(record, originalKey);
    // Adding puts the new member right after the original: with keys a and b, adding after a uses
    // index 1. Other changes apply to the original member itself.
    return index >= 0 && ChangeRecord(record, Adds(change) ? index + 1 : index, newKey, change);
}

std::map<std::string, Json> JsonToJsonDic(const Json& record) {
    std::map<std::string, Json> values;
    // The map is ordered by key, so the order of the record is lost. If a key occurs twice, its
    // last value remains.
    for (const auto& [key, value] : record.Members()) values[key] = value;
    return values;
}

std::map<std::string, std::string> JsonToStringDic(const Json& record) {
    std::map<std::string, std::string> texts;
    for (const auto& [key, value] : record.Members()) {
        const std::string written = value.Dump();
        // Only the outer quotes are cut, so the text keeps its JSON escapes, unlike that of
        // ValueText.
        texts[key] = value.IsText() ? written.substr(1, written.size() - 2) : written;
    }
    return texts;
}

std::string JsonToStringTable(const Json& node) { return Print(node, 0); }

std::optional<std::string> JsonRead(const std::filesystem::path& file) {
    std::optional<std::string> text = ReadTxtFile(file);
    if (!text) MentionMissing(file.string());
    return text;
}

std::optional<std::string> JsonReadFromResourse(std::string_view address) {
    std::optional<std::string> text = JsonResourcesRead(address);
    if (!text) MentionMissing(address);
    return text;
}

// Doesn't log a missing asset; JsonReadFromResourse adds that.
std::optional<std::string> JsonResourcesRead(std::string_view address) {
    const AssetRef<TextAsset> asset = The<Assets>().TryLoad<TextAsset>(address);
    return asset ? std::optional(asset->Text()) : std::nullopt;
}

std::vector<std::string> TextAssetFromResourseAll(std::string_view folder) {
    std::vector<std::string> texts;
    for (const AssetRef<TextAsset>& asset : The<Assets>().LoadAll<TextAsset>(folder)) texts.push_back(asset->Text());
    return texts;
}

}  // namespace tallivar
