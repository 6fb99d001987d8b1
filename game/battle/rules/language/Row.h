// The table of all functions in the rule language: nodes, which return a value, and actions. The macros of Define.h fill it before main,
// and the reader of rule files uses nothing else.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar::rules {

// A type of value in the rule language. There is only one object for each type, so types can be compared by address.
struct Family {
    std::string_view name;  // the type's name in error messages, such as "a number"

    // How a value of this type is written in rule files, at most one of these: as a literal or a variable of the kind `type`, as a name for
    // which `findName` returns the number, or as the name of a template, from which the node `madeBy` creates the object
    std::optional<VariableType> type;
    std::optional<int> (*findName)(std::string_view) = nullptr;
    std::string_view madeBy;

    // The functions of nodes that return a constant or the value of a variable
    void (*readConstant)() = nullptr;
    void (*readVariable)() = nullptr;
};

// The kind of asset or id that a constant refers to, if the content check and the warm-ups need to know it.
enum class Mention { Nothing, Projectile, Sound, Effect, SkillEntity, Role, Buff, Rule, RuleGroup, Enhancement, RandomTag };

struct Parameter {
    enum class Kind { Input, Constant, Variable, Steps };

    Kind kind;
    const Family* family = nullptr;  // the parameter's type; null for a list of actions
    bool isOptional = false;
    Mention mention = Mention::Nothing;
    std::string_view name;
};

struct Row {
    // Find a node or an action by its name, which is unique among the nodes and among the actions
    static const Row* FindNode(std::string_view name);
    static const Row* FindAction(std::string_view name);
    static std::vector<const Row*> All();
    // Returns the name of the node with this function, for messages. Empty for constants and variables.
    static std::string_view NameOfNode(void (*function)());
    // Adds a node or an action to the table. `spelling` is the source text of its parameters, such as "In<Unit> unit, In<BuffId> buffID",
    // which provides their names.
    static bool Register(Row row, std::string_view spelling);

    // Returns the name with its parameters, such as "RemoveBuffEntity(unit, buffID)". Optional ones end with a question mark.
    std::string Signature() const;

    std::string_view name;
    std::string_view category, description;  // documentation for readers of the code; nothing uses it
    const Family* family;                    // type of the returned value; null for an action
    void (*function)();
    std::vector<Parameter> parameters;
};

}  // namespace tallivar::rules
