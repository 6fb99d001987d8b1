// Macros and parameter types that define the nodes and actions of the rule language. In namespace tallivar::rules:
//
//     NODE(float, UnitHP, "单位当前血量值", In<Unit> unit) { return Need(unit()).status->HP(); }
//     ACTION(KillUnit, "单位", "杀死单位", In<Unit> unit) { Need(unit()).status->SetHP(0); }
//
// Each macro defines a function, which also has access to `event`, and registers it in the table of nodes and actions. The quoted texts are
// the category and the description, for readers of the code. Rule files give inputs by the names of the parameters here, or in this order.
//
// An input is evaluated each time it is called. Since C++ doesn't define the order in which arguments are evaluated, read inputs into local
// variables where the order matters. A plain bool or enum parameter only accepts a constant.
#pragma once

#include <stdexcept>
#include <type_traits>
#include <utility>

#include "game/battle/rules/events/AffixesEffectEventContext.h"
#include "game/battle/rules/language/Families.h"

namespace tallivar::rules {

// An exception that stops the running rule. The error is logged.
class RuleFailure : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};
[[noreturn]] void FailForLackOf(std::string_view what);

// Returns the same pointer, or null if the object has been destroyed.
template <class T>
T* Present(T* thing) {
    if constexpr (std::is_base_of_v<Object, T>) {
        if (thing && thing->IsGone()) return nullptr;
    }
    return thing;
}

// Returns the object as a reference. Throws RuleFailure if the pointer is null or the object is destroyed.
template <class T>
T& Need(T* thing) {
    if (!Present(thing)) FailForLackOf(NameOf<std::remove_const_t<T>>());
    return *thing;
}
template <class Holder>
requires requires(const Holder& holder) { holder.Get(); }
auto& Need(const Holder& holder) { return Need(holder.Get()); }

// The base class of all parameter types for nodes and actions. It holds the node that provides the input, and the event for which that is
// evaluated.
class Bound {
public:
    Bound(const Node& node, const EventRecord& event) : node_(node), event_(event) {}

protected:
    const Node& node_;
    const EventRecord& event_;
};

// A parameter of a node or an action. It accepts any node whose result has the type T.
template <class T>
class In : public Bound {
public:
    using Bound::Bound;
    static Parameter Described() { return {Parameter::Kind::Input, &FamilyOf<T>(), false, MentionOf<T>()}; }

    ValueOf<T> operator()() const { return (*this)(event_); }
    // Evaluates the input with other data than that of the event that runs the rule, such as a copy in which the action has entered the
    // projectile that it has created.
    ValueOf<T> operator()(const EventRecord& event) const { return node_.template Evaluate<ValueOf<T>>(event); }
    bool IsConstant() const { return node_.isConstant; }
    std::string_view NodeName() const { return Row::NameOfNode(node_.function); }
};

// A parameter that rule files can omit.
template <class T>
class Maybe : private In<T> {
public:
    using In<T>::In;
    static Parameter Described() { return {Parameter::Kind::Input, &FamilyOf<T>(), true, MentionOf<T>()}; }

    explicit operator bool() const { return static_cast<bool>(this->node_); }
    ValueOf<T> Or(ValueOf<T> otherwise) const { return Or(std::move(otherwise), this->event_); }
    ValueOf<T> Or(ValueOf<T> otherwise, const EventRecord& event) const { return *this ? (*this)(event) : otherwise; }
    // Assigns the input to the target, or does nothing if the input was omitted.
    template <class Target>
    void Into(Target& target) const {
        if (*this) target = (*this)();
    }
};

// A parameter for a text that must be a constant, not the result of a node.
template <class T>
class Constant : public Bound {
public:
    using Bound::Bound;
    static Parameter Described() { return {Parameter::Kind::Constant, &FamilyOf<T>(), false, MentionOf<T>()}; }

    const ValueOf<T>& operator()() const { return std::get<ValueOf<T>>(node_.constant); }
};

// A parameter for a variable that the node or action can change: a local variable of the running rule, or a global one.
template <class T>
class Var : public Bound {
public:
    using Bound::Bound;
    static Parameter Described() { return {Parameter::Kind::Variable, &FamilyOf<T>()}; }

    ValueOf<T>& operator()() const { return std::get<ValueOf<T>>(node_.template Evaluate<AffixVariable&>(event_).value); }
};

// A parameter for a list of actions. If the rule file omits it, nothing runs.
class Steps : public Bound {
public:
    using Bound::Bound;
    static Parameter Described() { return {Parameter::Kind::Steps, nullptr, true}; }

    void operator()() const {
        for (const Node& action : node_.inputs) action.Evaluate<void>(event_);
    }
};

template <class P>
Parameter DescribeParameter() {
    if constexpr (std::is_scalar_v<P>) {
        return {Parameter::Kind::Constant, &FamilyOf<P>()};
    } else {
        return P::Described();
    }
}

template <class P>
P BindParameter(const Node& node, const EventRecord& event) {
    if constexpr (std::is_scalar_v<P>) {
        return ReadConstant<P>(node, event);
    } else {
        return P(node, event);
    }
}

// Calls the C++ function of a node or an action with the inputs from the rule file.
template <class Value, class... Parameters>
Value CallWithInputs(Value (*definition)(const EventRecord&, Parameters...), const Node& node, const EventRecord& event) {
    return [&]<std::size_t... index>(std::index_sequence<index...>) {
        return definition(event, BindParameter<Parameters>(node.inputs[index], event)...);
    }
    (std::index_sequence_for<Parameters...>());
}

template <class Value, class... Parameters>
std::vector<Parameter> DescribeParameters(Value (*)(const EventRecord&, Parameters...)) {
    return {DescribeParameter<Parameters>()...};
}

}  // namespace tallivar::rules

#define RULE_ROW_(Value, function, name, category, description, family, ...)                                                           \
    static Value function(const EventRecord& event __VA_OPT__(, ) __VA_ARGS__);                                                        \
    static Value function##Caller(const Node& node, const EventRecord& event) { return CallWithInputs(function, node, event); }        \
    [[maybe_unused]] static const bool function##IsListed =                                                                            \
        Row::Register({name, category, description, family, Erased(function##Caller), DescribeParameters(function)}, "" #__VA_ARGS__); \
    static Value function([[maybe_unused]] const EventRecord& event __VA_OPT__(, ) __VA_ARGS__)

#define NODE(T, Name, description, ...) RULE_ROW_(ValueOf<T>, Name##Node, #Name, "", description, &FamilyOf<T>(), __VA_ARGS__)
#define ACTION(Name, category, description, ...) RULE_ROW_(void, Name##Action, #Name, category, description, nullptr, __VA_ARGS__)
