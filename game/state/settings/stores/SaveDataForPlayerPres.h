#pragma once

#include "game/state/settings/stores/BaseSaveData.h"

namespace tallivar {

// A store that keeps its values in the common `Preferences`, and is loaded from the start. It has no slots. `DeleteSaveFile` deletes all
// preferences, including those of other stores and the mirror of the save, so no button may call it.
class SaveDataForPlayerPres : public BaseSaveData {
public:
    explicit SaveDataForPlayerPres(std::string userId = {}, const BaseSaveSetting& setting = {});

private:
    void SetData(std::string_view key, std::string value) override;
    void SetData(std::string_view key, float value) override;
    void SetData(std::string_view key, int value) override;
    std::string GetData(std::string_view key, std::string_view otherwise) const override;
    float GetData(std::string_view key, float otherwise) const override;
    int GetData(std::string_view key, int otherwise) const override;
    bool HasData(std::string_view key) const override;
    void DeleteData(std::string_view key) override;
    void DeleteAllData() override;

    void OnLoadDataHandle(const std::string& slotName) override { LoadDataSuccess({}, slotName); }
    void OnSaveDataHandle(const std::string& slotName, const SlotSaveParam* saveParam) override;
    void OnDeleteSaveFileHandle() override;
};

}  // namespace tallivar
