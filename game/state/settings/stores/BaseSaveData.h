#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Event.h"

namespace tallivar {

class SubSaveData;
struct SlotSaveParam;

struct BaseSaveSetting {
    bool debugMode = false;  // logs each operation with its key and the length of its value, but never the value
    float saveInterval = 5;  // the minimum of real seconds between two automatic saves
};

// A store of small values by key. A change makes the store dirty. A dirty store saves itself, at most once per interval, and when the
// program is paused or quits. The derived class decides where the values are stored. An empty slot name stands for the main slot.
class BaseSaveData : public Object {
public:
    using SuccessHandle = std::function<void(const std::string& slotName)>;
    using ErrorHandle = std::function<void(const std::string& slotName, const std::string& reason)>;

    // Get and set values by their keys. If the store has a user id, that id and "_" are put in front of each key
    void SetString(std::string_view key, std::string value);
    void SetFloat(std::string_view key, float value);
    void SetInt(std::string_view key, int value);
    void SetBool(std::string_view key, bool value) { SetInt(key, value ? 1 : 0); }
    void SetEnum(std::string_view key, auto value) { SetInt(key, static_cast<int>(value)); }
    std::string GetString(std::string_view key, std::string_view otherwise = {}) const { return GetData(ExchangeKey(key), otherwise); }
    float GetFloat(std::string_view key, float otherwise = 0) const { return GetData(ExchangeKey(key), otherwise); }
    int GetInt(std::string_view key, int otherwise = 0) const { return GetData(ExchangeKey(key), otherwise); }
    bool GetBool(std::string_view key, bool otherwise = false) const { return GetInt(key, otherwise ? 1 : 0) != 0; }
    template <class E>
    E GetEnum(std::string_view key, E otherwise) const {
        return static_cast<E>(GetInt(key, static_cast<int>(otherwise)));
    }
    bool HasKey(std::string_view key) const { return HasData(ExchangeKey(key)); }
    void DeleteKey(std::string_view key);

    // Set and get a value. Its type decides which of the functions above is used
    template <class T>
    void Set(std::string_view key, const T& value);
    template <class T>
    auto Get(std::string_view key, const T& otherwise) const;

    // Load, save and delete the whole store. A save is ignored if it is requested during a load, or by a record that is being saved
    void LoadData(SuccessHandle success = nullptr, ErrorHandle fail = nullptr) { Load({}, {std::move(success), std::move(fail)}); }
    void ForceLoadData(std::string_view data) { LoadDataSuccess(data, {}); }
    void SaveDataNow(const std::string& slotName = {}, const SlotSaveParam* saveParam = nullptr);
    void DeleteAll();
    void DeleteSaveFile();
    // Takes out all records that were added with `RegisterSubData`, and stops the automatic saves. What has been saved stays.
    void Dispose();

    // Save, load and delete copies of the store, which are called slots. If a store has no slots, saving and loading one does nothing, and
    // neither handler is called
    virtual bool IsSupportSlot() const { return false; }
    void SaveSlot(const std::string& slotName, const SlotSaveParam* saveParam, SuccessHandle success, ErrorHandle fail);
    void LoadSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail);
    void DeleteSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail);
    virtual bool HasSlot(const std::string& slotName) const { return false; }
    // Reads the data that was saved together with a slot. Returns false if there is none.
    virtual bool Internal_LoadSlotSaveParam(const std::string& slotName, SlotSaveParam& into) const { return false; }

    // Add and remove records, which save their data in this store
    void RegisterSubData(SubSaveData& subData);
    void UnRegisterSubData(SubSaveData& subData);

    // The store's state. It counts as saving until the disk has responded
    const std::string& UserId() const { return userId_; }
    const BaseSaveSetting& Setting() const { return setting_; }
    bool IsLoaded() const { return isLoaded_; }
    bool IsSaving() const { return unansweredSaves_ > 0; }
    bool IsBusy() const { return isLoading_ || IsSaving(); }
    bool IsSubDataDirty() const;
    bool IsDirty() const { return isDirty_ || IsSubDataDirty(); }

    // Events, with the slot's name and, for errors, the reason. `OnSavingHandle` is raised when a save begins, and `OnSaveEndHandle` when
    // it has ended, successfully or not. Saves that overlap count as one for these two. The others report the result of each operation
    Event<std::string> OnSavingHandle, OnSaveEndHandle, OnSaveSuccessHandle, OnLoadSuccessHandle, OnDeleteSuccessHandle;
    Event<std::string, std::string> OnSaveErrorHandle, OnLoadErrorHandle, OnDeleteErrorHandle;

protected:
    BaseSaveData(std::string userId, const BaseSaveSetting& setting);

    // Read and write the stored values. The key already includes the user id
    virtual void SetData(std::string_view key, std::string value) = 0;
    virtual void SetData(std::string_view key, float value) = 0;
    virtual void SetData(std::string_view key, int value) = 0;
    virtual std::string GetData(std::string_view key, std::string_view otherwise) const = 0;
    virtual float GetData(std::string_view key, float otherwise) const = 0;
    virtual int GetData(std::string_view key, int otherwise) const = 0;
    virtual bool HasData(std::string_view key) const = 0;
    virtual void DeleteData(std::string_view key) = 0;
    virtual void DeleteAllData() = 0;

    // Do the actual work. Loading, saving and deleting a slot must each end with a call of one of the functions below, at once or later
    virtual void OnLoadDataHandle(const std::string& slotName) = 0;
    virtual void OnDataLoadedHandle(std::string_view data) {}
    virtual void OnSaveDataHandle(const std::string& slotName, const SlotSaveParam* saveParam) = 0;
    virtual void OnDeleteSlotHandle(const std::string& slotName) {}
    virtual void OnDeleteSaveFileHandle() = 0;

    // Called by the derived class when an operation has ended
    void LoadDataSuccess(std::string_view data, const std::string& slotName);
    void LoadDataFail(const std::string& reason, const std::string& slotName);
    void SaveSuccess(const std::string& slotName);
    void SaveFail(const std::string& reason, const std::string& slotName);
    void DeleteSuccess(const std::string& slotName);
    void DeleteFail(const std::string& reason, const std::string& slotName);

    void AutoSave() { isDirty_ = true; }
    void LogInfo(std::string_view text) const;

private:
    // The functions to call when an operation that was started with them has ended.
    struct Handlers {
        void Succeed(const std::string& slotName) const;
        void Fail(const std::string& slotName, const std::string& reason) const;

        SuccessHandle success;
        ErrorHandle fail;
    };

    // Returns the key with the user id in front. The text is valid until the next call.
    std::string_view ExchangeKey(std::string_view key) const;
    void NoteSet(std::string_view operation, std::string_view key, std::size_t length);
    void Load(const std::string& slotName, Handlers handlers);
    bool RefusesSlots() const;
    void SaveEnd(const std::string& slotName);
    void SaveIfDue();
    void SaveIfDirty();

    std::string userId_;
    BaseSaveSetting setting_;
    mutable std::string wholeKey_;
    std::vector<Ref<SubSaveData>> subSaveDatas_;
    Handlers loadHandlers_, slotSaveHandlers_, deleteHandlers_;
    Subscription eachFrame_, lastChance_;

    bool isLoaded_ = false, isLoading_ = false, isInsideSave_ = false, isDirty_ = false;
    int unansweredSaves_ = 0;
    double nextSaveTime_ = 0;
};

template <class T>
void BaseSaveData::Set(std::string_view key, const T& value) {
    if constexpr (std::is_floating_point_v<T>) {
        SetFloat(key, value);
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
        SetInt(key, static_cast<int>(value));
    } else {
        SetString(key, std::string(value));
    }
}

template <class T>
auto BaseSaveData::Get(std::string_view key, const T& otherwise) const {
    if constexpr (std::is_floating_point_v<T>) {
        return GetFloat(key, otherwise);
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
        return static_cast<T>(GetInt(key, static_cast<int>(otherwise)));
    } else {
        return GetString(key, otherwise);
    }
}

}  // namespace tallivar
