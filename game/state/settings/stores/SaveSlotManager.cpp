/*
 * Saves, loads and deletes named slots by passing the work to the default store, and keeps the
 * descriptions in a second store in step. The caller's handlers are wrapped before they are passed
 * on. After a successful save or deletion, the description is updated first, then the change event
 * and the event of the operation are raised, and the caller's handler comes last. Loading touches
 * no description and raises no change event.
 */
#include "game/state/settings/stores/SaveSlotManager.h"

#include <utility>

#include "engine/core/The.h"
#include "game/Framework/boot/Visitor.h"
#include "game/state/settings/SaveDataManager.h"

namespace tallivar {
namespace {

BaseSaveData& Slots() { return Visitor::SaveData()->Default(); }

// Returns a handler that raises the event and then calls the caller's handler.
template <class... Args, class Handler>
Handler RaisingFirst(const Event<Args...>& event, Handler handler) {
    // The handler keeps a reference to the event, so the manager must still exist when the store
    // answers. The caller's handler may be empty, and the event is raised all the same.
    return [&event, handler = std::move(handler)](const Args&... args) {
        event.Raise(args...);
        if (handler) handler(args...);
    };
}

}  // namespace

void SaveSlotManager::Init(std::shared_ptr<BaseSaveData> descriptionStore) {
    // Passing the current store again must not dispose it, because it stays in use.
    if (descriptionStore_ && descriptionStore_ != descriptionStore) descriptionStore_->Dispose();
    descriptionStore_ = std::move(descriptionStore);
    // Each call with a store makes a new, empty record, even if the store is the same. Pointers
    // that `Descriptions` returned earlier are invalid from here on.
    descriptions_ = descriptionStore_ ? std::make_unique<SlotDescriptionData>() : nullptr;
    if (descriptions_) descriptionStore_->RegisterSubData(*descriptions_);
}

void SaveSlotManager::SaveSlot(const std::string& slotName, std::optional<SlotParamData> shown, SuccessHandle success, ErrorHandle fail) {
    const auto onSaved = [this, info = shown ? shown->info : "",
                          tell = RaisingFirst(OnSlotSaveSuccessHandle, std::move(success))](const std::string& slot) {
        // `SaveSlotParam` reads the slot's picture back, so it is called only once the slot has
        // been saved.
        if (descriptions_) descriptions_->SaveSlotParam(slot, info);
        SlotChanged(slot);
        tell(slot);
    };
    // The store gets a pointer to this local value, which is valid only until `SaveSlot` returns.
    // Null means that there is no picture.
    const std::optional<SlotSaveParam> beside = shown && shown->icon ? std::optional(SlotSaveParam{*shown->icon}) : std::nullopt;
    Slots().SaveSlot(slotName, beside ? &*beside : nullptr, onSaved, RaisingFirst(OnSlotSaveFailHandle, std::move(fail)));
}

void SaveSlotManager::LoadSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail) {
    Slots().LoadSlot(slotName, RaisingFirst(OnSlotLoadSuccessHandle, std::move(success)),
                     RaisingFirst(OnSlotLoadFailHandle, std::move(fail)));
}

void SaveSlotManager::DeleteSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail) {
    const auto onDeleted = [this, tell = RaisingFirst(OnSlotDeleteSuccessHandle, std::move(success))](const std::string& slot) {
        if (descriptions_) descriptions_->DeleteSlotParam(slot);
        SlotChanged(slot);
        tell(slot);
    };
    Slots().DeleteSlot(slotName, onDeleted, RaisingFirst(OnSlotDeleteFailHandle, std::move(fail)));
}

bool SaveSlotManager::HasSlot(const std::string& slotName) const { return Slots().HasSlot(slotName); }

}  // namespace tallivar
