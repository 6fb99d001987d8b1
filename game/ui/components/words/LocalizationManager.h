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

// Stores the player's language and its texts. A second language can be loaded too, for showing both at once, but nothing does this at
// present. Dispatches "CHANGED" after new texts have been loaded. For a language parameter, None means the default language.
class LocalizationManager : public EventDispatcher, public Singleton<LocalizationManager> {
public:
    LocalizationManager();
    ~LocalizationManager() override;

    // Sets the player's language and a second one that can be shown beside it, and loads their texts. None means the default language for
    // the first, and no change for the second. Before this call there are no texts, and changes of the language are ignored. "CHANGED" is
    // dispatched only if a language has changed.
    void Init(LanguageId primaryLanguage = LanguageId::None, LanguageId secondaryLanguage = LanguageId::None,
              LanguageId preferDefaultLanguage = LanguageId::English);
    bool IsInit() const { return isInit_; }

    // Change the player's language, or the second one that can be shown beside it, and dispatch "CHANGED", even if the language stays the
    // same. If the game doesn't support a language, it is stored nevertheless, but with the texts of the first supported one
    void ChangeLanguage(LanguageId languageId) { Change(primary_, languageId); }
    void ChangeSecondaryLanguage(LanguageId languageId) { Change(secondary_, languageId); }
    // Loads the texts of the current languages again, without dispatching "CHANGED".
    void Reload();
    // For screens that don't belong to the game: sets a folder with tables named like those in "Config". They are searched for ids that the
    // game's tables don't contain.
    void SetExtraTexts(std::string folder);

    // Return the text with this id in the player's language, or in the second one, without falling back to another language. Empty if the
    // id is missing. Valid until the language changes
    std::optional<std::string_view> GetLocalization(std::string_view id) const { return primary_.Find(id); }
    std::optional<std::string_view> GetSecondaryLocalization(std::string_view id) const { return secondary_.Find(id); }
    const LocalizationCfg& PrimaryLocalizeCfg() const { return *primary_.texts; }
    const LocalizationCfg& SecondaryLocalizeCfg() const { return *secondary_.texts; }

    // Languages. The default is the first of these that the game supports: the device's language, the one that `Init` was told to prefer,
    // the first in the list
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
