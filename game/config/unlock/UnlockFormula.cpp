/*
 * Evaluates, prints and stores unlock formulas, each of which is an "or" of groups whose atoms are
 * joined by "and". Evaluation passes the atoms to `ConditionRegistry` along with the caller's
 * context. JSON holds a formula as text: `WriteJson` takes it from `ToText`, and `ReadJson` gives
 * it to `UnlockDslParser::Parse`. The words and signs written by `AtomText` must therefore stay
 * within the language that the parser reads.
 */
#include "game/config/unlock/UnlockFormula.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/unlock/ConditionRegistry.h"
#include "game/config/unlock/UnlockDslParser.h"

namespace tallivar {
namespace {

std::string AtomText(const UnlockAtom& atom) {
    const std::string_view sign = UnlockDslParser::SignOf(atom.op);
    // "Achievement", "completed", "not completed", "claimed", "not claimed"
    switch (atom.type) {
        case UnlockCondType::AchievementComplete: return Format("成就({0}){1}{2}", atom.a, sign, atom.b ? "已完成" : "未完成");
        case UnlockCondType::AchievementClaimed: return Format("成就({0}){1}{2}", atom.a, sign, atom.b ? "已领取" : "未领取");
        case UnlockCondType::AchievementCompleteCount: return Format("achievementcompletecount{0}{1}", sign, atom.a);
        case UnlockCondType::AchievementClaimedCount: return Format("achievementclaimedcount{0}{1}", sign, atom.a);
        default: return "never";
    }
}

}  // namespace

std::string UnlockAtom::ToString() const { return Format("{0} {1} [{2},{3},{4}]", NameOfMember(type), NameOfMember(op), a, b, c); }

void UnlockAtom::Describe(Fields<UnlockAtom>& f) {
    f("type", &UnlockAtom::type);
    f("op", &UnlockAtom::op);
    f("a", &UnlockAtom::a);
    f("b", &UnlockAtom::b);
    f("c", &UnlockAtom::c);
}

void UnlockGroup::Describe(Fields<UnlockGroup>& f) { f("atoms", &UnlockGroup::atoms); }

// A default atom has the type None, which is false, and so makes its group and the formula false.
// A formula without groups would be true instead.
UnlockFormula UnlockFormula::NeverHolding() { return {.groups = {UnlockGroup{.atoms = {UnlockAtom{}}}}}; }

bool UnlockFormula::Evaluate(const UnlockContext& context) const {
    const auto atomHolds = [&](const UnlockAtom& atom) { return ConditionRegistry::Evaluate(atom, context); };
    // `all_of` is true for an empty list, so a group without atoms holds.
    const auto groupHolds = [&](const UnlockGroup& group) { return std::ranges::all_of(group.atoms, atomHolds); };
    return groups.empty() || std::ranges::any_of(groups, groupHolds);
}

std::string UnlockFormula::ToText() const {
    std::string text;
    for (const UnlockGroup& group : groups) {
        // A group without atoms is true and so decides the whole "or". Text without conditions is
        // returned, whatever the other groups say.
        if (group.atoms.empty()) return "";
        if (!text.empty()) text += " || ";
        // The first atom is recognised by its address, so " && " is only put between atoms.
        for (const UnlockAtom& atom : group.atoms) text += (&atom == group.atoms.data() ? "" : " && ") + AtomText(atom);
    }
    return text;
}

void UnlockFormula::ReadJson(const Json& json) {
    try {
        *this = json.IsNull() ? UnlockFormula() : UnlockDslParser::Parse(json.Text());
    } catch (const std::invalid_argument&) {
        *this = NeverHolding();
        // By now the formula never holds, so what it guards stays locked when its text can't be
        // read.
        json.Expected("a condition");
    }
}

Json UnlockFormula::WriteJson() const { return IsNil() ? Json() : Json(ToText()); }

}  // namespace tallivar
