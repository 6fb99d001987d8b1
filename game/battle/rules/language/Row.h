// The table of all nodes and actions. The macros of Define.h fill it before main; the reader works from it alone.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar::rules {

// A kind of value. Each exists once, so families are compared by address.
struct Family {
    std::string_view name;  // for messages: "a unit"

    // How its values are written. At most one of these is set
    std::optional<VariableType> type;                            // as literals and variables of that type
    std::optional<int> (*findName)(std::string_view) = nullptr;  // as names that stand for numbers
    std::string_view madeBy;                                     // as the name of a template, from which this node makes one

    // The functions of nodes that give their constant, and the variable that their one input finds
    void (*readConstant)() = nullptr;
    void (*readVariable)() = nullptr;
};

// What a constant names, if that is something that the content check and the warm-ups follow.
enum class Mention { Nothing, Projectile, Sound, Effect, SkillEntity, Role, Buff, Rule, RuleGroup, Enhancement, RandomTag };

struct Parameter {
    enum class Kind { Input, Constant, Variable, Steps };

    Kind kind;
    const Family* family = nullptr;  // none for steps
    bool isOptional = false;
    Mention mention = Mention::Nothing;
    std::string_view name;
};

struct Row {
    // By name, which is unique among the nodes and among the actions
    static const Row* FindNode(std::string_view name);
    static const Row* FindAction(std::string_view name);
    static std::vector<const Row*> All();
    // The name of the node with this function, for messages. Empty for constants and variables.
    static std::string_view NameOfNode(void (*function)());
    // The parameters take their names from the spelling, "In<Unit> unit, In<BuffId> buffID".
    static bool Register(Row row, std::string_view spelling);

    // "RemoveBuffEntity(unit, buffID)"
    std::string Signature() const;

    std::string_view name;
    std::string_view category, description;  // what an editor shows
    const Family* family;                    // none for an action
    void (*function)();
    std::vector<Parameter> parameters;
};

}  // namespace tallivar::rules
