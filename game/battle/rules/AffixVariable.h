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

// The value of a variable that contains a list. Several variables can share one list. The pointer is never null.
template <class T>
using SharedList = std::shared_ptr<std::vector<T>>;

using VariableValue =
    std::variant<int, float, bool, std::string, SharedList<float>, SharedList<int>, SharedList<bool>, SharedList<std::string>, Vec3>;

// Returns a copy of the value. The elements of a list are copied, so that the copy doesn't share the list.
VariableValue CopyOfValue(const VariableValue& value);

// A local variable of a rule, or a global variable. The value's type always matches `type`.
struct AffixVariable {
    // Returns a copy of the variable. If its value is a list, the elements are copied too.
    AffixVariable DeepCopy() const { return {name, type, CopyOfValue(value)}; }
    // Converts the value for use in descriptions: numbers are truncated, texts are parsed, and a list of numbers yields its first element.
    std::optional<int> ToInt() const;
    std::string ToText() const;

    std::string name;
    VariableType type = VariableType::Integer;
    VariableValue value;
};

// Gives descriptions access to the values that they show. If a variable isn't found, both functions return false and set the value to 0.
class IAffixVariableProvider {
public:
    virtual bool TryGetAffixVariable(int affixId, std::string_view name, int& value) const = 0;
    virtual bool TryGetGlobalVariable(std::string_view name, int& value) const = 0;

protected:
    ~IAffixVariableProvider() = default;
};

}  // namespace tallivar
