/*
 * Copies the values of rule variables and converts them to whole numbers or text. Each operation
 * visits the variant and picks the treatment by the type that it holds, not by the `type` field.
 * Lists are held by pointer and need their own branch.
 */
#include "game/battle/rules/AffixVariable.h"

#include <cmath>
#include <utility>

#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"
#include "game/battle/rules/Calculation.h"

namespace tallivar {
namespace {

// Tells lists from the other alternatives by `->`, which std::string and the numbers don't have.
template <class T>
concept IsSharedList = requires(T list) {
    list->size();
};

std::optional<int> WholeOf(int number) { return number; }
// Truncates towards zero, so 2.9 gives 2 and -2.9 gives -2.
std::optional<int> WholeOf(float number) { return SaturateToInt(std::trunc(number)); }
std::optional<int> WholeOf(const std::string& text) { return ParseNumber<int>(text); }
std::optional<int> WholeOf(const SharedList<int>& list) { return list->empty() ? std::nullopt : WholeOf(list->front()); }
std::optional<int> WholeOf(const SharedList<float>& list) { return list->empty() ? std::nullopt : WholeOf(list->front()); }
// Also takes bool, because an exact match beats the promotion to int.
template <class Other>
std::optional<int> WholeOf(const Other&) {
    return std::nullopt;
}

}  // namespace

VariableValue CopyOfValue(const VariableValue& value) {
    return std::visit(
        []<class T>(const T& held) -> VariableValue {
            if constexpr (IsSharedList<T>) {
                return std::make_shared<typename T::element_type>(*held);
            } else {
                return held;
            }
        },
        value);
}

std::optional<int> AffixVariable::ToInt() const {
    return std::visit([](const auto& held) { return WholeOf(held); }, value);
}

std::string AffixVariable::ToText() const {
    return std::visit(
        []<class T>(const T& held) {
            if constexpr (IsSharedList<T>) {
                std::string text;
                for (const auto& item : std::as_const(*held)) text += Format(";{0}", item);
                // Removes the first separator: ";1;2;3" becomes "1;2;3", and an empty list gives
                // an empty text.
                return text.erase(0, 1);
            } else {
                return Format("{0}", held);
            }
        },
        value);
}

}  // namespace tallivar
