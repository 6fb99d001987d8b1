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
    bool debugMode = false;  // logs what the store does: keys and lengths, never values
    float saveInterval = 5;  // real seconds between two automatic saves, at least
};

// A store of small values by key. A change makes it dirty, and a dirty store saves by itself, at most once an interval and when the
// program is paused or quits. Where the values lie is the business of the derived class. An empty slot name is the main slot.
class BaseSaveData : public Object {
public:
    using SuccessHandle = std::function<void(const std::string& slotName)>;
    using ErrorHandle = std::function<void(const std::string& slotName, const std::string& reason)>;

    // Values. A store with a user id puts that and "_" before each key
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

    // The same, by the type of the value
    template <class T>
    void Set(std::string_view key, const T& value);
    template <class T>
    auto Get(std::string_view key, const T& otherwise) const;

    // The store as a whole. A save that is asked for from inside a load or a save is dropped
    void LoadData(SuccessHandle success = nullptr, ErrorHandle fail = nullptr) { Load({}, {std::move(success), std::move(fail)}); }
    void ForceLoadData(std::string_view data) { LoadDataSuccess(data, {}); }
    void SaveDataNow(const std::string& slotName = {}, const SlotSaveParam* saveParam = nullptr);
    void DeleteAll();
    void DeleteSaveFile();
    // It forgets its records and saves by itself no more.
    void Dispose();

    // Slots. A store without them refuses to save and load one, and calls neither handler
    virtual bool IsSupportSlot() const { return false; }
    void SaveSlot(const std::string& slotName, const SlotSaveParam* saveParam, SuccessHandle success, ErrorHandle fail);
    void LoadSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail);
    void DeleteSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail);
    virtual bool HasSlot(const std::string& slotName) const { return false; }
    // Fills in what was saved beside the slot; false if there is nothing.
    virtual bool Internal_LoadSlotSaveParam(const std::string& slotName, SlotSaveParam& into) const { return false; }

    // Records that hang under it
    void RegisterSubData(SubSaveData& subData);
    void UnRegisterSubData(SubSaveData& subData);

    // How it stands. It is saving until the disk has answered
    const std::string& UserId() const { return userId_; }
    const BaseSaveSetting& Setting() const { return setting_; }
    bool IsLoaded() const { return isLoaded_; }
    bool IsSaving() const { return unansweredSaves_ > 0; }
    bool IsBusy() const { return isLoading_ || IsSaving(); }
    bool IsSubDataDirty() const;
    bool IsDirty() const { return isDirty_ || IsSubDataDirty(); }

    // Each brings the slot's name, and the errors a reason behind it
    Event<std::string> OnSavingHandle, OnSaveEndHandle, OnSaveSuccessHandle, OnLoadSuccessHandle, OnDeleteSuccessHandle;
    Event<std::string, std::string> OnSaveErrorHandle, OnLoadErrorHandle, OnDeleteErrorHandle;

protected:
    BaseSaveData(std::string userId, const BaseSaveSetting& setting);

    // The values themselves, by whole key
    virtual void SetData(std::string_view key, std::string value) = 0;
    virtual void SetData(std::string_view key, float value) = 0;
    virtual void SetData(std::string_view key, int value) = 0;
    virtual std::string GetData(std::string_view key, std::string_view otherwise) const = 0;
    virtual float GetData(std::string_view key, float otherwise) const = 0;
    virtual int GetData(std::string_view key, int otherwise) const = 0;
    virtual bool HasData(std::string_view key) const = 0;
    virtual void DeleteData(std::string_view key) = 0;
    virtual void DeleteAllData() = 0;

    // The work. Loading, saving and deleting a slot each end with one of the reports below, inside the call or later
    virtual void OnLoadDataHandle(const std::string& slotName) = 0;
    virtual void OnDataLoadedHandle(std::string_view data) {}
    virtual void OnSaveDataHandle(const std::string& slotName, const SlotSaveParam* saveParam) = 0;
    virtual void OnDeleteSlotHandle(const std::string& slotName) {}
    virtual void OnDeleteSaveFileHandle() = 0;

    // The reports
    void LoadDataSuccess(std::string_view data, const std::string& slotName);
    void LoadDataFail(const std::string& reason, const std::string& slotName);
    void SaveSuccess(const std::string& slotName);
    void SaveFail(const std::string& reason, const std::string& slotName);
    void DeleteSuccess(const std::string& slotName);
    void DeleteFail(const std::string& reason, const std::string& slotName);

    void AutoSave() { isDirty_ = true; }
    void LogInfo(std::string_view text) const;

private:
    // Who waits for the outcome of one call.
    struct Handlers {
        void Succeed(const std::string& slotName) const;
        void Fail(const std::string& slotName, const std::string& reason) const;

        SuccessHandle success;
        ErrorHandle fail;
    };

    // Valid until the next call.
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
