/*
 * Splits a text with tags into plain letters and a list of styles, in one pass. MarkupReader::Read
 * takes either a tag or a letter from the front; a tag that can't be obeyed is read letter by
 * letter and so stays visible. Opening tags change the current style, and closing ones rebuild it
 * from the tags still open. A style is added to the result when a letter first needs it, and
 * letters refer to it by index.
 */
#include "engine/text/Markup.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/text/Utf8.h"

namespace tallivar {
namespace {

// Folds only the letters A to Z, so the result doesn't depend on the locale.
bool SameWord(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

// ---- Values

// Removes a value from the front of the text: the part in quotes, or everything up to a space.
std::string_view TakeValue(std::string_view& text) {
    const bool quoted = text.starts_with('"') || text.starts_with('\'');
    const size_t start = quoted ? 1 : 0;
    // If the closing quote or the space is missing, the value extends to the end of the text.
    const size_t end = std::min(text.find(quoted ? text.front() : ' ', start), text.size());
    const std::string_view value = text.substr(start, end - start);
    // Also removes the closing quote, but leaves a space in place: `"big red" x=1` gives `big red`
    // and leaves ` x=1`.
    text.remove_prefix(std::min(end + start, text.size()));
    return value;
}

// "12" and "12px" are canvas units, "1.5em" is relative to `em`, "50%" to `whole`.
std::optional<float> ReadLength(std::string_view text, float em, float whole) {
    // from_chars accepts a minus sign but no plus sign.
    if (text.starts_with('+')) text.remove_prefix(1);
    float number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars also reads "inf" and "nan", which would spoil the layout.
    if (error != std::errc() || !std::isfinite(number)) return std::nullopt;

    // An exponent needs digits after its "e", so "1.5em" is read as 1.5 with the unit "em". With
    // an `em` of 30, that gives 45.
    const std::string_view unit(end, text.data() + text.size());
    if (unit.empty() || SameWord(unit, "px")) return number;
    if (SameWord(unit, "em")) return number * em;
    if (unit == "%") return number * whole / 100;
    return std::nullopt;
}

std::optional<uint32_t> ReadHex(std::string_view text, size_t digits) {
    // Checking the length first also keeps front() away from an empty text.
    if (text.size() != digits + 1 || text.front() != '#') return std::nullopt;
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), number, 16);
    // The number must reach the end, so "#8g" is refused although it starts with a digit.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<Colour> CommonColour(std::string_view name) {
    static constexpr std::pair<std::string_view, uint32_t> colours[] = {
        {"aqua", 0x00ffff},     {"black", 0x000000},   {"blue", 0x0000ff},   {"brown", 0xa52a2a},  {"cyan", 0x00ffff},
        {"darkblue", 0x0000a0}, {"fuchsia", 0xff00ff}, {"green", 0x008000},  {"grey", 0x808080},   {"lightblue", 0xadd8e6},
        {"lime", 0x00ff00},     {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},   {"olive", 0x808000},
        {"orange", 0xffa500},   {"purple", 0x800080},  {"red", 0xff0000},    {"silver", 0xc0c0c0}, {"teal", 0x008080},
        {"white", 0xffffff},    {"yellow", 0xffff00}};
    for (const auto& [known, rgb] : colours) {
        if (SameWord(name, known)) return Colour::Hex(rgb);
    }
    return std::nullopt;
}

std::optional<float> ReadAlignment(std::string_view word) {
    if (SameWord(word, "left")) return 0.f;
    if (SameWord(word, "center") || SameWord(word, "centre")) return 0.5f;
    if (SameWord(word, "right")) return 1.f;
    return std::nullopt;
}

// ---- Tags

// The content of a tag: <name=value rest> or </name>.
struct Tag {
    // "sprite=icons name=sword" gives the name "sprite", the value "icons" and the rest "
    // name=sword". Without "=" right after the name, the value is empty and all attributes are in
    // the rest. A slash at the end is dropped, so "br/" is the same as "br".
    explicit Tag(std::string_view text) : closing(text.starts_with('/')) {
        if (closing) text.remove_prefix(1);
        if (text.ends_with('/')) text.remove_suffix(1);
        name = text.substr(0, text.find_first_of("= "));
        rest = text.substr(name.size());
        if (rest.starts_with('=')) {
            rest.remove_prefix(1);
            value = TakeValue(rest);
        }
    }

    std::string_view Attribute(std::string_view wanted) const {
        // The loop needs a "=" ahead, so there is a key to find after the spaces. Each round
        // removes at least that "=", so the loop ends.
        for (std::string_view text = rest; text.find('=') != text.npos;) {
            text.remove_prefix(text.find_first_not_of(' '));
            const std::string_view key = text.substr(0, text.find('='));
            text.remove_prefix(key.size() + 1);
            const std::string_view found = TakeValue(text);
            if (SameWord(key, wanted)) return found;
        }
        // A missing attribute looks the same as an empty one.
        return {};
    }

    bool closing;
    std::string_view name;
    std::string_view value;
    std::string_view rest;
};

class MarkupReader {
public:
    MarkupReader(const TextFormat& format, MarkupNames* names, StyledText& result) : format_(format), names_(names), result_(result) {
        result_.letters.clear();
        result_.details.clear();
        result_.styles.clear();
        Restyle();
    }

    void Read(std::string_view text) {
        while (!text.empty()) {
            // TakeTag leaves the text untouched if it fails, so the "<" is then added as a letter.
            if (format_.markup && text.front() == '<' && TakeTag(text)) continue;
            const char32_t letter = TakeLetter(text);
            // Without carriage returns, a Windows line end becomes a single line feed.
            if (letter != '\r') Add(letter == '\t' ? U' ' : letter);
        }
    }

private:
    // These are views into the source text, which must therefore outlive the reader.
    struct OpenTag {
        std::string_view name;
        std::string_view value;
    };

    bool TakeTag(std::string_view& text) {
        const size_t end = text.find_first_of("<>", 1);
        // A second "<" before any ">" shows that the first was plain text: in "1 < 2 <b>", only
        // "<b>" is a tag.
        if (end == text.npos || text[end] == '<' || !Obey(Tag(text.substr(1, end - 1)))) return false;
        text.remove_prefix(end + 1);
        return true;
    }

    bool Obey(const Tag& tag) {
        // This comes before the check of verbatim_, or the closing tag could never end the
        // verbatim part. A second opening tag within it is shown as text.
        if (SameWord(tag.name, "noparse") && (tag.closing || !verbatim_)) {
            verbatim_ = !tag.closing;
            return true;
        }
        if (verbatim_) return false;
        if (tag.closing) return Close(tag.name);
        if (SameWord(tag.name, "br")) {
            Add('\n');
            return true;
        }
        if (SameWord(tag.name, "space")) return AddGap(tag.value);
        if (SameWord(tag.name, "sprite")) return AddSprite(tag);
        return Open({tag.name, tag.value});
    }

    // ---- Letters

    void Add(char32_t letter, InlineSprite sprite = {}) {
        // Tags without a letter between them add no style. The index has 16 bits, so after 65536
        // styles, further letters keep using the last one. styleIsNew_ starts as true, so the
        // first letter has a style to refer to.
        if (styleIsNew_ && result_.styles.size() <= std::numeric_limits<uint16_t>::max()) result_.styles.push_back(style_);
        styleIsNew_ = false;
        result_.letters.push_back(letter);
        // The gap belongs to this letter alone, so it is reset here.
        result_.details.push_back({static_cast<uint16_t>(result_.styles.size() - 1), std::exchange(gap_, 0.f), sprite});
    }

    bool AddGap(std::string_view value) {
        const std::optional<float> gap = ReadLength(value, style_.size, style_.size);
        // Gaps in a row add up until the next letter takes them. An unreadable value adds nothing
        // and leaves the tag visible.
        gap_ += gap.value_or(0);
        return gap.has_value();
    }

    // With a name, the tag's value is the set. Without one, it is the number of the picture.
    bool AddSprite(const Tag& tag) {
        if (!names_) return false;
        const std::string_view name = tag.Attribute("name");
        int number = -1;
        // The number stays -1 if the value isn't a number.
        if (name.empty()) std::from_chars(tag.value.data(), tag.value.data() + tag.value.size(), number);
        const std::optional<InlineSprite> sprite = names_->FindSprite(name.empty() ? "" : tag.value, name, number);
        if (sprite) Add(StyledText::spriteLetter, *sprite);
        return sprite.has_value();
    }

    // ---- Styles

    bool Open(OpenTag tag) {
        // Apply comes before the tag is stored, so a tag with an unreadable value changes neither
        // the style nor the list. With 32 tags open, a further one is refused and stays visible.
        if (openCount_ == open_.size() || !Apply(tag)) return false;
        open_[openCount_++] = tag;
        styleIsNew_ = true;
        return true;
    }

    // Tags may be closed in any order, so the style is recalculated from those that are still open.
    bool Close(std::string_view name) {
        // Searches from the newest tag, so the innermost one of that name is closed.
        for (size_t i = openCount_; i-- > 0;) {
            if (!SameWord(open_[i].name, name)) continue;
            std::shift_left(open_.begin() + i, open_.begin() + openCount_--, 1);
            Restyle();
            return true;
        }
        // A closing tag without an open partner is swallowed if its name is known. Otherwise it
        // stays visible.
        static constexpr std::string_view closable[] = {"b",       "i",           "u",           "s",      "size",   "color", "alpha",
                                                        "voffset", "line-height", "line-indent", "indent", "rotate", "align"};
        return std::ranges::any_of(closable, [&](std::string_view known) { return SameWord(name, known); });
    }

    void Restyle() {
        style_ = {};
        style_.size = format_.size;
        style_.bold = format_.bold;
        // The tags must be applied in their original order, because em lengths use the size set
        // before them. With a label size of 30, "<size=60><voffset=1em>" lifts by 60; once the
        // size is closed, the same tag lifts by 30.
        for (size_t i = 0; i < openCount_; ++i) Apply(open_[i]);
        styleIsNew_ = true;
    }

    bool Apply(OpenTag tag) {
        const auto is = [&](std::string_view name) { return SameWord(tag.name, name); };
        const auto length = [&](float whole) { return ReadLength(tag.value, style_.size, whole); };
        // Leaves the field unchanged if there is no value, and reports that, so that the tag is
        // refused.
        const auto set = [](auto& field, const auto& value) {
            if (value) field = *value;
            return value.has_value();
        };
        constexpr std::optional on = true;

        if (is("b")) return set(style_.bold, on);
        if (is("i")) return set(style_.italic, on);
        if (is("u")) return set(style_.underlined, on);
        if (is("s")) return set(style_.struck, on);
        if (is("size")) return set(style_.size, ReadSize(tag.value));
        if (is("color")) return set(style_.colour, ReadColour(tag.value));
        if (is("alpha")) return set(style_.alpha, ReadAlpha(tag.value));
        if (is("voffset")) return set(style_.lift, length(style_.size));
        if (is("rotate")) return set(style_.turn, length(360));
        // Here "%" refers to the normal line height: in the body typeface at size 30, 100% is
        // 38.4, while 1em is 30.
        if (is("line-height")) return set(style_.lineHeight, length(style_.size * Fonts::LineBox(format_.face)));
        if (is("line-indent")) return set(style_.firstIndent, length(style_.size));
        if (is("indent")) return set(style_.indent, length(style_.size));
        if (is("align")) return set(style_.alignment, ReadAlignment(tag.value));
        return false;
    }

    // Relative sizes, and sizes with a sign, are based on the label's own size.
    std::optional<float> ReadSize(std::string_view value) const {
        const std::optional<float> size = ReadLength(value, format_.size, format_.size);
        if (!size) return std::nullopt;
        const bool step = value.starts_with('+') || value.starts_with('-');
        // With a label size of 30, "+10" gives 40, "-10" gives 20, "50%" gives 15 and "+50%" gives
        // 45. A step below zero ends at 0.
        return std::max(0.f, step ? format_.size + *size : *size);
    }

    std::optional<Colour> ReadColour(std::string_view value) const {
        if (value.starts_with('#')) return Colour::Parse(value);
        // Names from the caller take precedence over the common ones.
        const std::optional<Colour> named = names_ ? names_->FindColour(value) : std::nullopt;
        return named ? named : CommonColour(value);
    }

    static std::optional<float> ReadAlpha(std::string_view value) {
        // "#80" is 128/255, about 0.5. Without "#", the value is a share, such as "0.5" or "50%",
        // and is clamped to 0 to 1.
        if (const std::optional<uint32_t> byte = ReadHex(value, 2)) return static_cast<float>(*byte) / 255;
        const std::optional<float> share = ReadLength(value, 1, 1);
        return share ? std::optional(std::clamp(*share, 0.f, 1.f)) : std::nullopt;
    }

    const TextFormat& format_;
    MarkupNames* names_;
    StyledText& result_;

    std::array<OpenTag, 32> open_;
    size_t openCount_ = 0;
    LetterStyle style_;
    bool styleIsNew_ = true;
    bool verbatim_ = false;
    float gap_ = 0;
};

}  // namespace

void ReadMarkup(std::string_view text, const TextFormat& format, MarkupNames* names, StyledText& result) {
    MarkupReader(format, names, result).Read(text);
}

}  // namespace tallivar
