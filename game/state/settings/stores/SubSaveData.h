#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

class BaseSaveData;

// A record that belongs to a store of saved values (`BaseSaveData`). It is notified before and after the store saves and loads, and
// forwards this to its children.
class SubSaveData : public Object {
public:
    // Called by the store when it gets this record, and before and after it saves, loads or is deleted
    void Internal_Init(BaseSaveData& owner);
    void Internal_SaveDataBefore(const std::string& slotName);
    void Internal_SaveDataAfter(const std::string& slotName);
    void Internal_LoadDataAfter(const std::string& slotName);
    void Internal_DataDeleted();

    BaseSaveData* Owner() const;
    // Adds another record, which is notified together with this one when the store saves, loads or is deleted. Adding it again does
    // nothing.
    void CreateChildren(SubSaveData& child);

    // Marks the record as changed, so that the store saves itself. Only the overload without an argument calls `OnDirtyHandle`
    void SetDirty();
    void SetDirty(bool dirty) { isDirty_ = dirty; }
    bool IsDirty() const;
    void SaveNow();

protected:
    virtual void OnInitHandle() {}
    virtual void OnSaveBeforeHandle(const std::string& slotName) {}
    virtual void OnSaveAfterHandle(const std::string& slotName) {}
    virtual void OnLoadAfterHandle(const std::string& slotName) {}
    virtual void OnDataDeletedHandle() {}
    virtual void OnDirtyHandle() {}

private:
    Ref<BaseSaveData> owner_;
    std::vector<Ref<SubSaveData>> children_;
    bool isDirty_ = false;
};

// Calls a function of each record that still exists. `records` is a copy of the list, so the function may change the original.
template <class Method, class... Args>
void TellRecords(std::vector<Ref<SubSaveData>> records, Method method, Args&... args) {
    for (const Ref<SubSaveData>& record : records) {
        if (record) (record.Get()->*method)(args...);
    }
}

bool AnyRecordIsDirty(const std::vector<Ref<SubSaveData>>& records);

}  // namespace tallivar
