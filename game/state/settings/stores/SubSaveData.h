#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

class BaseSaveData;

// A record that hangs under a store, and is told before and after the store saves and loads. It passes that on to its own children.
class SubSaveData : public Object {
public:
    // What the store tells it
    void Internal_Init(BaseSaveData& owner);
    void Internal_SaveDataBefore(const std::string& slotName);
    void Internal_SaveDataAfter(const std::string& slotName);
    void Internal_LoadDataAfter(const std::string& slotName);
    void Internal_DataDeleted();

    BaseSaveData* Owner() const;
    // A child counts once.
    void CreateChildren(SubSaveData& child);

    // A dirty record, or a dirty child, makes the store save. Only the first form runs the hook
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

// Tells each record that still lives, over the list as it stands now.
template <class Method, class... Args>
void TellRecords(std::vector<Ref<SubSaveData>> records, Method method, Args&... args) {
    for (const Ref<SubSaveData>& record : records) {
        if (record) (record.Get()->*method)(args...);
    }
}

bool AnyRecordIsDirty(const std::vector<Ref<SubSaveData>>& records);

}  // namespace tallivar
