/*
 * Writes a Json value as text, either compact or indented. Dumper walks the value recursively,
 * appends to one string and passes the nesting level down for the indentation. Both forms take the
 * same path, and BreakLine does nothing in the compact one. Texts and keys go through
 * AppendJsonText, which copies valid UTF-8 unchanged and escapes what JSON requires.
 */
#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/core/fields/Json.h"
#include "engine/core/text/MendUtf8.h"

namespace tallivar {
namespace {

void AppendEscaped(std::string& out, unsigned char byte) {
    constexpr std::string_view special = "\"\\\b\f\n\r\t", written = "\"\\bfnrt", hex = "0123456789abcdef";
    out += '\\';
    if (const std::size_t index = special.find(static_cast<char>(byte)); index != special.npos) {
        out += written[index];
    } else {
        out += {'u', '0', '0', hex[byte >> 4], hex[byte & 15]};
    }
}

// Always writes a point or an exponent, so that the number is read back as a real one. JSON has no infinities or NaN, so these are written
// as texts.
void AppendReal(std::string& out, double real) {
    if (!std::isfinite(real)) return AppendJsonText(out, std::isnan(real) ? "NaN" : real > 0 ? "Infinity" : "-Infinity");
    // Within this range numbers are written without an exponent, which keeps them short enough for
    // the buffer. Zero falls outside it, but is still written as "0" and then gets its ".0".
    const bool plain = std::abs(real) >= 1e-5 && std::abs(real) < 1e15;
    char digits[40];
    const auto end = std::to_chars(digits, std::end(digits), real, plain ? std::chars_format::fixed : std::chars_format::general).ptr;
    const std::string_view written(digits, end);
    out += written;
    if (written.find_first_of(".e") == written.npos) out += ".0";
}

class Dumper {
public:
    explicit Dumper(bool indented) : indented_(indented) {}

    std::string Dump(const Json& json) {
        Append(json, 0);
        // Moves the text out, so a Dumper serves for one value.
        return std::move(out_);
    }

private:
    void Append(const Json& json, int level) {
        switch (json.GetKind()) {
            case Json::Kind::Null: out_ += "null"; break;
            case Json::Kind::Flag: out_ += json.Flag() ? "true" : "false"; break;
            case Json::Kind::Whole: out_ += std::to_string(json.Whole()); break;
            case Json::Kind::Real: AppendReal(out_, json.Real()); break;
            case Json::Kind::Text: AppendJsonText(out_, json.Text()); break;
            case Json::Kind::List: AppendList(json.Items(), level); break;
            case Json::Kind::Record: AppendRecord(json.Members(), level); break;
        }
    }

    void AppendList(const std::vector<Json>& items, int level) {
        // Size() is 0 for plain values and for empty lists and records, so [1, [], {}] stays on
        // one line, while [[1]] is broken up. An empty list counts as one line and gives "[]".
        const bool oneLine = std::ranges::none_of(items, [](const Json& item) { return item.Size() > 0; });
        out_ += '[';
        for (const Json& item : items) {
            // Comparing addresses recognises the first item, which gets no comma before it.
            if (&item != items.data()) out_ += indented_ && oneLine ? ", " : ",";
            if (!oneLine) BreakLine(level + 1);
            Append(item, level + 1);
        }
        if (!oneLine) BreakLine(level);
        out_ += ']';
    }

    void AppendRecord(const std::vector<JsonMember>& members, int level) {
        out_ += '{';
        for (const JsonMember& member : members) {
            if (&member != members.data()) out_ += ',';
            BreakLine(level + 1);
            AppendJsonText(out_, member.key);
            out_ += indented_ ? ": " : ":";
            Append(member.value, level + 1);
        }
        if (!members.empty()) BreakLine(level);
        out_ += '}';
    }

    void BreakLine(int level) {
        if (indented_) out_.append("\n").append(2 * level, ' ');
    }

    bool indented_;
    std::string out_;
};

}  // namespace

void AppendJsonText(std::string& out, std::string_view text) {
    out += '"';
    while (!text.empty()) {
        const auto byte = static_cast<unsigned char>(text[0]);
        // Utf8Length gives 0 here for bytes that don't form a character. Such a byte is replaced
        // by U+FFFD.
        const std::size_t length = byte < 0x80 ? 1 : Utf8Length(text);
        if (byte < 0x20 || byte == '"' || byte == '\\') {
            AppendEscaped(out, byte);
        } else if (length == 1) {
            out += text[0];
        } else {
            out += length > 0 ? text.substr(0, length) : "\uFFFD";
        }
        // Skips at least one byte, because a length of 0 would otherwise keep the loop from
        // ending.
        text.remove_prefix(std::max<std::size_t>(length, 1));
    }
    out += '"';
}

std::string Json::Dump() const { return Dumper(false).Dump(*this); }
std::string Json::DumpIndented() const { return Dumper(true).Dump(*this); }

}  // namespace tallivar
