/*
 * Passes each value straight to the shared `Preferences`, so the store has no copy of its own and
 * loading has nothing to read. Keys arrive with the user id already in front. Saving is
 * asynchronous: the base class counts the save as open until the callback reports its result.
 */
#include "game/state/settings/stores/SaveDataForPlayerPres.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/files/Preferences.h"

namespace tallivar {

SaveDataForPlayerPres::SaveDataForPlayerPres(std::string userId, const BaseSaveSetting& setting)
    : BaseSaveData(std::move(userId), setting) {
    // Works here because this class's overrides are already in place, which they aren't yet in the
    // base class's constructor.
    LoadData();
}

void SaveDataForPlayerPres::SetData(std::string_view key, std::string value) { The<Preferences>().Set(key, std::move(value)); }
void SaveDataForPlayerPres::SetData(std::string_view key, float value) { The<Preferences>().Set(key, value); }
void SaveDataForPlayerPres::SetData(std::string_view key, int value) { The<Preferences>().Set(key, value); }

std::string SaveDataForPlayerPres::GetData(std::string_view key, std::string_view otherwise) const {
    return The<Preferences>().Text(key, otherwise);
}
float SaveDataForPlayerPres::GetData(std::string_view key, float otherwise) const { return The<Preferences>().Float(key, otherwise); }
int SaveDataForPlayerPres::GetData(std::string_view key, int otherwise) const { return The<Preferences>().Int(key, otherwise); }

bool SaveDataForPlayerPres::HasData(std::string_view key) const { return The<Preferences>().Has(key); }
void SaveDataForPlayerPres::DeleteData(std::string_view key) { The<Preferences>().Delete(key); }
// Several slots are supported, so deleting all data isn't allowed.
void SaveDataForPlayerPres::DeleteAllData() { Log::Error("该存档系统支持多槽存档，以防出错，不允许PlayerPres删除所有数据"); }

void SaveDataForPlayerPres::OnSaveDataHandle(const std::string& slotName, const SlotSaveParam*) {
    // The answer may come after the store is gone, so `self` is tested before use. The slot name
    // is copied, as the reference may not last that long.
    The<Preferences>().Save([self = Ref(this), slotName](const DiskError* error) {
        if (!self) return;
        if (error) return self->SaveFail(error->what(), slotName);
        self->LogInfo("SaveDataForPlayerPres存储成功");  // saved
        self->SaveSuccess(slotName);
    });
}

void SaveDataForPlayerPres::OnDeleteSaveFileHandle() {
    The<Preferences>().DeleteAll();
    // Marks the store as dirty, so that a later save follows the deletion.
    AutoSave();
}

}  // namespace tallivar
