/*
 * Keeps a text and a picture for slots in two maps, by the slot's name. The texts are written into
 * the owner as one JSON value before it saves, and read from there after it has loaded. The
 * pictures are not part of that value and are fetched one by one through the owner. A changed text
 * makes the owner save at once, which leads back to the hook that writes the value.
 */
#include "game/state/settings/stores/SlotDescriptionData.h"

#include <utility>

#include "engine/core/Log.h"
#include "game/common/data/JsonUtil.h"
#include "game/state/settings/stores/BaseSaveData.h"

namespace tallivar {
namespace {

constexpr std::string_view descriptionKey = "SlotDescription";

}  // namespace

void SlotDescriptionData::SaveSlotParam(const std::string& slotName, std::string description) {
    if (description.empty()) return;
    slotDatas_[slotName] = std::move(description);
    LoadPicture(slotName);
    SaveNow();
}

void SlotDescriptionData::DeleteSlotParam(const std::string& slotName) {
    // Pictures are kept only for slots with a description, so without one there is nothing to
    // remove and no reason to save.
    if (slotDatas_.erase(slotName) == 0) return;
    pictures_.erase(slotName);
    SaveNow();
}

std::string SlotDescriptionData::GetSlotParam(const std::string& slotName) const {
    return HasSlotParam(slotName) ? slotDatas_.at(slotName) : std::string();
}

const SlotSaveParam* SlotDescriptionData::GetSlotSaveParam(const std::string& slotName) const {
    // The pointer leads into the map, so it must not be kept beyond a reload or the deletion of
    // the slot.
    return pictures_.contains(slotName) ? &pictures_.at(slotName) : nullptr;
}

std::optional<SlotParamData> SlotDescriptionData::GetSlotParamData(const std::string& slotName) const {
    if (!HasSlotParam(slotName)) return std::nullopt;
    const SlotSaveParam* picture = GetSlotSaveParam(slotName);
    return SlotParamData{picture ? std::optional(picture->icon) : std::nullopt, GetSlotParam(slotName)};
}

void SlotDescriptionData::OnLoadAfterHandle(const std::string&) {
    // Both maps are emptied first, so that no entry from before the load stays if the value can't
    // be read.
    slotDatas_.clear();
    pictures_.clear();
    Guarded("the descriptions of slots", [this] { JsonUtil::Read(Owner()->GetString(descriptionKey), ViewOf(slotDatas_)); });
    for (const auto& [slotName, description] : slotDatas_) LoadPicture(slotName);
}

void SlotDescriptionData::OnSaveBeforeHandle(const std::string&) { Owner()->SetString(descriptionKey, JsonUtil::ToJson(slotDatas_)); }

void SlotDescriptionData::LoadPicture(const std::string& slotName) {
    // The index operator adds an empty entry for the owner to fill. If that fails, the entry is
    // removed again, so that `GetSlotSaveParam` returns null and not an empty or outdated picture.
    if (!Owner() || !Owner()->Internal_LoadSlotSaveParam(slotName, pictures_[slotName])) pictures_.erase(slotName);
}

}  // namespace tallivar
