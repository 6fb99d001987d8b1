#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/text/Format.h"
#include "game/config/table/cells/ValueLists.h"

namespace tallivar {

// One entry of a value list, "游戏币#(0,2)#1", as a record. A subclass says which value is which of its fields.
class BaseKeyData {
public:
    using ParserType = ConfigUtil::ParserType;

    virtual ~BaseKeyData() = default;

    void Init(std::string_view text, ParserType parserType = ParserType::normal);
    // The fields as an entry again; the text it was read from, if the subclass writes nothing.
    std::string GetTableStringData(ParserType parserType = ParserType::normal) const;

    // The first value that made no sense. Its field is zero.
    const std::string& Error() const { return error_; }

protected:
    virtual void OnRead() = 0;
    virtual std::vector<std::string> OnWrite() const = 0;

    // A value that isn't there is empty, zero or false.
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
