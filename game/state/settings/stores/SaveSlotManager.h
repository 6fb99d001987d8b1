#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/state/settings/stores/BaseSaveData.h"
#include "game/state/settings/stores/SlotDescriptionData.h"

namespace tallivar {

// Named copies of the default store, which are called slots, each with a description and a picture: `Visitor::SaveSlot()`. The usual
// default store has no slots and refuses them. A `SaveDataForFile` in its place supports them.
class SaveSlotManager : public Object {
public:
    using SuccessHandle = BaseSaveData::SuccessHandle;
    using ErrorHandle = BaseSaveData::ErrorHandle;

    // Sets the store in which the slots' descriptions are saved. Without one, slots work but have no descriptions
    void Init(std::shared_ptr<BaseSaveData> descriptionStore);
    bool IsEnable() const { return descriptionStore_ != nullptr; }
    SlotDescriptionData* Descriptions() const { return descriptions_.get(); }

    // Save, load and delete a slot. `shown` is the description and the picture with which a list shows the slot. Without a description, the
    // earlier one stays. The events below are raised before `success` or `fail` is called
    void SaveSlot(const std::string& slotName, std::optional<SlotParamData> shown, SuccessHandle success = {}, ErrorHandle fail = {});
    void LoadSlot(const std::string& slotName, SuccessHandle success = {}, ErrorHandle fail = {});
    void DeleteSlot(const std::string& slotName, SuccessHandle success = {}, ErrorHandle fail = {});
    bool HasSlot(const std::string& slotName) const;
    void SlotChanged(const std::string& slotName) { OnSlotChangedHandle.Raise(slotName); }

    // The arguments are the slot's name and, for failures, the reason
    Event<std::string> OnSlotChangedHandle, OnSlotSaveSuccessHandle, OnSlotLoadSuccessHandle, OnSlotDeleteSuccessHandle;
    Event<std::string, std::string> OnSlotSaveFailHandle, OnSlotLoadFailHandle, OnSlotDeleteFailHandle;

private:
    std::shared_ptr<BaseSaveData> descriptionStore_;
    std::unique_ptr<SlotDescriptionData> descriptions_;
};

}  // namespace tallivar
