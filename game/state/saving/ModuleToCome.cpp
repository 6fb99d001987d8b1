/*
 * Takes in a leaf that no module interprets, and on damage reduces it to the entries that still
 * parse.
 */
#include "game/state/saving/ModuleToCome.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/state/saving/SaveCondition.h"

namespace tallivar {
namespace {

std::string WithoutDamage(std::string_view leafText) try {
    // `value` has something to return here, because `Load` has already accepted a text that yields
    // no leaf as whole.
    UserSaveData leaf = UserSaveData::FromString(leafText).value();
    std::erase_if(leaf.DataSet, [](const auto& entry) { return !IsWholeEntry(entry.second); });
    return leaf.ToString();
} catch (const JsonError&) {
    return {};
}

}  // namespace

bool ModuleToCome::Load(std::string_view leafText, int version) {
    version_ = std::max(version, DefaultModuleSaveVersion);
    leaf_ = leafText;
    if (IsWholeLeaf(leafText)) return true;

    Log::Error("{0}: the saved leaf is damaged.", SaveKey());
    leaf_ = WithoutDamage(leafText);
    MarkDirty();
    return false;
}

}  // namespace tallivar
