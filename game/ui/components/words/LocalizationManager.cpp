#include "game/ui/components/words/LocalizationManager.h"

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/LanguageTables.h"
#include "game/state/Needs.h"
#include "game/ui/components/words/LanguageTags.h"

namespace tallivar {

void SwitchLanguage(LanguageId language) { LocalizationManager::Instance()->ChangeLanguage(language); }
std::optional<std::string_view> FindLocalizedText(std::string_view id) { return LocalizationManager::Instance()->GetLocalization(id); }

LocalizationManager::LocalizationManager()
    : primary_{.texts = std::make_unique<LocalizationCfg>()}, secondary_{.texts = std::make_unique<LocalizationCfg>()} {}

LocalizationManager::~LocalizationManager() = default;

// ---- Changing the language

void LocalizationManager::Init(LanguageId primaryLanguage, LanguageId secondaryLanguage, LanguageId preferDefaultLanguage) {
    preferDefaultLanguage_ = preferDefaultLanguage;
    if (!std::exchange(isInit_, true)) {
        // Initialized with these languages.
        Log::Info("[LocalizationManager]初始化：primaryLanguage={0} secondaryLanguage={1} preferDefaultLanguage={2}",
                  NameOfMember(primaryLanguage), NameOfMember(secondaryLanguage), NameOfMember(preferDefaultLanguage));
    }
    const bool primaryChanged = Switch(primary_, primaryLanguage);
    const bool secondaryChanged = secondaryLanguage != LanguageId::None && Switch(secondary_, secondaryLanguage);
    if (primaryChanged || secondaryChanged) DispatchEvent(CHANGED);
}

void LocalizationManager::Change(Tongue& tongue, LanguageId languageId) {
    if (!isInit_) return;
    Switch(tongue, languageId);
    DispatchEvent(CHANGED);
}

bool LocalizationManager::Switch(Tongue& tongue, LanguageId languageId) {
    const LanguageId wanted = CheckValid(languageId);
    if (std::exchange(tongue.language, wanted) == wanted) return false;
    Load(tongue);
    return true;
}

void LocalizationManager::Reload() {
    for (Tongue* tongue : {&primary_, &secondary_}) {
        if (tongue->language != LanguageId::None) Load(*tongue);
    }
}

void LocalizationManager::SetExtraTexts(std::string folder) {
    extraFolder_ = std::move(folder);
    Reload();
}

void LocalizationManager::Load(Tongue& tongue) const {
    const std::string file = GetLanguageConfig(tongue.language).file;
    tongue.texts->LoadFile("Config/" + file);
    tongue.extraTexts = extraFolder_.empty() ? nullptr : std::make_unique<LocalizationCfg>();
    if (tongue.extraTexts) tongue.extraTexts->LoadFile(extraFolder_ + "/" + file);
}

std::unique_ptr<LocalizationCfg> LocalizationManager::Internal_CreateLocalizationCfg(LanguageId languageId) {
    auto texts = std::make_unique<LocalizationCfg>();
    texts->LoadFile("Config/" + GetLanguageConfig(languageId).file);
    return texts;
}

// ---- Texts and languages

std::optional<std::string_view> LocalizationManager::Tongue::Find(std::string_view id) const {
    const std::optional<std::string_view> text = texts->GetText(id);
    return text || !extraTexts ? text : extraTexts->GetText(id);
}

LanguageId LocalizationManager::DeviceLanguage() { return LanguageOfTag(The<System>().Language()); }

LanguageId LocalizationManager::DefaultLanguage() const {
    const LanguageCfg& spoken = LanguageCfg::Instance();
    for (const LanguageId candidate : {DeviceLanguage(), preferDefaultLanguage_}) {
        if (spoken.HasLanguage(candidate)) return candidate;
    }
    return spoken.DefaultLanguage();
}

LanguageVO LocalizationManager::GetLanguageConfig(LanguageId languageId) {
    const LanguageCfg& spoken = LanguageCfg::Instance();
    return spoken.HasLanguage(languageId) ? spoken.GetLanguageData(languageId) : spoken.GetFirstLanguage();
}

}  // namespace tallivar
