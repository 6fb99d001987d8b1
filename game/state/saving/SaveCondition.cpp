#include "game/state/saving/SaveCondition.h"

#include <algorithm>

#include "engine/core/fields/Json.h"
#include "engine/core/text/MendUtf8.h"
#include "game/state/saving/UserSaveData.h"

namespace tallivar {
namespace {

std::optional<UserSaveData> ReadableRoot(std::string_view text) try {
    std::optional<UserSaveData> root = UserSaveData::FromString(text);
    // If the name "DataSet" is misspelt, the root can still be parsed and would look like a new game.
    if (root && root->DataSet.empty() && !Json::Parse(text)["DataSet"].IsRecord()) return std::nullopt;
    return root;
} catch (const JsonError&) {
    return std::nullopt;
}

bool AllAre(bool (*isWhole)(std::string_view), const UserSaveData& container) {
    return std::ranges::all_of(container.DataSet, [isWhole](const auto& named) { return isWhole(named.second); });
}

}  // namespace

SaveCondition ConditionOfSave(std::string_view rootText) {
    if (rootText.empty()) return SaveCondition::Empty;
    if (const auto root = ReadableRoot(rootText)) return AllAre(IsWholeLeaf, *root) ? SaveCondition::Whole : SaveCondition::Damaged;
    // An invalid byte may cost one character, but not the whole save.
    return ReadableRoot(MendUtf8(rootText)) ? SaveCondition::Damaged : SaveCondition::Unreadable;
}

bool IsWholeLeaf(std::string_view leafText) try {
    const std::optional<UserSaveData> leaf = UserSaveData::FromString(leafText);
    return !leaf || AllAre(IsWholeEntry, *leaf);
} catch (const JsonError&) {
    return false;
}

bool IsWholeEntry(std::string_view entryText) try {
    if (!entryText.empty()) Json::Parse(entryText);
    return true;
} catch (const JsonError&) {
    return false;
}

}  // namespace tallivar
