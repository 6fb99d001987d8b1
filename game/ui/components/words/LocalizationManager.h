#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/Framework/boot/Singleton.h"
#include "game/Framework/events/EventDispatcher.h"
#include "game/Framework/events/EventName.h"
#include "game/config/enums/LanguageId.h"

namespace tallivar {

class LocalizationCfg;
struct LanguageVO;

// Stores the player's language and its texts, and optionally those of a second language. It dispatches "CHANGED" after new texts have been
// loaded. For a language parameter, None means the default language.
class LocalizationManager : public EventDispatcher, public Singleton<LocalizationManager> {
public:
    LocalizationManager();
    ~LocalizationManager() override;

    // Sets the languages and loads their texts. Before this call there are no texts, and changes of the language are ignored. None for the
    // second language leaves it unchanged. "CHANGED" is dispatched only if a language has changed.
    void Init(LanguageId primaryLanguage = LanguageId::None, LanguageId secondaryLanguage = LanguageId::None,
              LanguageId preferDefaultLanguage = LanguageId::English);
    bool IsInit() const { return isInit_; }

    // Change one of the two languages and dispatch "CHANGED", even if it stays the same. A language that the game doesn't support becomes
    // the current one, but with the texts of the first supported language
    void ChangeLanguage(LanguageId languageId) { Change(primary_, languageId); }
    void ChangeSecondaryLanguage(LanguageId languageId) { Change(secondary_, languageId); }
    // Loads the texts of the current languages again, without dispatching "CHANGED".
    void Reload();
    // For screens that don't belong to the game: sets a folder with tables named like those in "Config". They are searched for ids that the
    // game's tables don't contain.
    void SetExtraTexts(std::string folder);

    // Return the text with this id in the first or second language, without falling back to another language. Empty if the id is missing.
    // Valid until the language changes
    std::optional<std::string_view> GetLocalization(std::string_view id) const { return primary_.Find(id); }
    std::optional<std::string_view> GetSecondaryLocalization(std::string_view id) const { return secondary_.Find(id); }
    const LocalizationCfg& PrimaryLocalizeCfg() const { return *primary_.texts; }
    const LocalizationCfg& SecondaryLocalizeCfg() const { return *secondary_.texts; }

    // Languages. The default is the first of these that the game supports: the device's language, the preferred one, the first in the list
    LanguageId CurrentLanguage() const { return primary_.language; }
    LanguageId SecondaryLanguage() const { return secondary_.language; }
    static LanguageId DeviceLanguage();
    LanguageId DefaultLanguage() const;
    LanguageId CheckValid(LanguageId languageId) const { return languageId == LanguageId::None ? DefaultLanguage() : languageId; }
    // The language's row in the list of languages, or the first row if there is none.
    static LanguageVO GetLanguageConfig(LanguageId languageId);
    // Loads the texts of any language into a separate table, which doesn't change with the player's language.
    static std::unique_ptr<LocalizationCfg> Internal_CreateLocalizationCfg(LanguageId languageId);

private:
    struct Tongue {
        LanguageId language = LanguageId::None;
        std::unique_ptr<LocalizationCfg> texts, extraTexts;

        std::optional<std::string_view> Find(std::string_view id) const;
    };

    void Change(Tongue& tongue, LanguageId languageId);
    bool Switch(Tongue& tongue, LanguageId languageId);
    void Load(Tongue& tongue) const;

    Tongue primary_, secondary_;
    std::string extraFolder_;
    LanguageId preferDefaultLanguage_ = LanguageId::None;
    bool isInit_ = false;
};

}  // namespace tallivar
