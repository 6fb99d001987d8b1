// The table of all nodes and actions. The macros of Define.h fill it before main, and the reader uses nothing else.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar::rules {

// A type of value in the rule language. There is one object for each, so families can be compared by address.
struct Family {
    std::string_view name;  // for messages: "a unit"

    // How values are written in rule files. At most one of these is set
    std::optional<VariableType> type;                            // as literals or variables of this type
    std::optional<int> (*findName)(std::string_view) = nullptr;  // as names that stand for numbers
    std::string_view madeBy;                                     // as the name of a template, from which this node creates the value

    // Functions for nodes that return a constant or the value of a variable
    void (*readConstant)() = nullptr;
    void (*readVariable)() = nullptr;
};

// The kind of asset or id that a constant refers to, if the content check and the warm-ups need to know it.
enum class Mention { Nothing, Projectile, Sound, Effect, SkillEntity, Role, Buff, Rule, RuleGroup, Enhancement, RandomTag };

struct Parameter {
    enum class Kind { Input, Constant, Variable, Steps };

    Kind kind;
    const Family* family = nullptr;  // null for Steps
    bool isOptional = false;
    Mention mention = Mention::Nothing;
    std::string_view name;
};

struct Row {
    // Names are unique among the nodes, and among the actions
    static const Row* FindNode(std::string_view name);
    static const Row* FindAction(std::string_view name);
    static std::vector<const Row*> All();
    // The name of the node with this function, for messages. Empty for constants and variables.
    static std::string_view NameOfNode(void (*function)());
    // The names of the parameters are taken from their source text, such as "In<Unit> unit, In<BuffId> buffID".
    static bool Register(Row row, std::string_view spelling);

    // Returns a text such as "RemoveBuffEntity(unit, buffID)".
    std::string Signature() const;

    std::string_view name;
    std::string_view category, description;  // shown by an editor
    const Family* family;                    // null for an action
    void (*function)();
    std::vector<Parameter> parameters;
};

}  // namespace tallivar::rules
