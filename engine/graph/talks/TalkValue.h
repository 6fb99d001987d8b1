#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/fields/JsonFields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/Blackboard.h"

namespace tallivar {

// The variable with the given name, or "board/name" for one on a global blackboard. An empty value if there is none.
const GraphValue& TalkVariable(const Blackboard& own, std::string_view name);

// A setting of a node or task: a fixed value, or a variable ("@mood", "@harbour/tide"). While the variable doesn't exist or has another
// type, the default from the constructor is used. T is bool, int, float, a vector, an enum, std::string, or a Ref, which can only come from
// a variable.
template <class T>
class TalkValue {
public:
    TalkValue(T value = {}) : value_(std::move(value)) {}

    T Get(const Blackboard& variables) const {
        if (variable_.empty()) return value_;
        const GraphValue& found = TalkVariable(variables, variable_);
        if constexpr (std::is_same_v<T, std::string>) {
            return found.AsText() ? *found.AsText() : value_;
        } else if constexpr (std::is_base_of_v<RefBase, T>) {
            return found.AsObject<std::remove_pointer_t<decltype(value_.Get())>>();
        } else if constexpr (std::is_same_v<T, float>) {
            return found.As<int>() ? static_cast<float>(*found.As<int>()) : found.As<float>().value_or(value_);
        } else {
            return found.As<T>().value_or(value_);
        }
    }

    bool IsVariable() const { return !variable_.empty(); }

    void ReadJson(const Json& json) {
        const bool isVariable = json.IsText() && json.Text().starts_with('@');
        variable_ = isVariable ? json.Text().substr(1) : "";
        if (!isVariable) FromJson(value_, json);
    }
    Json WriteJson() const { return variable_.empty() ? ToJson(value_) : Json("@" + variable_); }

private:
    T value_;
    std::string variable_;
};

}  // namespace tallivar
