/*
 * Turns a line of rule text into a Syntax tree in a single pass, with one token of lookahead. Each
 * level of precedence reads its operands through the next tighter level, down to Operand, which
 * returns to the lowest level for brackets and arguments. Advance and Take are the only ways
 * forward, and both leave the next unread token in token_. Tokens are views into the line, but the
 * nodes copy their spelling, so the tree can outlive the text.
 */
#include "game/battle/rules/language/Syntax.h"

#include <algorithm>
#include <cctype>
#include <initializer_list>
#include <optional>
#include <utility>

#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar::rules {
namespace {

// A recursive descent parser with one function for each level of precedence, beginning with the lowest.
class LineParser {
public:
    // Reads the first token, since the parse functions expect token_ to hold the start of what
    // they parse.
    explicit LineParser(std::string_view line) : line_(line) { Advance(); }

    Syntax Whole() {
        // Checked before Either, because nested brackets and repeated "not" or "-" each add a
        // level of recursion.
        if (line_.size() > longestLine) throw JsonError(Format("a line may have {0} letters at most", longestLine));
        Syntax whole = Either();
        // In "a b" the parser stops after a. Without this check the rest of the line would be
        // dropped silently.
        if (!token_.empty()) Unexpected("an operator");
        return whole;
    }

private:
    static constexpr std::size_t longestLine = 1000;  // this also limits the recursion

    Syntax Either() { return Chain({"or"}, &LineParser::Both); }
    Syntax Both() { return Chain({"and"}, &LineParser::Negation); }
    // Binds looser than a comparison: "not a == b" is not (a == b). The recursion also allows "not
    // not a".
    Syntax Negation() { return Take("not") ? Syntax{Syntax::Kind::Operator, "not", {Negation()}} : Comparison(); }
    Syntax Comparison() { return Chain({"==", "!=", "<", "<=", ">", ">="}, &LineParser::Sum); }
    Syntax Sum() { return Chain({"+", "-"}, &LineParser::Product); }
    Syntax Product() { return Chain({"*", "/", "%"}, &LineParser::Signed); }

    // A minus directly before a number becomes part of it, so "-5" is one Number. Before anything
    // else it is a subtraction from zero: "-x" becomes 0 - x. In "a -5" Chain has already taken
    // the minus as an operator between two operands.
    Syntax Signed() {
        if (!Take("-")) return Operand();
        if (IsNumber(token_)) return {Syntax::Kind::Number, "-" + std::string(Advance())};
        return {Syntax::Kind::Operator, "-", {{Syntax::Kind::Number, "0"}, Signed()}};
    }

    Syntax Operand() {
        if (Take("(")) {
            Syntax inner = Either();
            CloseBracket();
            return inner;
        }
        if (token_.starts_with('\'')) {
            const std::string_view quoted = Advance();
            // The token still has both quotes, as TokenLength refuses an open one. Its size is
            // thus at least 2 and the subtraction can't wrap around.
            return {Syntax::Kind::Text, std::string(quoted.substr(1, quoted.size() - 2))};
        }
        // Has to be tested before words, because digits are word letters too.
        if (IsNumber(token_)) return {Syntax::Kind::Number, std::string(Advance())};
        if (token_.empty() || !IsWordLetter(token_[0])) Unexpected("a value");

        Syntax word{Syntax::Kind::Word, std::string(Advance())};
        if (!Take("(")) return word;
        word.kind = Syntax::Kind::Call;
        // Handles a call without arguments, as the loop below wants a value first. For the same
        // reason "f(a,)" is an error.
        if (Take(")")) return word;
        do word.parts.push_back(Either());
        while (Take(","));
        CloseBracket();
        return word;
    }

    // Parses operands that are joined by these operators, from left to right.
    Syntax Chain(std::initializer_list<std::string_view> operators, Syntax (LineParser::*operand)()) {
        // The chain so far becomes the left operand of the next operator, so "8 - 3 - 2" is (8 -
        // 3) - 2.
        Syntax chain = (this->*operand)();
        while (std::ranges::count(operators, token_)) {
            Syntax joined{Syntax::Kind::Operator, std::string(Advance())};
            joined.parts.push_back(std::move(chain));
            joined.parts.push_back((this->*operand)());
            chain = std::move(joined);
        }
        return chain;
    }

    void CloseBracket() {
        if (token_.empty()) throw JsonError(Format("a bracket stays open in \"{0}\"", line_));
        if (!Take(")")) Unexpected("\")\"");
    }

    [[noreturn]] void Unexpected(std::string_view expected) const {
        throw JsonError(
            Format("expected {0}, found {1} in \"{2}\"", expected, token_.empty() ? "the end" : Format("\"{0}\"", token_), line_));
    }

    // Bytes from 0x80 up belong to words, which lets UTF-8 names through whole. The parameter is
    // unsigned because std::isalnum is undefined for negative values.
    static bool IsWordLetter(unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '.' || letter >= 0x80; }
    static bool IsNumber(std::string_view token) {
        // The check of the letters keeps out exponents, so "1e5" is a word and not a number.
        return token.find_first_not_of("0123456789.") == token.npos && ParseNumber<double>(token);
    }

    bool Take(std::string_view token) {
        if (token_ != token) return false;
        Advance();
        return true;
    }

    // Moves on to the next token and returns the previous one. At the end of the line the token is empty.
    std::string_view Advance() {
        // If only blanks are left, the search gives npos. The minimum turns that into the line's
        // size, for which substr returns an empty rest instead of throwing.
        const std::string_view rest = line_.substr(std::min(line_.find_first_not_of(" \t\n", end_), line_.size()));
        const std::string_view next = rest.substr(0, TokenLength(rest));
        // The rest reaches to the end of the line, so its size gives the token's start. For the
        // "+" in "a + b" that is 5 - 3 + 1 = 3.
        end_ = line_.size() - rest.size() + next.size();
        return std::exchange(token_, next);
    }

    std::size_t TokenLength(std::string_view rest) const {
        if (rest.empty()) return 0;
        if (IsWordLetter(rest[0])) return std::ranges::find_if_not(rest, IsWordLetter) - rest.begin();
        // A following "=" joins any such sign, which makes "<=" and "==" one token.
        if (rest[0] != '\'') return rest.substr(1).starts_with('=') ? 2 : 1;
        const std::size_t closing = rest.find('\'', 1);
        if (closing == rest.npos) throw JsonError(Format("a quote stays open in \"{0}\"", line_));
        return closing + 1;
    }

    std::string_view line_, token_;
    std::size_t end_ = 0;  // end of the token
};

}  // namespace

Syntax Syntax::Parse(std::string_view line) { return LineParser(line).Whole(); }

}  // namespace tallivar::rules
