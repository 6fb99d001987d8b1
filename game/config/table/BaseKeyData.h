#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/text/Format.h"
#include "game/config/table/cells/ValueLists.h"

namespace tallivar {

// Base of records that are written in a cell, with '#' between their values: "游戏币#(0,2)#1" (coins). A subclass assigns the values to its
// fields.
class BaseKeyData {
public:
    using ParserType = ConfigUtil::ParserType;

    virtual ~BaseKeyData() = default;

    void Init(std::string_view text, ParserType parserType = ParserType::normal);
    // Converts the record back to the text of a cell. If the subclass doesn't write any values, this is the original text.
    std::string GetTableStringData(ParserType parserType = ParserType::normal) const;

    // Returns a description of the first value that couldn't be read, or an empty text. The field of such a value is zero.
    const std::string& Error() const { return error_; }

protected:
    virtual void OnRead() = 0;
    virtual std::vector<std::string> OnWrite() const = 0;

    // Functions for reading the values by their position. A missing value is read as empty, zero or false.
    bool HasData(std::size_t index) const { return index < values_.size(); }
    std::string_view GetString(std::size_t index) const { return HasData(index) ? values_[index] : std::string_view(); }
    int GetInt(std::size_t index);
    float GetFloat(std::size_t index);
    bool GetBool(std::size_t index) const { return ConfigUtil::ToBool(GetString(index)); }
    template <class E>
    E GetIntEnum(std::size_t index) {
        return static_cast<E>(GetInt(index));
    }
    template <class E>
    E GetStringEnum(std::size_t index) {
        return static_cast<E>(GetMember(index, EnumNames<E>));
    }
    void Refuse(std::size_t index, std::string_view expected);

private:
    int GetMember(std::size_t index, std::span<const EnumName> names);

    std::string text_, error_;
    std::vector<std::string> values_;
};

template <class T>
std::vector<T> ParserToKeyDatas(std::string_view text, BaseKeyData::ParserType parserType = BaseKeyData::ParserType::normal) {
    std::vector<T> entries;
    for (const std::string& entry : ConfigUtil::Parser2List(text)) entries.emplace_back().Init(entry, parserType);
    return entries;
}

}  // namespace tallivar
