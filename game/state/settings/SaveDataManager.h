#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "game/state/settings/stores/BaseSaveData.h"
#include "game/state/settings/stores/SaveEventDispatcher.h"

namespace tallivar {

// Access to the three stores in which small values are saved, as `Visitor::SaveData()`. Unless it is replaced, a store is created at its
// first use and keeps its values in the common `Preferences`.
class SaveDataManager {
public:
    SaveDataManager();

    // `Global` is for values that belong to the installation. Their keys begin with "global_". The keys of the other two stores have no
    // prefix, so both read and change the same values
    BaseSaveData& Global() { return StoreIn(global_, "global"); }
    BaseSaveData& Default() { return StoreIn(default_, ""); }
    BaseSaveData& Local() { return StoreIn(local_, ""); }

    // Replace a store. Each has a dispatcher below, which only forwards the events of stores that are set here
    void SetGlobal(std::shared_ptr<BaseSaveData> store) { Replace(global_, std::move(store), globalEvent); }
    void SetDefault(std::shared_ptr<BaseSaveData> store) { Replace(default_, std::move(store), defaultEvent); }
    void SetLocal(std::shared_ptr<BaseSaveData> store) { Replace(local_, std::move(store), localEvent); }
    SaveEventDispatcher localEvent, defaultEvent, globalEvent;

    // Functions for values in the default store: flags, integers, floats, enums and texts
    template <class T>
    void SetData(std::string_view key, const T& value) {
        Default().Set(key, value);
    }
    template <class T>
    auto GetData(std::string_view key, const T& otherwise) {
        return Default().Get(key, otherwise);
    }
    bool HasData(std::string_view key) { return Default().HasKey(key); }
    void DeleteData(std::string_view key) { Default().DeleteKey(key); }
    void DeleteAllData() { Default().DeleteAll(); }
    void DeleteSaveFile() { Default().DeleteSaveFile(); }
    void SaveNow() { Default().SaveDataNow(); }

    static const std::filesystem::path& DefaultSaveFolderPath();

private:
    static BaseSaveData& StoreIn(std::shared_ptr<BaseSaveData>& place, std::string_view userId);
    static void Replace(std::shared_ptr<BaseSaveData>& place, std::shared_ptr<BaseSaveData> store, SaveEventDispatcher& dispatcher);

    std::shared_ptr<BaseSaveData> local_, default_, global_;
};

}  // namespace tallivar
