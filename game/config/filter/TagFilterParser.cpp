/*
 * Turns the text of a filter into a tree by recursive descent. Expression joins operands, Operand
 * handles "!" and brackets, and RestOfBracket calls Expression again for what is inside. They all
 * consume the same remaining text from its front, so each has to stop exactly where the next one
 * starts. Parse removes spaces first and keeps finished trees, so equal texts share their nodes.
 */
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <optional>
#include <stdexcept>
#include <unordered_map>

#include "game/config/filter/TagFilter.h"

namespace tallivar {
namespace {

using LogicType = TagFilterGroup::LogicType;

// Reads an expression without spaces, from left to right.
class TagFilterParser {
public:
    // The text must outlive the parser, which only views it. Tags are copied into their literals.
    explicit TagFilterParser(std::string_view text) : rest_(text) {}

    TagFilter Whole() {
        TagFilter filter = Expression();
        // Expression also stops at ")", so a bracket that was never opened, as in "a)", is found
        // here.
        if (!rest_.empty()) Unexpected();
        return filter;
    }

private:
    bool Take(std::string_view token) {
        if (!rest_.starts_with(token)) return false;
        rest_.remove_prefix(token.size());
        return true;
    }

    [[noreturn]] void Unexpected() const {
        throw std::invalid_argument(rest_.empty() ? "a tag is missing at the end" : "unexpected \"" + std::string(rest_) + "\"");
    }

    TagFilter Expression() {
        TagFilter left = Operand();
        // The ")" is left for RestOfBracket. Each turn wraps everything read so far, so "a||b&&c"
        // means (a||b)&&c.
        while (!rest_.empty() && !rest_.starts_with(')')) {
            const std::optional<LogicType> logic = Operator();
            const TagFilter right = Operand();
            // If there is no operator between two operands, the second one is used.
            left = logic ? MakeTagFilter<TagFilterGroup>(*logic, std::vector{left, right}) : right;
        }
        return left;
    }

    std::optional<LogicType> Operator() {
        if (Take("&&")) return LogicType::And;
        if (Take("||")) return LogicType::Or;
        return std::nullopt;
    }

    TagFilter Operand() {
        // Only one "!" is taken, so "!a&&b" negates just a, and "!!a" throws in Tag.
        const bool negated = Take("!");
        TagFilter operand = Take("(") ? RestOfBracket() : Tag();
        return negated ? MakeTagFilter<TagNegation>(operand) : operand;
    }

    TagFilter RestOfBracket() {
        // If the text ends after "(", Expression is skipped so that the error is about the bracket
        // and not about a missing tag.
        TagFilter inner = rest_.empty() ? TagFilter() : Expression();
        if (!Take(")")) throw std::invalid_argument("Unmatched parentheses");
        return inner;
    }

    TagFilter Tag() {
        const int size = static_cast<int>(rest_.size());
        int length = 0;
        while (length < size) {
            int next = length;
            UChar32 letter = 0;
            // Moves `next` past a whole code point, so a tag is never cut inside a character.
            // Ill-formed UTF-8 gives a negative letter, which ends the tag.
            U8_NEXT(rest_.data(), next, size, letter);
            if (!u_isalnum(letter)) break;
            length = next;
        }
        if (length == 0) Unexpected();
        const std::string_view tag = rest_.substr(0, length);
        rest_.remove_prefix(length);
        return MakeTagFilter<TagLiteral>(std::string(tag));
    }

    std::string_view rest_;
};

}  // namespace

TagFilter TagFilter::Parse(std::string_view input) {
    static std::unordered_map<std::string, TagFilter> parsed;

    std::string text(input);
    std::erase(text, ' ');
    if (text.empty()) return {};
    if (const auto known = parsed.find(text); known != parsed.end()) return known->second;
    // Whole throws before anything is inserted, so a text with an error isn't kept and throws
    // again on the next call.
    return parsed.emplace(text, TagFilterParser(text).Whole()).first->second;
}

}  // namespace tallivar
