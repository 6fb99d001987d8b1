#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/battle/rules/language/Node.h"
#include "game/battle/rules/language/Row.h"

namespace tallivar {
class AffixesEffectPrototype;
class Json;
}  // namespace tallivar

namespace tallivar::rules {

struct Syntax;

// Abbreviations, each with the rule text that it stands for.
using Words = std::map<std::string, std::string>;

// Turns the lines and records of one rule into nodes. It settles every name and family, and notes in the prototype what the constants
// mention. A fault is thrown as JsonError, behind its place: `do[0].damageValue: "atack" is no variable, word or node`.
class NodeReader {
public:
    // The rule has its variables already.
    NodeReader(AffixesEffectPrototype& rule, std::span<const AffixVariable> globals, Words words);

    Node ReadValue(const Json& json, const Family& family, std::string place);
    std::vector<Node> ReadActions(const Json& list, std::string place);

private:
    struct Typed {
        Node node;
        const Family* family;
    };

    // From JSON
    Node ReadInput(const Json& json, const Parameter& parameter, std::string place);
    Node ReadAction(const Json& json);
    Node ReadRecord(const Row& row, const Json& inputs);
    Typed ReadLiteralOrRecord(const Json& json, const Family& wanted);

    // From text. What is wanted, if that is known, gives a meaning to words that have no other
    Node BindInput(const Syntax& syntax, const Parameter& parameter);
    Typed Bind(const Syntax& syntax, const Family* wanted);
    Typed BindWord(const std::string& word, const Family* wanted);
    Typed BindName(const std::string& name, const Family* wanted);
    Node BindCall(const Row& row, std::span<const Syntax> arguments);
    Typed BindOperator(const Syntax& syntax);
    std::optional<Typed> FindVariable(std::string_view name) const;

    Node Accept(Typed value, const Parameter& parameter);
    void Note(Mention mention, const VariableValue& constant);

    AffixesEffectPrototype& rule_;
    std::span<const AffixVariable> globals_;
    Words words_;
    std::vector<std::string> openWords_;  // those being replaced, the innermost last
    std::string place_;
};

}  // namespace tallivar::rules
