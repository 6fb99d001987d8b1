/*
 * Does the work that all stores share: it builds keys, decides when to save, and informs records
 * and listeners. The actual reading and writing is left to hooks such as OnLoadDataHandle and
 * OnSaveDataHandle, which are answered through LoadDataSuccess, SaveFail and their like, at once
 * or later. Flags for loading, loaded and dirty link the two halves. Records put their data into
 * the store just before a save and are told after a load.
 */
#include "game/state/settings/stores/BaseSaveData.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/files/FileWriter.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/DriverManager.h"
#include "game/state/settings/stores/SubSaveData.h"

namespace tallivar {

BaseSaveData::BaseSaveData(std::string userId, const BaseSaveSetting& setting) : userId_(std::move(userId)), setting_(setting) {
    // Without a driver there is no check in each frame, and changes wait for an explicit save or
    // for the last chance below.
    if (DriverManager* driver = Visitor::Driver()) eachFrame_ = driver->updateHandle.Add([this] { SaveIfDue(); });
    lastChance_ = The<FileWriter>().onLastChance.Add([this] { SaveIfDirty(); });
}

// Doesn't save, so the caller must do that first, as SaveDataManager::Replace does. Afterwards
// neither frames nor the last chance cause a save.
void BaseSaveData::Dispose() {
    subSaveDatas_.clear();
    eachFrame_.End();
    lastChance_.End();
}

// ---- Values

void BaseSaveData::SetString(std::string_view key, std::string value) {
    // The size must be read before the value is moved away in the next step.
    NoteSet("SetString", key, value.size());
    SetData(ExchangeKey(key), std::move(value));
}

void BaseSaveData::SetFloat(std::string_view key, float value) {
    NoteSet("SetFloat", key, sizeof value);
    SetData(ExchangeKey(key), value);
}

void BaseSaveData::SetInt(std::string_view key, int value) {
    NoteSet("SetInt", key, sizeof value);
    SetData(ExchangeKey(key), value);
}

void BaseSaveData::DeleteKey(std::string_view key) {
    // A missing key changes nothing and so asks for no save.
    if (!HasKey(key)) return;
    LogInfo(Format("DeleteKey:key={0}", ExchangeKey(key)));
    DeleteData(ExchangeKey(key));
    AutoSave();
}

std::string_view BaseSaveData::ExchangeKey(std::string_view key) const {
    // User "global" and key "MusicVolum" give "global_MusicVolum". The result points into a buffer
    // that the next call overwrites, so it must be used or copied before that. Without a user id
    // it is the caller's own text.
    return userId_.empty() ? key : wholeKey_.assign(userId_).append("_").append(key);
}

void BaseSaveData::NoteSet(std::string_view operation, std::string_view key, std::size_t length) {
    if (setting_.debugMode) LogInfo(Format("{0}:key={1} length={2}", operation, ExchangeKey(key), length));
    AutoSave();
}

// ---- Loading

void BaseSaveData::Load(const std::string& slotName, Handlers handlers) {
    // Set before the hook, which may answer within the call. If it were set afterwards, it would
    // stay true and block all saves.
    isLoading_ = true;
    loadHandlers_ = std::move(handlers);
    OnLoadDataHandle(slotName);
}

void BaseSaveData::LoadDataSuccess(std::string_view data, const std::string& slotName) {
    OnDataLoadedHandle(data);
    // Must be cleared before SaveDataNow below, which does nothing during a load.
    isLoading_ = false;
    isLoaded_ = true;
    // Taken out before anyone is told, so a load that a record or listener starts can store its
    // own handlers without losing these.
    const Handlers handlers = std::exchange(loadHandlers_, {});
    TellRecords(subSaveDatas_, &SubSaveData::Internal_LoadDataAfter, slotName);
    SaveDataNow();
    OnLoadSuccessHandle.Raise(slotName);
    handlers.Succeed(slotName);
}

void BaseSaveData::LoadDataFail(const std::string& reason, const std::string& slotName) {
    // `isLoaded_` stays as it was. After a failed first load it is false, so SaveIfDirty doesn't
    // write over data that could not be read.
    isLoading_ = false;
    std::exchange(loadHandlers_, {}).Fail(slotName, reason);
    OnLoadErrorHandle.Raise(slotName, reason);
}

// ---- Saving

void BaseSaveData::SaveDataNow(const std::string& slotName, const SlotSaveParam* saveParam) {
    // A request during a load, or from a record that is just being asked for its data, is dropped
    // and not queued.
    if (isLoading_ || isInsideSave_) return;
    isInsideSave_ = true;
    // Counts saves that have no answer yet, so that overlapping ones look like one to listeners.
    // With two saves the count goes 1, 2, 1, 0: OnSavingHandle is raised at the first step and
    // OnSaveEndHandle at the last.
    if (++unansweredSaves_ == 1) OnSavingHandle.Raise(slotName);
    Guarded("a record of a store", [&] { TellRecords(subSaveDatas_, &SubSaveData::Internal_SaveDataBefore, slotName); });
    isInsideSave_ = false;

    // A save in a named slot doesn't update the main slot, so the store stays dirty.
    if (slotName.empty()) isDirty_ = false;
    // The time and the dirty flag are set before the hook, because it may answer with SaveFail at
    // once, and that must be able to mark the store dirty again.
    nextSaveTime_ = Time::UnscaledNow() + setting_.saveInterval;
    OnSaveDataHandle(slotName, saveParam);
    TellRecords(subSaveDatas_, &SubSaveData::Internal_SaveDataAfter, slotName);
}

void BaseSaveData::SaveSuccess(const std::string& slotName) {
    SaveEnd(slotName);
    OnSaveSuccessHandle.Raise(slotName);
    // Only the answer for a named slot uses up these handlers. An automatic save of the main slot,
    // which has an empty name, leaves them waiting.
    if (!slotName.empty()) std::exchange(slotSaveHandlers_, {}).Succeed(slotName);
}

void BaseSaveData::SaveFail(const std::string& reason, const std::string& slotName) {
    // SaveDataNow has already cleared the flag. Setting it again makes SaveIfDue try once more
    // when the interval is over.
    isDirty_ = true;
    SaveEnd(slotName);
    OnSaveErrorHandle.Raise(slotName, reason);
    if (!slotName.empty()) std::exchange(slotSaveHandlers_, {}).Fail(slotName, reason);
}

void BaseSaveData::SaveEnd(const std::string& slotName) {
    if (--unansweredSaves_ == 0) OnSaveEndHandle.Raise(slotName);
}

void BaseSaveData::SaveIfDue() {
    // A frame that misses the due time by no more than the tolerance counts as due, rather than
    // waiting for the next one.
    if (!IsBusy() && Time::UnscaledNow() + Time::tolerance >= nextSaveTime_) SaveIfDirty();
}

void BaseSaveData::SaveIfDirty() {
    if (isLoaded_ && IsDirty()) SaveDataNow();
}

// ---- Deleting

void BaseSaveData::DeleteAll() {
    // The values go first, so records that are told of the deletion find none of them.
    DeleteAllData();
    TellRecords(subSaveDatas_, &SubSaveData::Internal_DataDeleted);
    LogInfo("DeleteAll");
}

void BaseSaveData::DeleteSaveFile() {
    DeleteAll();
    OnDeleteSaveFileHandle();
    LogInfo("DeleteSaveFileHandle!");
}

void BaseSaveData::DeleteSuccess(const std::string& slotName) {
    OnDeleteSuccessHandle.Raise(slotName);
    std::exchange(deleteHandlers_, {}).Succeed(slotName);
}

void BaseSaveData::DeleteFail(const std::string& reason, const std::string& slotName) {
    OnDeleteErrorHandle.Raise(slotName, reason);
    std::exchange(deleteHandlers_, {}).Fail(slotName, reason);
}

// ---- Slots

void BaseSaveData::SaveSlot(const std::string& slotName, const SlotSaveParam* saveParam, SuccessHandle success, ErrorHandle fail) {
    if (RefusesSlots()) return;
    // Stored before the save starts, as its answer may come within that call.
    slotSaveHandlers_ = {std::move(success), std::move(fail)};
    SaveDataNow(slotName, saveParam);
}

void BaseSaveData::LoadSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail) {
    if (!RefusesSlots()) Load(slotName, {std::move(success), std::move(fail)});
}

void BaseSaveData::DeleteSlot(const std::string& slotName, SuccessHandle success, ErrorHandle fail) {
    deleteHandlers_ = {std::move(success), std::move(fail)};
    OnDeleteSlotHandle(slotName);
}

bool BaseSaveData::RefusesSlots() const {
    // When a store refuses, SaveSlot and LoadSlot return without calling either handler, so this
    // message is the only sign.
    if (!IsSupportSlot()) Log::Error("该存档模块不支持槽!");  // this store has no slots
    return !IsSupportSlot();
}

// ---- Records

void BaseSaveData::RegisterSubData(SubSaveData& subData) {
    // A record registered twice would be told of each load and save twice.
    if (std::ranges::count(subSaveDatas_, Ref(&subData)) > 0) return;
    subData.Internal_Init(*this);
    subSaveDatas_.emplace_back(&subData);
    // A record that comes after the load would otherwise miss it, so it is told now, with the
    // empty name of the main slot. It needs Internal_Init before that.
    if (isLoaded_) subData.Internal_LoadDataAfter({});
}

void BaseSaveData::UnRegisterSubData(SubSaveData& subData) { std::erase(subSaveDatas_, Ref(&subData)); }

bool BaseSaveData::IsSubDataDirty() const { return AnyRecordIsDirty(subSaveDatas_); }

void BaseSaveData::LogInfo(std::string_view text) const {
    if (setting_.debugMode) Log::Info("[Debug Slot_{0}]:{1}", userId_, text);
}

void BaseSaveData::Handlers::Succeed(const std::string& slotName) const {
    // Handlers are optional. Those left behind by std::exchange are empty too, so a second answer
    // calls nobody.
    if (success) success(slotName);
}

void BaseSaveData::Handlers::Fail(const std::string& slotName, const std::string& reason) const {
    if (fail) fail(slotName, reason);
}

}  // namespace tallivar
