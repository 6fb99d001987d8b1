#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

enum class VariableType { Integer, Float, Bool, String, ListFloat, ListInt, ListBool, ListString, Position, Direction };
ENUM_NAMES(VariableType, Integer, Float, Bool, String, ListFloat, ListInt, ListBool, ListString, Position, Direction);

// Two variables can hold the same list. It is never null.
template <class T>
using SharedList = std::shared_ptr<std::vector<T>>;

using VariableValue =
    std::variant<int, float, bool, std::string, SharedList<float>, SharedList<int>, SharedList<bool>, SharedList<std::string>, Vec3>;

// The same value, in a list of its own if it is a list.
VariableValue CopyOfValue(const VariableValue& value);

// A variable of one rule, or a global one. Its value always has the form that its type says.
struct AffixVariable {
    // With a list of its own.
    AffixVariable DeepCopy() const { return {name, type, CopyOfValue(value)}; }
    // For descriptions: numbers are cut towards zero, a text is parsed, a list of numbers gives its first.
    std::optional<int> ToInt() const;
    std::string ToText() const;

    std::string name;
    VariableType type = VariableType::Integer;
    VariableValue value;
};

// Where descriptions look up the numbers that they show. Both answer false, and 0, for what they don't find.
class IAffixVariableProvider {
public:
    virtual bool TryGetAffixVariable(int affixId, std::string_view name, int& value) const = 0;
    virtual bool TryGetGlobalVariable(std::string_view name, int& value) const = 0;

protected:
    ~IAffixVariableProvider() = default;
};

}  // namespace tallivar
