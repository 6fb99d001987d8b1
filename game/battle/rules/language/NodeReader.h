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

// Abbreviations that rule files can use, each with the rule text that replaces it.
using Words = std::map<std::string, std::string>;

// Converts the texts and JSON objects of a rule file to nodes. It resolves all names, checks the types, and records in the prototype which
// assets and ids the rule contains. Errors are thrown as JsonError with their position:
//
//     do[0].damageValue: "atack" is no variable, word or node
class NodeReader {
public:
    // Creates a reader for the inputs of this rule. The rule's variables must already be set.
    NodeReader(AffixesEffectPrototype& rule, std::span<const AffixVariable> globals, Words words);

    Node ReadValue(const Json& json, const Family& family, std::string place);
    std::vector<Node> ReadActions(const Json& list, std::string place);

private:
    struct Typed {
        Node node;
        const Family* family;
    };

    // Convert JSON values of a rule file to nodes
    Node ReadInput(const Json& json, const Parameter& parameter, std::string place);
    Node ReadAction(const Json& json);
    Node ReadRecord(const Row& row, const Json& inputs);
    Typed ReadLiteralOrRecord(const Json& json, const Family& wanted);

    // Convert rule text to nodes. The wanted type, if known, decides the meaning of names that aren't variables, abbreviations or nodes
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
    std::vector<std::string> openWords_;  // abbreviations that are being replaced, the innermost last
    std::string place_;
};

}  // namespace tallivar::rules
