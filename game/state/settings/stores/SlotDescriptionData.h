#pragma once

#include <map>
#include <optional>
#include <string>

#include "game/state/settings/stores/SlotSaveParam.h"
#include "game/state/settings/stores/SubSaveData.h"

namespace tallivar {

// The picture and the text with which a list shows a slot. A slot is a copy of all values in a `BaseSaveData`, saved under a name.
struct SlotParamData {
    std::optional<Snapshot> icon;
    std::string info;
};

// The descriptions and pictures of all slots, which are saved copies of the store `SaveDataManager::Default`. The descriptions are saved as
// one value of the store to which this record belongs, the pictures as files of their own.
class SlotDescriptionData : public SubSaveData {
public:
    // Set and remove a slot's description, and save this at once. An empty description changes nothing
    void SaveSlotParam(const std::string& slotName, std::string description);
    void DeleteSlotParam(const std::string& slotName);

    // Return information on slots. A slot without a description is unknown here, even if its file exists
    bool HasSlotParam(const std::string& slotName) const { return slotDatas_.contains(slotName); }
    std::string GetSlotParam(const std::string& slotName) const;
    const SlotSaveParam* GetSlotSaveParam(const std::string& slotName) const;
    std::optional<SlotParamData> GetSlotParamData(const std::string& slotName) const;
    int ExistSlotCount() const { return static_cast<int>(slotDatas_.size()); }
    const std::map<std::string, std::string>& SlotDatas() const { return slotDatas_; }

private:
    void OnLoadAfterHandle(const std::string& slotName) override;
    void OnSaveBeforeHandle(const std::string& slotName) override;
    void LoadPicture(const std::string& slotName);

    std::map<std::string, std::string> slotDatas_;
    std::map<std::string, SlotSaveParam> pictures_;
};

}  // namespace tallivar
