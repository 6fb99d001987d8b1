/*
 * Parses the text of an unlock condition into groups of atoms, where the groups are alternatives
 * and the atoms of a group belong together. Parse first brings operators, brackets and spaces into
 * one form, then splits at "or", then at "and", and gives each piece to ParseAtom, which tries one
 * form of atom after another. The pieces are views into the normalised text, so it has to outlive
 * them. A piece that fits no form is logged and replaced by a default atom, while a count that
 * can't be read as a number ends the parsing with an exception.
 */
#include "game/config/unlock/UnlockDslParser.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <initializer_list>
#include <optional>
#include <stdexcept>
#include <utility>

#include "engine/core/Log.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

using Words = std::initializer_list<std::string_view>;
using Replacement = std::pair<std::string_view, std::string_view>;

// Applied in this order.
constexpr Replacement operatorAliases[] = {{"≥", ">="},      {"≤", "<="},      {"＝", "=="},  {"等于", "=="}, {"不等于", "!="},
                                           {"不小于", ">="}, {"不大于", "<="}, {"大于", ">"}, {"小于", "<"},  {"=", "=="}};
// Unlike the operators, these are replaced wherever they occur, whatever stands next to them.
constexpr Replacement wideSigns[] = {{"（", "("}, {"）", ")"}, {"，", ","}, {"：", ":"}};
// Longer operators come first, so that ">=" isn't read as ">".
constexpr std::pair<std::string_view, CompareOp> comparisons[] = {{">=", CompareOp::GreaterOrEqual}, {"<=", CompareOp::LessOrEqual},
                                                                  {"==", CompareOp::Equal},          {"!=", CompareOp::NotEqual},
                                                                  {">", CompareOp::GreaterThan},     {"<", CompareOp::LessThan}};

// Returns the character at `at`, and moves `at` behind it.
UChar32 NextCharacter(std::string_view text, std::size_t& at) {
    UChar32 character = 0;
    // Malformed bytes give a negative character, but the position still advances, so loops over a
    // text come to an end.
    U8_NEXT(text.data(), at, text.size(), character);
    return character;
}

// Letters, decimal digits, connectors such as '_' and nonspacing marks count as word characters,
// and Chinese characters are letters. `at` may point into the middle of a character, so the
// function goes back to its first byte.
bool IsWordCharacterAt(std::string_view text, std::size_t at) {
    if (at >= text.size()) return false;
    while (at > 0 && U8_IS_TRAIL(text[at])) --at;
    return U_GET_GC_MASK(NextCharacter(text, at)) & (U_GC_L_MASK | U_GC_ND_MASK | U_GC_PC_MASK | U_GC_MN_MASK);
}

// True if exactly one of the two neighbours is a word character. The start and the end of the text
// count as neighbours that aren't.
bool IsWordBoundary(std::string_view text, std::size_t at) {
    return (at > 0 && IsWordCharacterAt(text, at - 1)) != IsWordCharacterAt(text, at);
}

// The boundaries protect longer operators. In "a=1" the sign becomes "==", but in "a>=1" it
// follows another sign and stays. Likewise "等于" isn't replaced inside "不等于", because "不" is a word
// character too.
std::string ReplacedBetweenBoundaries(std::string_view text, std::string_view alias, std::string_view sign) {
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        if (text.substr(at).starts_with(alias) && IsWordBoundary(text, at) && IsWordBoundary(text, at + alias.size())) {
            result += sign;
            at += alias.size();
        } else {
            // Copying single bytes is enough, since in valid UTF-8 an alias can't match from the
            // middle of another character.
            result += text[at++];
        }
    }
    return result;
}

// Any Unicode white space counts, including tabs, line breaks and the wide Chinese space. A run of
// them becomes one space.
std::string WithSingleSpaces(std::string_view text) {
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t begin = at;
        if (!u_isUWhiteSpace(NextCharacter(text, at))) {
            result += text.substr(begin, at - begin);
        } else if (!result.ends_with(' ')) {
            result += ' ';
        }
    }
    return result;
}

std::string Normalised(std::string text) {
    for (const auto& [alias, sign] : operatorAliases) text = ReplacedBetweenBoundaries(text, alias, sign);
    for (const auto& [wide, plain] : wideSigns) ReplaceAll(text, wide, plain);
    return WithSingleSpaces(text);
}

// Returns the length of the longest of these words at the start of the text, or 0.
std::size_t LeadingWord(std::string_view text, Words words) {
    std::size_t longest = 0;
    for (const std::string_view word : words) {
        // The longest match wins, so that "或者" isn't read as "或" with "者" left over. What follows
        // the word isn't checked here.
        if (EqualsIgnoringCase(text.substr(0, word.size()), word)) longest = std::max(longest, word.size());
    }
    return longest;
}

// Separators need no spaces around them, so a keyword of an atom must not contain one. With "||",
// the text "a || (b || c)" gives "a" and "(b || c)". Empty pieces are dropped.
std::vector<std::string_view> SplitOutsideBrackets(std::string_view text, Words separators) {
    std::vector<std::string_view> pieces;
    std::size_t begin = 0;
    int depth = 0;
    for (std::size_t at = 0; at < text.size();) {
        if (text[at] == '(') ++depth;
        // A closing bracket without an opening one is ignored. Otherwise the depth would fall
        // below 0 and later separators wouldn't be found.
        if (text[at] == ')' && depth > 0) --depth;
        if (const std::size_t length = depth == 0 ? LeadingWord(text.substr(at), separators) : 0) {
            pieces.push_back(Trimmed(text.substr(begin, at - begin)));
            at += length;
            begin = at;
        } else {
            ++at;
        }
    }
    pieces.push_back(Trimmed(text.substr(begin)));
    std::erase(pieces, "");
    return pieces;
}

// Removes one pair of brackets, and only if the first bracket is closed by the last one: "(a(3))"
// becomes "a(3)".
std::string_view WithoutEnclosingBrackets(std::string_view text) {
    if (!text.starts_with('(') || !text.ends_with(')')) return text;
    int depth = 0;
    for (const char sign : text.substr(0, text.size() - 1)) {
        depth += (sign == '(') - (sign == ')');
        // The first bracket is closed before the end, as in "(a)(b)", so the outer two aren't a
        // pair.
        if (depth == 0) return text;
    }
    return depth == 1 ? Trimmed(text.substr(1, text.size() - 2)) : text;
}

// Tries to read a text as one form of atom. Each step also skips the spaces after it.
class AtomReader {
public:
    AtomReader(std::string_view text, const IUnlockNameResolver& resolver) : rest_(text), resolver_(resolver) {}

    // achievementcomplete(3)
    std::optional<UnlockAtom> Achieved(UnlockCondType type, Words names) && {
        if (!Take(names)) return std::nullopt;
        const std::optional<int> id = Id();
        // Text after the bracket rules this form out. The atom means "state == 1", as StateHolds
        // compares it.
        return id && rest_.empty() ? std::optional(UnlockAtom{type, CompareOp::Equal, *id, 1}) : std::nullopt;
    }

    // achievement(3) != false
    std::optional<UnlockAtom> State() && {
        if (!Take({"成就", "achievement"})) return std::nullopt;
        const std::optional<int> id = Id();
        const std::optional<CompareOp> op = Comparison();
        // A missing comparison is also rejected here, because an empty `op` differs from both.
        if (!id || (op != CompareOp::Equal && op != CompareOp::NotEqual)) return std::nullopt;
        if (RestIs({"已完成", "true", "1"})) return UnlockAtom{UnlockCondType::AchievementComplete, *op, *id, 1};
        // "achievement(3) != false" becomes a comparison of the completed state with 0 by
        // NotEqual, which holds once achievement 3 is completed.
        if (RestIs({"未完成", "false", "0"})) return UnlockAtom{UnlockCondType::AchievementComplete, *op, *id, 0};
        if (RestIs({"已领取", "已领奖"})) return UnlockAtom{UnlockCondType::AchievementClaimed, *op, *id, 1};
        if (RestIs({"未领取", "未领奖"})) return UnlockAtom{UnlockCondType::AchievementClaimed, *op, *id, 0};
        return std::nullopt;
    }

    // achievementcompletecount >= 5
    std::optional<UnlockAtom> Count(UnlockCondType type, Words names) && {
        const std::optional<CompareOp> op = Take(names) ? Comparison() : std::nullopt;
        if (!op || !RestIsDigits()) return std::nullopt;
        const std::optional<int> count = TryToInt32(rest_);
        // The text has only digits but isn't readable as an int, for instance because it is too
        // large. This is thrown through Parse and not reported as an unknown atom.
        if (!count) throw std::invalid_argument(std::string(rest_) + " is no count");
        // The count goes into the field that otherwise holds the id, which is where CountHolds
        // expects it.
        return UnlockAtom{type, *op, *count};
    }

private:
    // If no word matches, the length is 0 and nothing but surrounding spaces is removed.
    bool Take(Words words) {
        const std::size_t length = LeadingWord(rest_, words);
        rest_ = Trimmed(rest_.substr(length));
        return length > 0;
    }

    std::optional<int> Id() {
        // The first ')' ends the id, so an id can't contain brackets. "()" is no id, and the
        // resolver isn't asked.
        const std::size_t close = rest_.find(')');
        if (!rest_.starts_with('(') || close == std::string_view::npos || close == 1) return std::nullopt;
        const int id = resolver_.ResolveAchievement(Trimmed(rest_.substr(1, close - 1)));
        rest_ = Trimmed(rest_.substr(close + 1));
        return id;
    }

    std::optional<CompareOp> Comparison() {
        for (const auto& [sign, op] : comparisons) {
            if (Take({sign})) return op;
        }
        return std::nullopt;
    }

    // The whole rest must be one of the words. The check for an empty rest is needed because
    // LeadingWord returns 0 for no match, which would equal its length.
    bool RestIs(Words words) const { return !rest_.empty() && LeadingWord(rest_, words) == rest_.size(); }

    bool RestIsDigits() const {
        for (std::size_t at = 0; at < rest_.size();) {
            if (!u_isdigit(NextCharacter(rest_, at))) return false;
        }
        return !rest_.empty();
    }

    std::string_view rest_;
    const IUnlockNameResolver& resolver_;
};

std::optional<UnlockAtom> ParseAtom(std::string_view text, const IUnlockNameResolver& resolver) {
    using enum UnlockCondType;
    // Each attempt needs a new reader, because a failed one may already have consumed part of its
    // text.
    const auto read = [&] { return AtomReader(text, resolver); };
    const Words completed = {"完成成就", "成就完成", "achievementcomplete", "achievementcompleted"};
    const Words claimed = {"领取成就", "已领取成就", "成就已领取", "achievementclaimed", "claimachievement"};
    // A keyword may begin like a longer one: "achievementcompletecount >= 5" passes the first word
    // here, but then fails because no '(' follows, and is left for Count.
    std::optional<UnlockAtom> atom = read().Achieved(AchievementComplete, completed);
    if (!atom) atom = read().Achieved(AchievementClaimed, claimed);
    if (!atom) atom = read().State();
    if (!atom) atom = read().Count(AchievementCompleteCount, {"完成成就数量", "achievementcompletecount"});
    if (!atom) atom = read().Count(AchievementClaimedCount, {"领取成就数量", "已领取成就数量", "achievementclaimedcount"});
    return atom;
}

}  // namespace

int DefaultUnlockNameResolver::ResolveAchievement(std::string_view text) const { return ToInt32(text); }

UnlockFormula UnlockDslParser::Parse(std::string_view text, const IUnlockNameResolver* resolver, std::vector<std::string>* unknownAtoms) {
    const DefaultUnlockNameResolver numbers;
    const std::string normalised = Normalised(std::string(text));

    UnlockFormula formula;
    formula.groups.clear();
    // Splitting at "or" first makes "and" bind more strongly: "a || b && c" gives the groups a and
    // b, c.
    for (const std::string_view alternative : SplitOutsideBrackets(normalised, {"||", "OR", "或", "或者"})) {
        List<UnlockAtom>& atoms = formula.groups.emplace_back().atoms;
        // Clearing a List makes it empty but not nil, which matters for an alternative such as
        // "&&" that has no pieces.
        atoms.clear();
        for (const std::string_view piece : SplitOutsideBrackets(alternative, {"&&", "AND", "且", "并且"})) {
            // Brackets come off after both splits, so what they enclose is read as a single atom.
            const std::string_view atomText = WithoutEnclosingBrackets(piece);
            const std::optional<UnlockAtom> atom = ParseAtom(atomText, resolver ? *resolver : numbers);
            // An unknown condition keeps its place in the group as a default atom. If it were left
            // out, the group would ask for less than the text says.
            atoms.push_back(atom.value_or(UnlockAtom{}));
            if (atom) continue;
            Log::Error("[UnlockDSL] 无法识别的原子条件：{0}", atomText);  // the condition is unknown
            if (unknownAtoms) unknownAtoms->emplace_back(atomText);
        }
    }
    return formula;
}

// Searches the table that is also used for parsing, so the signs it returns can be read again. An
// operator that isn't in the table gives "?".
std::string_view UnlockDslParser::SignOf(CompareOp op) {
    for (const auto& [sign, meant] : comparisons) {
        if (meant == op) return sign;
    }
    return "?";
}

}  // namespace tallivar
