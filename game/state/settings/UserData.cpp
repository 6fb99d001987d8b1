/*
 * Holds the preferences that need more than one call to the settings. Language and automatic login
 * go straight to the global store, so they post no LocalSettingEvent. The copy of the save lies in
 * the default store and travels to the cloud and back under the same key.
 */
#include "game/state/settings/UserData.h"

#include "engine/core/The.h"
#include "engine/core/fields/Json.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/text/Text.h"
#include "game/state/Needs.h"
#include "game/state/settings/SaveDataManager.h"

namespace tallivar {
namespace {

constexpr std::string_view languageKey = "Current_Language", autoLoginKey = "AutoLogin";

}  // namespace

void UserData::SetUseMouseMove(bool value) {
    LocalSettings::SetBool(SettingKey::useMouseMove, value);
    // Written at once instead of at the next automatic save.
    LocalSettings::SaveNow();
}

LanguageId UserData::LanguageId() const { return Visitor::SaveData()->Global().GetEnum(languageKey, LanguageId::None); }

void UserData::SetLanguageId(tallivar::LanguageId language) {
    // Stored first, so code that runs during the switch already reads the new language.
    Visitor::SaveData()->Global().SetEnum(languageKey, language);
    SwitchLanguage(language);
}

bool UserData::AutoLogin() const { return Visitor::SaveData()->Global().GetBool(autoLoginKey); }
void UserData::SetAutoLogin(bool autoLogin) { Visitor::SaveData()->Global().SetBool(autoLoginKey, autoLogin); }

std::string UserData::GetGameManagerSave() const { return Visitor::SaveData()->Default().GetString(SaveGameManagerKey.name); }

void UserData::SetGameManager(std::string blob) {
    Visitor::SaveData()->Default().SetString(SaveGameManagerKey.name, std::move(blob));
    DispatchEvent(SaveGameManagerKey);
}

std::vector<std::pair<std::string, std::string>> UserData::GetCloudUploadGameSaveData() const {
    return {{std::string(SaveGameManagerKey.name), GetGameManagerSave()}};
}

void UserData::ApplyCloudGameSave(const Json& storedObject) {
    const Json& blob = storedObject[SaveGameManagerKey.name];
    // A blank text would wipe the local copy, so it is ignored. Trimming serves only this check,
    // and the text is stored unchanged. Unlike SetGameManager, this dispatches no event.
    if (blob.IsText() && !Trimmed(blob.Text()).empty()) Visitor::SaveData()->SetData(SaveGameManagerKey.name, blob.Text());
}

}  // namespace tallivar
