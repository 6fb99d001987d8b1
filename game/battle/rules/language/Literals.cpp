/*
 * Turns JSON into the VariableValues that rules use as constants and as defaults of variables.
 * ReadVariables takes each member's type either from the default itself or from a record that
 * names it, and ReadLiteral then reads the value as that type. What is read depends on the
 * requested type as much as on the JSON: [0, 0, 0] can become a ListInt, a ListFloat, a Position
 * or a Direction.
 */
#include "game/battle/rules/language/Literals.h"

#include <algorithm>

#include "engine/assets/JsonPlaces.h"
#include "engine/core/text/Format.h"

namespace tallivar::rules {
namespace {

// `readItem` is a pointer to a member function of Json, such as &Json::Int, so one loop serves
// lists of every item type.
template <class T, class Read>
SharedList<T> ReadList(const Json& json, Read readItem) {
    auto list = std::make_shared<std::vector<T>>();
    for (const Json& item : json.Items()) list->push_back((item.*readItem)());
    return list;
}

VariableType TypeShownBy(const Json& json) {
    if (json.IsFlag()) return VariableType::Bool;
    if (json.IsNumber()) return json.IsWhole() ? VariableType::Integer : VariableType::Float;
    if (json.IsText()) return VariableType::String;
    // An empty list shows no item type, and the checks below need json[0].
    if (!json.IsList() || json.Size() == 0) json.Expected("a default that shows its type, or { \"ListInt\": [] } and the like");
    if (json[0].IsFlag()) return VariableType::ListBool;
    if (json[0].IsText()) return VariableType::ListString;
    // One fraction makes the whole list a ListFloat: [1, 2] is a ListInt, [1, 2.5] a ListFloat.
    return std::ranges::all_of(json.Items(), &Json::IsWhole) ? VariableType::ListInt : VariableType::ListFloat;
}

AffixVariable ReadVariableWithDefault(const std::string& name, const Json& json) {
    // A record with one member names its type, as a position must: a bare [0, 0, 0] would be a
    // ListInt. Any other record ends in the error of TypeShownBy.
    if (!json.IsRecord() || json.Size() != 1) return {name, TypeShownBy(json), ReadLiteral(json, TypeShownBy(json))};
    const auto& [typeName, value] = json.Members()[0];
    const std::optional<VariableType> type = MemberNamed<VariableType>(typeName);
    if (!type) throw JsonError(Format("\"{0}\" is no type of variable", typeName));
    return {name, *type, ReadLiteral(value, *type)};
}

}  // namespace

VariableValue ReadLiteral(const Json& json, VariableType type) {
    switch (type) {
        case VariableType::Integer: return json.Int();
        case VariableType::Float: return json.Float();
        case VariableType::Bool: return json.Flag();
        case VariableType::String: return json.Text();
        case VariableType::ListFloat: return ReadList<float>(json, &Json::Float);
        case VariableType::ListInt: return ReadList<int>(json, &Json::Int);
        case VariableType::ListBool: return ReadList<bool>(json, &Json::Flag);
        case VariableType::ListString: return ReadList<std::string>(json, &Json::Text);
        case VariableType::Position:
        case VariableType::Direction: break;
    }
    // Positions and directions are both stored as Vec3, so the value alone doesn't tell them
    // apart.
    if (!json.IsList() || json.Size() != 3) json.Expected("three numbers");
    return Vec3(json[0].Float(), json[1].Float(), json[2].Float());
}

std::vector<AffixVariable> ReadVariables(const Json& record) {
    std::vector<AffixVariable> variables;
    for (const JsonMember& member : MembersOf(record)) {
        Within(member.key, [&] { variables.push_back(ReadVariableWithDefault(member.key, member.value)); });
    }
    return variables;
}

}  // namespace tallivar::rules
