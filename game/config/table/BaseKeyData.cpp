/*
 * Splits the text of a cell into values, lets the subclass read them by position, and joins them
 * again for writing. Init clears the old error before OnRead, whose getters may set a new one.
 */
#include "game/config/table/BaseKeyData.h"

namespace tallivar {

void BaseKeyData::Init(std::string_view text, ParserType parserType) {
    text_ = text;
    error_.clear();
    values_ = ConfigUtil::ParserValueList(text, parserType);
    OnRead();
}

std::string BaseKeyData::GetTableStringData(ParserType parserType) const {
    std::vector<std::string> values = OnWrite();
    // Without written values the original text is returned, unaffected by parserType.
    return values.empty() ? text_ : ConfigUtil::ValueListToText(std::move(values), parserType);
}

int BaseKeyData::GetInt(std::size_t index) {
    const std::optional<int> number = TryToInt32(GetString(index));
    // For "abc" the result is 0 and the error is "abc" is no whole number.
    if (!number) Refuse(index, "whole number");
    return number.value_or(0);
}

float BaseKeyData::GetFloat(std::size_t index) {
    const std::optional<float> number = TryToFloat(GetString(index));
    if (!number) Refuse(index, "number");
    return number.value_or(0);
}

int BaseKeyData::GetMember(std::size_t index, std::span<const EnumName> names) {
    const std::optional<int> member = ConfigUtil::TryToMember(names, GetString(index));
    if (!member) Refuse(index, "kind that the game knows");
    return member.value_or(0);
}

void BaseKeyData::Refuse(std::size_t index, std::string_view expected) {
    // Keeps the first error only. Empty values may be left out on purpose and are no error.
    if (error_.empty() && !GetString(index).empty()) error_ = Format("\"{0}\" is no {1}", GetString(index), expected);
}

}  // namespace tallivar
