#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/state/settings/stores/BaseSaveData.h"
#include "game/state/settings/stores/SlotDescriptionData.h"

namespace tallivar {

// Named slots of the default store, each with a description and a picture: `Visitor::SaveSlot()`. The usual default store has no slots
// and refuses; a `SaveDataForFile` in its place has.
class SaveSlotManager : public Object {
public:
    using SuccessHandle = BaseSaveData::SuccessHandle;
    using ErrorHandle = BaseSaveData::ErrorHandle;

    // The store in which the descriptions lie. Without one, slots work and have none
    void Init(std::shared_ptr<BaseSaveData> descriptionStore);
    bool IsEnable() const { return descriptionStore_ != nullptr; }
    SlotDescriptionData* Descriptions() const { return descriptions_.get(); }

    // The events come first, then the caller's handler
    void SaveSlot(const std::string& slotName, std::optional<SlotParamData> shown, SuccessHandle success = {}, ErrorHandle fail = {});
    void LoadSlot(const std::string& slotName, SuccessHandle success = {}, ErrorHandle fail = {});
    void DeleteSlot(const std::string& slotName, SuccessHandle success = {}, ErrorHandle fail = {});
    bool HasSlot(const std::string& slotName) const;
    void SlotChanged(const std::string& slotName) { OnSlotChangedHandle.Raise(slotName); }

    // Each brings the slot's name, and the failures a reason behind it
    Event<std::string> OnSlotChangedHandle, OnSlotSaveSuccessHandle, OnSlotLoadSuccessHandle, OnSlotDeleteSuccessHandle;
    Event<std::string, std::string> OnSlotSaveFailHandle, OnSlotLoadFailHandle, OnSlotDeleteFailHandle;

private:
    std::shared_ptr<BaseSaveData> descriptionStore_;
    std::unique_ptr<SlotDescriptionData> descriptions_;
};

}  // namespace tallivar
