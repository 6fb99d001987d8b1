// The languages, and every text that the player reads.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"
#include "game/config/enums/LanguageId.h"
#include "game/config/table/Table.h"

namespace tallivar {

// A language that the game speaks. The first row is the one to fall back on.
struct LanguageVO {
    bool inited = false;  // false in the row that stands for a missing one
    Text id;              // the name of its LanguageId
    Text file;            // its texts, below "Config/"
    Text displayName;
    LanguageId languageId{};

    void FromCells(const CSVLine& line);
    std::string Key() const;
    static void Describe(Fields<LanguageVO>& f);
};

class LanguageCfg : public CSVConfig<LanguageVO, LanguageCfg> {
public:
    // A missing language answers a row that isn't `inited`.
    LanguageVO GetLanguageData(LanguageId languageId) const;
    bool HasLanguage(LanguageId languageId) const { return HasData(NameOfMember(languageId)); }
    LanguageVO GetFirstLanguage() const;
    // That of the first row; English without one.
    LanguageId DefaultLanguage() const;
};

// One text in one language.
struct LocalizeVO {
    bool inited = false;
    Text id, text;

    void FromCells(const CSVLine&) { inited = true; }
    std::string Key() const { return id; }
    static void Describe(Fields<LocalizeVO>& f);
};

// The texts of one language. It has no file of its own, and so no Instance: its owner makes one and calls LoadFile("Config/text_en").
class LocalizationCfg : public CSVConfig<LocalizeVO, LocalizationCfg> {
public:
    LocalizationCfg();
    static const LocalizationCfg& Instance() = delete;

    // Valid until the next load. Never logs.
    std::optional<std::string_view> GetText(std::string_view key) const;
};

// A text of the two tables with a fixed language, which only content tools read.
struct Localize_VO {
    Text id, text;
    Text type;

    static void Describe(Fields<Localize_VO>& f);
};

class Localize_CNCfg : public CSVConfig<Localize_VO, Localize_CNCfg> {};

class Localize_ENCfg : public CSVConfig<Localize_VO, Localize_ENCfg> {};

// What the player calls the members of an enum, in the order of their values.
struct EnumToLocalizationVO {
    Text enumTypeName;
    List<std::string> textList;

    static void Describe(Fields<EnumToLocalizationVO>& f);
};

class EnumToLocalizationCfg : public CSVConfig<EnumToLocalizationVO, EnumToLocalizationCfg> {};

}  // namespace tallivar
