/*
 * Passes the notifications of a store down a tree of records. A record runs its own hook first and
 * then tells its children, which do the same. Whether something has changed is asked in the same
 * direction: a record counts as dirty if it or a record below it is.
 */
#include "game/state/settings/stores/SubSaveData.h"

#include <algorithm>

#include "game/state/settings/stores/BaseSaveData.h"

namespace tallivar {

void SubSaveData::Internal_Init(BaseSaveData& owner) {
    // The owner is set before the hook, so that `OnInitHandle` can use it. Children that the hook
    // adds are still initialised, because the list is copied only afterwards.
    owner_ = &owner;
    OnInitHandle();
    TellRecords(children_, &SubSaveData::Internal_Init, owner);
}

void SubSaveData::Internal_SaveDataBefore(const std::string& slotName) {
    OnSaveBeforeHandle(slotName);
    TellRecords(children_, &SubSaveData::Internal_SaveDataBefore, slotName);
}

void SubSaveData::Internal_SaveDataAfter(const std::string& slotName) {
    // Cleared before the hook, so that a change made in `OnSaveAfterHandle` marks the record as
    // dirty again and isn't lost.
    isDirty_ = false;
    OnSaveAfterHandle(slotName);
    TellRecords(children_, &SubSaveData::Internal_SaveDataAfter, slotName);
}

void SubSaveData::Internal_LoadDataAfter(const std::string& slotName) {
    OnLoadAfterHandle(slotName);
    TellRecords(children_, &SubSaveData::Internal_LoadDataAfter, slotName);
}

void SubSaveData::Internal_DataDeleted() {
    OnDataDeletedHandle();
    TellRecords(children_, &SubSaveData::Internal_DataDeleted);
}

BaseSaveData* SubSaveData::Owner() const { return owner_.Get(); }

void SubSaveData::CreateChildren(SubSaveData& child) {
    if (std::ranges::count(children_, Ref(&child)) == 0) children_.emplace_back(&child);
}

void SubSaveData::SetDirty() {
    isDirty_ = true;
    OnDirtyHandle();
}

bool SubSaveData::IsDirty() const { return isDirty_ || AnyRecordIsDirty(children_); }

void SubSaveData::SaveNow() {
    // A record that has no store yet, or whose store is gone, saves nothing.
    if (owner_) owner_->SaveDataNow();
}

bool AnyRecordIsDirty(const std::vector<Ref<SubSaveData>>& records) {
    return std::ranges::any_of(records, [](const Ref<SubSaveData>& record) { return record && record->IsDirty(); });
}

}  // namespace tallivar
