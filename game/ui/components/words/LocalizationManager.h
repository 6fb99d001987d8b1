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

// Knows the player's language and holds its texts; those of a second language can be kept beside them. It posts "CHANGED" once the new
// texts are there. Wherever a language is asked for, None means the default one.
class LocalizationManager : public EventDispatcher, public Singleton<LocalizationManager> {
public:
    LocalizationManager();
    ~LocalizationManager() override;

    // Until this is called there are no texts, and changes are ignored. Here None as the second language leaves that as it is, and
    // "CHANGED" is posted only if a language did change.
    void Init(LanguageId primaryLanguage = LanguageId::None, LanguageId secondaryLanguage = LanguageId::None,
              LanguageId preferDefaultLanguage = LanguageId::English);
    bool IsInit() const { return isInit_; }

    // Both post "CHANGED" even if the language stays. One that the game doesn't speak becomes current, with the texts of the first
    void ChangeLanguage(LanguageId languageId) { Change(primary_, languageId); }
    void ChangeSecondaryLanguage(LanguageId languageId) { Change(secondary_, languageId); }
    // Reads the files again, without an event.
    void Reload();
    // For screens that are no part of the game: a folder with tables named like those of "Config", asked for ids that the game lacks.
    void SetExtraTexts(std::string folder);

    // None for an id that this language lacks; no other is asked. Valid until the language changes
    std::optional<std::string_view> GetLocalization(std::string_view id) const { return primary_.Find(id); }
    std::optional<std::string_view> GetSecondaryLocalization(std::string_view id) const { return secondary_.Find(id); }
    const LocalizationCfg& PrimaryLocalizeCfg() const { return *primary_.texts; }
    const LocalizationCfg& SecondaryLocalizeCfg() const { return *secondary_.texts; }

    // Languages. The default is the first that the game speaks of: the device's, the preferred one, the first of its list
    LanguageId CurrentLanguage() const { return primary_.language; }
    LanguageId SecondaryLanguage() const { return secondary_.language; }
    static LanguageId DeviceLanguage();
    LanguageId DefaultLanguage() const;
    LanguageId CheckValid(LanguageId languageId) const { return languageId == LanguageId::None ? DefaultLanguage() : languageId; }
    // Its row in the list of languages, else the first.
    static LanguageVO GetLanguageConfig(LanguageId languageId);
    // The texts of any language in a table of their own, which no change of language touches.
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
