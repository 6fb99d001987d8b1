/*
 * Creates the stores for small values when they are first asked for, and lets a replaced store
 * save its changes before it is shut down.
 */
#include "game/state/settings/SaveDataManager.h"

#include "engine/core/System.h"
#include "engine/core/files/Preferences.h"
#include "game/state/settings/UserData.h"
#include "game/state/settings/stores/SaveDataForPlayerPres.h"

namespace tallivar {

SaveDataManager::SaveDataManager() { The<Preferences>().WriteLast(std::string(UserData::SaveGameManagerKey.name)); }

const std::filesystem::path& SaveDataManager::DefaultSaveFolderPath() { return The<System>().DataFolder(); }

BaseSaveData& SaveDataManager::StoreIn(std::shared_ptr<BaseSaveData>& place, std::string_view userId) {
    if (!place) place = std::make_shared<SaveDataForPlayerPres>(std::string(userId));
    return *place;
}

void SaveDataManager::Replace(std::shared_ptr<BaseSaveData>& place, std::shared_ptr<BaseSaveData> store, SaveEventDispatcher& dispatcher) {
    // Setting the same store again must not dispose of it, since it stays in use.
    if (place && place != store) {
        // Saved before Dispose, which lets go of the records that a save asks for their data.
        if (place->IsLoaded() && place->IsDirty()) place->SaveDataNow();
        place->Dispose();
    }
    place = std::move(store);
    dispatcher.Internal_Register(place.get());
}

}  // namespace tallivar
