/*
 * Turns the JSON of a rule into a tree of Nodes. Records and literals are converted directly,
 * while texts are parsed into Syntax and go through BindInput and Bind. Both ways meet in
 * CallNode, which checks that the needed inputs are there, and in Accept, which converts the type,
 * enforces constants and hands ids and asset names to Note. `place_` follows the descent so that
 * errors can say where they arose, and `openWords_` holds the abbreviations being replaced at the
 * moment. Variables become positions in their lists, so those lists must keep their order after
 * reading.
 */
#include "game/battle/rules/language/NodeReader.h"

#include <algorithm>
#include <utility>

#include "engine/assets/JsonPlaces.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/battle/rules/AffixesEffectGlobalVariableManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/language/Define.h"
#include "game/battle/rules/language/Literals.h"
#include "game/battle/rules/language/Syntax.h"
#include "game/common/Lists.h"

namespace tallivar::rules {
namespace {

// An error whose message already contains its position.
struct PlacedError : JsonError {
    using JsonError::JsonError;
};

// Calls `read` with `place` as the current position, and puts that in front of the message of any error.
template <class Read>
auto AtPlace(std::string& current, std::string place, const Read& read) {
    // `place` is copied rather than moved because the error message below still needs it.
    const std::string outer = std::exchange(current, place);
    try {
        auto result = read();
        current = outer;
        return result;
    } catch (const PlacedError&) {
        // The innermost place is the most precise one, so outer calls pass the error on without
        // adding their own.
        throw;
    } catch (const JsonError& error) {
        throw PlacedError(Format("{0}: {1}", place, error.what()));
    }
}

// Evaluates the node that FindVariable makes for a local variable. The index was found in the
// prototype's list but is applied to the list of the event's trigger, so both need the same order.
// The result is a reference, which lets a node with a Variable parameter change the variable.
AffixVariable& LocalVariableOf(const Node& node, const EventRecord& event) {
    return Need(Need(event.triggerContext).Trigger.get()).localVariableList.at(std::get<int>(node.constant));
}

// The constant is the position in `globals_`, used here as a UID. The list given to the reader
// must therefore be ordered so that each variable's position equals its UID.
AffixVariable& GlobalVariableOf(const Node& node, const EventRecord&) {
    return AffixesEffectGameManager::Instance()->GlobalVariableManager().VariableByUID(std::get<int>(node.constant));
}

// Lists of bools aren't supported because no node accepts one.
const Family* FamilyOfVariables(VariableType type) {
    for (const Family* family : {&FamilyOf<int>(), &FamilyOf<float>(), &FamilyOf<bool>(), &FamilyOf<String>(), &FamilyOf<ListFloat>(),
                                 &FamilyOf<ListInt>(), &FamilyOf<ListString>(), &FamilyOf<Position>(), &FamilyOf<Direction>()}) {
        if (family->type == type) return family;
    }
    throw JsonError(Format("rules can't read a {0}", NameOfMember(type)));
}

// `value` must hold the alternative that the family's readConstant gets from the variant. For
// enumerations that is an int, not the enumeration itself.
Node ConstantNode(const Family& family, VariableValue value) { return {family.readConstant, {}, std::move(value), true}; }

const Row& NodeNamed(std::string_view name) {
    if (const Row* row = Row::FindNode(name)) return *row;
    throw JsonError(Format("\"{0}\" is no node", name));
}

const Row& ActionNamed(std::string_view name) {
    if (const Row* row = Row::FindAction(name)) return *row;
    throw JsonError(Format("\"{0}\" is no action", name));
}

// Creates a call of the row's function. Omitted optional inputs become empty nodes.
Node CallNode(const Row& row, std::vector<Node> inputs) {
    // Inputs left out at the end become empty nodes. Callers must not pass more inputs than the
    // row has parameters, since the surplus would be cut off silently.
    inputs.resize(row.parameters.size());
    for (std::size_t index = 0; index < inputs.size(); ++index) {
        const Parameter& parameter = row.parameters[index];
        // The node for a list of actions has no function and counts as empty here, so a Steps
        // parameter passes only if it is marked as optional.
        if (!inputs[index] && !parameter.isOptional) throw JsonError(Format("{0} lacks {1}", row.Signature(), parameter.name));
    }
    return {row.function, std::move(inputs)};
}

// Converts a node to the wanted family. Only integers can be converted, and only to floats.
Node Converted(Node node, const Family& from, const Family& to) {
    // Comparing addresses is enough because FamilyOf returns the same object for a type each time.
    if (&from == &to) return node;
    if (&from != &FamilyOf<int>() || &to != &FamilyOf<float>()) throw JsonError(Format("expected {0}, found {1}", to.name, from.name));
    // A constant is converted now and stays a constant, so 3 is accepted as 3.0 even where Accept
    // demands a constant. Other nodes are wrapped in a call that converts on each evaluation.
    if (node.isConstant) return ConstantNode(to, static_cast<float>(std::get<int>(node.constant)));
    return CallNode(NodeNamed("IntCastToFloat"), {std::move(node)});
}

// An operator of the rule language. It stands for a node with three inputs: the left side, an enumeration member that selects the
// operation, and the right side.
struct Operation {
    std::string_view symbol, member;
    // The order matters: an int also serves as a float, so the int node has to come before the
    // float node, or 1 + 2 would be calculated with floats.
    std::vector<std::string_view> nodes;  // the first one that accepts both sides is used
};

// A symbol may occur twice with different members: "==" selects Equal for numbers but Is for
// bools, units and enhancements. BindOperator tries the entries from top to bottom.
std::span<const Operation> Operations() {
    static const std::vector<std::string_view> calculations = {"IntCalculation", "FloatCalculation", "DirectionCalculation",
                                                               "PositionCalculation"},
                                               numbers = {"IntComparison", "FloatComparison"},
                                               things = {"BoolComparison", "UnitAddressCheck", "TriggerEnhanceIsCurrentEnhanceCheck"};
    static const Operation operations[] = {
        {"+", "Add", calculations},
        {"-", "Subtract", calculations},
        {"*", "Multiply", calculations},
        {"/", "Divide", calculations},
        {"%", "Remainder", {"IntCalculation"}},
        {"<", "Less", numbers},
        {"<=", "LessEqual", numbers},
        {">", "Greater", numbers},
        {">=", "GreaterEqual", numbers},
        {"==", "Equal", numbers},
        {"!=", "NotEqual", numbers},
        {"==", "Is", things},
        {"!=", "Not", things},
        {"and", "And", {"BoolComparison"}},
        {"or", "Or", {"BoolComparison"}},
        {"not", "Not", {"BoolComparison"}},
    };
    return operations;
}

// Must allow the same conversions as Converted, which BindOperator calls on both sides once this
// has returned true.
bool ServesAs(const Family* family, const Family* wanted) {
    return family == wanted || (family == &FamilyOf<int>() && wanted == &FamilyOf<float>());
}

}  // namespace

// The reader keeps a reference to the rule and a view of the globals, so both must outlive it. The
// words are its own copy.
NodeReader::NodeReader(AffixesEffectPrototype& rule, std::span<const AffixVariable> globals, Words words)
    : rule_(rule), globals_(globals), words_(std::move(words)) {}

// The temporary parameter has no mention, so a constant given directly as this value isn't
// recorded. Constants in the calls inside it are, according to their own parameters.
Node NodeReader::ReadValue(const Json& json, const Family& family, std::string place) {
    return ReadInput(json, {Parameter::Kind::Input, &family}, std::move(place));
}

std::vector<Node> NodeReader::ReadActions(const Json& list, std::string place) {
    return AtPlace(place_, place, [&] {
        std::vector<Node> actions;
        for (const Json& item : ItemsOf(list)) {
            // Each item adds one node, so the size before adding is the item's index: the second
            // action of "do" is read at "do[1]".
            actions.push_back(AtPlace(place_, Format("{0}[{1}]", place, actions.size()), [&] { return ReadAction(item); }));
        }
        return actions;
    });
}

Node NodeReader::ReadInput(const Json& json, const Parameter& parameter, std::string place) {
    // The actions become the inputs of a node without a function. ReadActions sets the place
    // itself, so this comes before AtPlace.
    if (parameter.kind == Parameter::Kind::Steps) return {.inputs = ReadActions(json, std::move(place))};
    return AtPlace(place_, std::move(place), [&] {
        // Every JSON string is parsed as rule text, even for a text parameter. There a bare word
        // that is no variable, abbreviation or node ends up in BindName as the text itself.
        if (json.IsText()) return BindInput(Syntax::Parse(json.Text()), parameter);
        if (parameter.kind == Parameter::Kind::Variable) json.Expected("the name of a variable");
        return Accept(ReadLiteralOrRecord(json, *parameter.family), parameter);
    });
}

Node NodeReader::ReadAction(const Json& json) {
    if (json.IsRecord() && json.Size() == 1) return ReadRecord(ActionNamed(json.Members()[0].key), json.Members()[0].value);
    if (json.IsText()) {
        const Syntax call = Syntax::Parse(json.Text());
        // A word without parentheses is accepted as a call too, for actions that need no inputs.
        if (call.kind == Syntax::Kind::Call || call.kind == Syntax::Kind::Word) return BindCall(ActionNamed(call.spelling), call.parts);
    }
    json.Expected("one action");
}

Node NodeReader::ReadRecord(const Row& row, const Json& inputs) {
    // Nodes are stored at the index of their parameter, so the order of the members in the file
    // doesn't matter, and gaps are left for CallNode to judge.
    std::vector<Node> nodes(row.parameters.size());
    for (const auto& [name, json] : inputs.Members()) {
        const auto parameter = std::ranges::find(row.parameters, name, &Parameter::name);
        if (parameter == row.parameters.end()) throw JsonError(Format("{0} has no {1}", row.Signature(), name));
        // Extends the current place, so the input damageValue of the first action is read at
        // "do[0].damageValue".
        nodes[parameter - row.parameters.begin()] = ReadInput(json, *parameter, Format("{0}.{1}", place_, name));
    }
    return CallNode(row, std::move(nodes));
}

NodeReader::Typed NodeReader::ReadLiteralOrRecord(const Json& json, const Family& wanted) {
    if (json.IsRecord() && json.Size() == 1) {
        const Row& row = NodeNamed(json.Members()[0].key);
        return {ReadRecord(row, json.Members()[0].value), row.family};
    }
    // Families without `type`, such as units and enumerations, have no JSON literal. They can be
    // given as rule text or, if a node returns them, as a record.
    if (!wanted.type) json.Expected(wanted.name);
    return {ConstantNode(wanted, ReadLiteral(json, *wanted.type)), &wanted};
}

Node NodeReader::BindInput(const Syntax& syntax, const Parameter& parameter) {
    const bool isWord = syntax.kind == Syntax::Kind::Word;
    if (parameter.kind == Parameter::Kind::Steps)
        throw JsonError(Format("{0} is a list of actions: write the call as a record", parameter.name));
    if (parameter.kind == Parameter::Kind::Variable) {
        std::optional<Typed> variable = isWord ? FindVariable(syntax.spelling) : std::nullopt;
        if (!variable) throw JsonError(Format("\"{0}\" is no variable", syntax.spelling));
        // The family must match exactly, without the conversion from int to float, because the
        // node receives the variable itself and not a copy of its value.
        if (variable->family != parameter.family) throw JsonError(Format("\"{0}\" must hold {1}", syntax.spelling, parameter.family->name));
        return std::move(variable->node);
    }
    // Where only a name is allowed, it may be equal to that of a node.
    const bool wantsName = isWord && parameter.kind == Parameter::Kind::Constant && parameter.family != &FamilyOf<bool>();
    // Bools are excluded from `wantsName` because true and false are known to BindWord but not to
    // BindName.
    return Accept(wantsName ? BindName(syntax.spelling, parameter.family) : Bind(syntax, parameter.family), parameter);
}

NodeReader::Typed NodeReader::Bind(const Syntax& syntax, const Family* wanted) {
    const std::string& spelling = syntax.spelling;
    switch (syntax.kind) {
        case Syntax::Kind::Number:
            // Whole numbers are tried first, so 3 is an int and 2.5 a float. Where a float is
            // wanted, Converted changes the int later.
            if (const auto whole = ParseNumber<int>(spelling)) return {ConstantNode(FamilyOf<int>(), *whole), &FamilyOf<int>()};
            if (const auto real = ParseNumber<float>(spelling)) return {ConstantNode(FamilyOf<float>(), *real), &FamilyOf<float>()};
            throw JsonError(Format("{0} is out of range", spelling));
        // A quoted text is a text unless the wanted family is made from a template. Then it is the
        // template's name, and BindName creates the call that makes the object.
        case Syntax::Kind::Text: return BindName(spelling, wanted && !wanted->madeBy.empty() ? wanted : &FamilyOf<String>());
        case Syntax::Kind::Word: return BindWord(spelling, wanted);
        // The wanted family plays no part in a call. The row states what the call returns, and
        // Accept or BindOperator checks whether that fits.
        case Syntax::Kind::Call: return {BindCall(NodeNamed(spelling), syntax.parts), NodeNamed(spelling).family};
        case Syntax::Kind::Operator: break;
    }
    return BindOperator(syntax);
}

// The order of the checks decides what a name means: a variable hides an abbreviation with the
// same name, and an abbreviation hides a node.
NodeReader::Typed NodeReader::BindWord(const std::string& word, const Family* wanted) {
    if (word == "true" || word == "false") return {ConstantNode(FamilyOf<bool>(), word == "true"), &FamilyOf<bool>()};
    if (std::optional<Typed> variable = FindVariable(word)) {
        // The inner node finds the variable, and readVariable evaluates it as inputs[0] to get the
        // value.
        return {{variable->family->readVariable, {std::move(variable->node)}}, variable->family};
    }
    if (const auto text = words_.find(word); text != words_.end()) {
        // If "a" stands for "b + 1" and "b" for "a", reading "a" opens both and then meets "a"
        // again. Without this check the recursion wouldn't end.
        if (ListContains(openWords_, word)) throw JsonError(Format("the word \"{0}\" contains itself", word));
        openWords_.push_back(word);
        Typed meaning = Bind(Syntax::Parse(text->second), wanted);
        // The word is closed again so that it can be used several times side by side, as in "a +
        // a".
        openWords_.pop_back();
        return meaning;
    }
    if (const Row* row = Row::FindNode(word)) return {CallNode(*row, {}), row->family};
    return BindName(word, wanted);
}

NodeReader::Typed NodeReader::BindName(const std::string& name, const Family* wanted) {
    if (wanted == &FamilyOf<String>()) return {ConstantNode(*wanted, name), wanted};
    if (wanted && wanted->findName) {
        // The member's number is stored, and ReadConstant casts it back to the enumeration.
        if (const std::optional<int> number = wanted->findName(name)) return {ConstantNode(*wanted, *number), wanted};
        throw JsonError(Format("\"{0}\" is no {1}", name, wanted->name));
    }
    if (!wanted || wanted->madeBy.empty()) throw JsonError(Format("\"{0}\" is no variable, word or node", name));
    // The name is passed on as a quoted text, so it can't be mistaken for a variable or node when
    // BindCall binds it to the first parameter of `madeBy`. The other parameters of that node must
    // be optional.
    const Syntax templateName{Syntax::Kind::Text, name};
    return {BindCall(NodeNamed(wanted->madeBy), {&templateName, 1}), wanted};
}

Node NodeReader::BindCall(const Row& row, std::span<const Syntax> arguments) {
    // Must come before the loop, which uses the number of inputs read so far as an index into the
    // parameters.
    if (arguments.size() > row.parameters.size()) throw JsonError(Format("{0} is given {1} inputs", row.Signature(), arguments.size()));
    std::vector<Node> inputs;
    for (const Syntax& argument : arguments) inputs.push_back(BindInput(argument, row.parameters[inputs.size()]));
    return CallNode(row, std::move(inputs));
}

NodeReader::Typed NodeReader::BindOperator(const Syntax& syntax) {
    // "not x" is "x differs from true".
    Typed left = Bind(syntax.parts[0], nullptr);
    // Neither side has a wanted family, so a bare name must be a variable, an abbreviation or a
    // node. The name of an enumeration member fails here.
    Typed right = syntax.parts.size() > 1 ? Bind(syntax.parts[1], nullptr) : BindWord("true", nullptr);

    for (const Operation& operation : Operations()) {
        if (operation.symbol != syntax.spelling) continue;
        for (const std::string_view name : operation.nodes) {
            const Row& row = NodeNamed(name);
            // Both sides are checked against the first parameter, so the nodes in Operations must
            // take the same family on the left and on the right. In 1 < 2.5 the right side rules
            // out IntComparison, so FloatComparison is used and the 1 becomes 1.0.
            const Family* side = row.parameters[0].family;
            if (!ServesAs(left.family, side) || !ServesAs(right.family, side)) continue;
            return {CallNode(row, {Converted(std::move(left.node), *left.family, *side),
                                   BindName(std::string(operation.member), row.parameters[1].family).node,
                                   Converted(std::move(right.node), *right.family, *side)}),
                    row.family};
        }
    }
    if (syntax.parts.size() == 1) throw JsonError(Format("\"not\" can't take {0}", left.family->name));
    throw JsonError(Format("\"{0}\" can't take {1} and {2}", syntax.spelling, left.family->name, right.family->name));
}

std::optional<NodeReader::Typed> NodeReader::FindVariable(std::string_view name) const {
    const auto findIn = [&](std::span<const AffixVariable> variables, void (*find)()) -> std::optional<Typed> {
        const auto found = std::ranges::find(variables, name, &AffixVariable::name);
        if (found == variables.end()) return std::nullopt;
        // The index is stored as the node's constant but isConstant stays false, so Accept doesn't
        // take it for a value.
        return Typed{{find, {}, static_cast<int>(found - variables.begin())}, FamilyOfVariables(found->type)};
    };
    std::optional<Typed> local = findIn(rule_.localVariableList, Erased(LocalVariableOf));
    // Local variables are searched first and hide global ones with the same name.
    return local ? local : findIn(globals_, Erased(GlobalVariableOf));
}

Node NodeReader::Accept(Typed value, const Parameter& parameter) {
    // Conversion comes first, so that the checks below see the final node and an int constant for
    // a float parameter still counts as a constant.
    Node node = Converted(std::move(value.node), *value.family, *parameter.family);
    if (node.isConstant) {
        // Only constants can be recorded. An id that comes from a variable or a calculation isn't
        // known until the rule runs.
        Note(parameter.mention, node.constant);
    } else if (parameter.kind == Parameter::Kind::Constant) {
        throw JsonError(Format("{0} must be a constant", parameter.name));
    }
    return node;
}

void NodeReader::Note(Mention mention, const VariableValue& constant) {
    if (const auto* ids = std::get_if<SharedList<int>>(&constant)) {
        // Each id in a list is recorded on its own: [3, 5] with Mention::Rule adds 3 and then 5 to
        // ruleIds.
        for (const int id : **ids) Note(mention, id);
        return;
    }
    // The mention decides which alternative is taken from the variant, so an IdOf type must have a
    // text or an int as its base to match the case here. A mismatch makes std::get throw.
    switch (mention) {
        case Mention::Nothing: return;
        case Mention::Projectile: return AddCE(rule_.projectiles, std::get<std::string>(constant));
        case Mention::Sound: return AddCE(rule_.sounds, std::get<std::string>(constant));
        case Mention::Effect: return AddCE(rule_.effects, std::get<std::string>(constant));
        case Mention::SkillEntity: return AddCE(rule_.skillEntities, std::get<std::string>(constant));
        case Mention::Role: return AddCE(rule_.roles, std::get<std::string>(constant));
        case Mention::Buff: return AddCE(rule_.buffs, std::get<int>(constant));
        case Mention::Rule: return AddCE(rule_.ruleIds, std::get<int>(constant));
        case Mention::RuleGroup: return AddCE(rule_.ruleGroups, std::get<int>(constant));
        case Mention::Enhancement: return AddCE(rule_.enhancements, std::get<int>(constant));
        case Mention::RandomTag: return AddCE(rule_.randomTags, std::get<int>(constant));
    }
}

}  // namespace tallivar::rules
