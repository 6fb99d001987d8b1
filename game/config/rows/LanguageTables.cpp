/*
 * Describes the columns of the tables for languages and texts, and looks up their rows. Describe
 * ties the name of a field to a member, and REGISTER_TABLE ties a class to the name of its table.
 * LanguageCfg finds rows by the name of a LanguageId member, so FromCells checks each id against
 * the enum. LocalizeVO's table isn't registered, as its file depends on the language.
 */
#include "game/config/rows/LanguageTables.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/common/text/I18n.h"
#include "game/config/table/CSVLine.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/config/table/cells/ValueLists.h"

namespace tallivar {

void LanguageVO::Describe(Fields<LanguageVO>& f) {
    // Set by FromCells instead of being read from a cell, like `languageId` below.
    f("inited", &LanguageVO::inited).Mark(cell::NoColumn);
    f("id", &LanguageVO::id);
    f("file", &LanguageVO::file);
    f("displayName", &LanguageVO::displayName);
    f("languageId", &LanguageVO::languageId).Mark(cell::NoColumn);
}
REGISTER_TABLE(LanguageCfg, "language", "{id}({file})");

std::string LanguageVO::Key() const { return id; }

void LanguageVO::FromCells(const CSVLine& line) {
    const std::optional<int> number = ConfigUtil::TryToMember(EnumNames<LanguageId>, id);
    inited = true;
    languageId = line.Get<LanguageId>("id");
    // A number that no member has is logged too, but only an id that can't be converted at all
    // loses its row.
    if (!number || NameOfMember(languageId).empty()) Log::Error("语言id配置错误：{0}", id);  // the table names an unknown language
    // A row without a key is left out.
    if (!number) id = "";
}

LanguageVO LanguageCfg::GetLanguageData(LanguageId languageId) const {
    // The check protects the dereference. The result is a copy, so it doesn't depend on the table
    // afterwards.
    return HasLanguage(languageId) ? *GetData(NameOfMember(languageId)) : LanguageVO{};
}

LanguageVO LanguageCfg::GetFirstLanguage() const { return ConfigList().empty() ? LanguageVO{} : *ConfigList().front(); }

LanguageId LanguageCfg::DefaultLanguage() const {
    const LanguageVO first = GetFirstLanguage();
    // `languageId` alone can't show that there is no row, because its default value is a real
    // language, Afrikaans.
    return first.inited ? first.languageId : LanguageId::English;
}

void LocalizeVO::Describe(Fields<LocalizeVO>& f) {
    f("inited", &LocalizeVO::inited).Mark(cell::NoColumn);
    f("id", &LocalizeVO::id);
    f("text", &LocalizeVO::text);
}

LocalizationCfg::LocalizationCfg() = default;

std::optional<std::string_view> LocalizationCfg::GetText(std::string_view key) const {
    const LocalizeVO* row = key.empty() ? nullptr : GetData(key);
    // A row whose text is nil counts as missing, just like an unknown key.
    return row && !row->text.IsNil() ? std::optional<std::string_view>(row->text) : std::nullopt;
}

void Localize_VO::Describe(Fields<Localize_VO>& f) {
    f("id", &Localize_VO::id);
    f("text", &Localize_VO::text);
    // Loading leaves this at its default, as the tables have no such column.
    f("type", &Localize_VO::type).Mark(cell::NoColumn);
}
REGISTER_TABLE(Localize_CNCfg, "localize_CN", "{id}({text})");
REGISTER_TABLE(Localize_ENCfg, "localize_EN", "{id}({text})");

void EnumToLocalizationVO::Describe(Fields<EnumToLocalizationVO>& f) {
    f("enumTypeName", &EnumToLocalizationVO::enumTypeName);
    // The cells are found under "text", not under the field's own name.
    f("textList", &EnumToLocalizationVO::textList).Mark(cell::Column, "text").Mark(cell::Grouped).Mark(cell::TextId);
}
REGISTER_TABLE(EnumToLocalizationCfg, "EnumToLocalization", "{enumTypeName}");

std::span<const std::string> FindEnumTextIds(std::string_view enumName) {
    const EnumToLocalizationVO* row = EnumToLocalizationCfg::Instance().GetData(enumName);
    // An enum without a row gives an empty span, so callers have to check the size before they use
    // a member's value as an index. The span refers to the table's row and copies nothing.
    return row ? std::span<const std::string>(row->textList) : std::span<const std::string>();
}

}  // namespace tallivar
