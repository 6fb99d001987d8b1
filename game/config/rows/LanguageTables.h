// Languages and texts for the player.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "game/config/enums/LanguageId.h"
#include "game/config/table/Table.h"

namespace tallivar {

// A row of the table of languages. The first row is the game's default language.
struct LanguageVO {
    bool inited = false;  // false if the table has no row for the language
    Text id;              // the name of the language's `LanguageId`
    Text file;            // the file with its texts, below "Config/"
    Text displayName;
    LanguageId languageId{};

    void FromCells(const CSVLine& line);
    std::string Key() const;
    static void Describe(Fields<LanguageVO>& f);
};

class LanguageCfg : public CSVConfig<LanguageVO, LanguageCfg> {
public:
    // Returns the row for a language. If there is none, the result's `inited` is false.
    LanguageVO GetLanguageData(LanguageId languageId) const;
    bool HasLanguage(LanguageId languageId) const { return HasData(NameOfMember(languageId)); }
    LanguageVO GetFirstLanguage() const;
    // Returns the language of the table's first row, or English if the table is empty.
    LanguageId DefaultLanguage() const;
};

// A text in one language.
struct LocalizeVO {
    bool inited = false;
    Text id, text;

    void FromCells(const CSVLine&) { inited = true; }
    std::string Key() const { return id; }
    static void Describe(Fields<LocalizeVO>& f);
};

// All texts of one language. There is a file for each language, so this class has no Instance. Its owner creates an object and calls
// LoadFile("Config/text_en").
class LocalizationCfg : public CSVConfig<LocalizeVO, LocalizationCfg> {
public:
    LocalizationCfg();
    static const LocalizationCfg& Instance() = delete;

    // Returns the text with this id, which is valid until texts are loaded again. If there is none, the result is empty, and nothing is
    // logged.
    std::optional<std::string_view> GetText(std::string_view key) const;
};

// A text from one of the two tables for a fixed language, which are only used by content tools.
struct Localize_VO {
    Text id, text;
    Text type;

    static void Describe(Fields<Localize_VO>& f);
};

class Localize_CNCfg : public CSVConfig<Localize_VO, Localize_CNCfg> {};

class Localize_ENCfg : public CSVConfig<Localize_VO, Localize_ENCfg> {};

// Names for the members of an enum that are shown to the player, in the order of their values.
struct EnumToLocalizationVO {
    Text enumTypeName;
    List<std::string> textList;

    static void Describe(Fields<EnumToLocalizationVO>& f);
};

class EnumToLocalizationCfg : public CSVConfig<EnumToLocalizationVO, EnumToLocalizationCfg> {};

}  // namespace tallivar
