#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/files/Disk.h"
#include "game/state/settings/stores/BaseSaveData.h"
#include "game/state/settings/stores/DesHelper.h"

namespace tallivar {

enum class EncryptType { None, DES };

struct SaveSettingForFile : BaseSaveSetting {
    bool autoBackup = false;  // copies the file before it is loaded, but at most once a minute

    // The key and the start vector must have eight characters each, otherwise the encryption stays off
    EncryptType encryptType = EncryptType::None;
    std::string cipherKey, cipherStartVector;
};

// A store with a file of its own, and another file for each slot. All its values are texts. It is empty until it is loaded, and it reads
// and writes within the call.
class SaveDataForFile : public BaseSaveData {
public:
    SaveDataForFile(std::string userId, Path savePath, std::string fileName, const SaveSettingForFile& setting = {});

    // Where the files are stored. In user ids and slot names, every byte except letters, digits, "_" and "-" becomes %XX
    const Path& BaseFolderPath() const { return savePath_; }
    Path FolderPath() const { return savePath_ / "savedatas"; }
    std::string FileName() const;
    Path GetFilePath(std::string_view slotName = {}) const;
    Path GetCapturePath(std::string_view slotName) const;

    // All values as a JSON record that only contains texts. `JsonBytes` puts its length in front. `SetJsonData` throws JsonError if the
    // text is invalid
    std::string JsonData() const;
    std::string JsonBytes() const;
    void SetJsonData(std::string_view json);
    // Loads the result of `JsonData` or `JsonBytes`, as if it had been read from the slot's file.
    void LoadSaveData(std::string_view jsonOrBytes, const std::string& slotName = {});
    void SaveToFile(const Path& file) const;

    bool IsSupportSlot() const override { return true; }
    bool HasSlot(const std::string& slotName) const override;
    bool Internal_LoadSlotSaveParam(const std::string& slotName, SlotSaveParam& into) const override;

private:
    using Values = std::map<std::string, std::string>;

    void SetData(std::string_view key, std::string value) override { cacheData_[Enciphered(key)] = Enciphered(value); }
    void SetData(std::string_view key, float value) override;
    void SetData(std::string_view key, int value) override { SetData(key, std::to_string(value)); }
    std::string GetData(std::string_view key, std::string_view otherwise) const override;
    float GetData(std::string_view key, float otherwise) const override;
    int GetData(std::string_view key, int otherwise) const override;
    bool HasData(std::string_view key) const override { return cacheData_.contains(Enciphered(key)); }
    void DeleteData(std::string_view key) override { cacheData_.erase(Enciphered(key)); }
    void DeleteAllData() override;

    void OnLoadDataHandle(const std::string& slotName) override;
    void OnDataLoadedHandle(std::string_view data) override { SetJsonData(data); }
    void OnSaveDataHandle(const std::string& slotName, const SlotSaveParam* saveParam) override;
    void OnDeleteSlotHandle(const std::string& slotName) override;
    void OnDeleteSaveFileHandle() override { DeleteSlot({}, nullptr, nullptr); }

    std::string Enciphered(std::string_view text) const { return cipher_ ? cipher_->Encrypt(text) : std::string(text); }
    void BackUp(std::string_view bytes) const;
    void SaveCapture(const std::string& slotName, const SlotSaveParam& saveParam) const;

    Path savePath_;
    std::string fileName_;
    bool autoBackup_;
    std::optional<DesHelper> cipher_;
    Values cacheData_;
};

}  // namespace tallivar
