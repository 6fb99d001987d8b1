/*
 * Builds one markup string from a list of formatted letters and shows it in the label on the same
 * object. `SetText` replaces just the characters of the entries, then `SetRich` turns the entries
 * with their formatting into markup. Code that changes the entries directly must call `SetRich`
 * itself, because nothing here watches them.
 */
#include "game/spare/ui/components/words/RichText.h"

#include "engine/core/fields/Fields.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

std::string Opening(std::string_view tag, float value) { return value != 0 ? Format("<{0}={1}>", tag, value) : ""; }
std::string Closing(std::string_view tag, float value) { return value != 0 ? Format("</{0}>", tag) : ""; }

std::string MarkupOf(const RichTextInfo& letter, bool startsLine) {
    std::string markup;
    if (startsLine) markup += Opening("line-height", letter.lineHeight) + Opening("line-indent", letter.lineIndent);
    markup += Opening("size", letter.size) + Opening("rotate", letter.rotate) + Opening("space", letter.space);
    markup += Opening("voffset", letter.vOffset) + letter.character + Closing("voffset", letter.vOffset);
    markup += Closing("rotate", letter.rotate) + Closing("size", letter.size);
    if (letter.isWrap) markup += Closing("line-indent", letter.lineIndent) + Closing("line-height", letter.lineHeight) + "<br>";
    return markup;
}

// Cuts the first UTF-8 letter off `text` and returns it. Continuation bytes have the top bits 10,
// so the two bytes C3 A9 of "é" stay together. Empty text gives an empty letter, which clears the
// remaining entries.
std::string_view TakeLetter(std::string_view& text) {
    const auto continuesLetter = [](char byte) { return (byte & 0xC0) == 0x80; };
    size_t length = text.empty() ? 0 : 1;
    while (length < text.size() && continuesLetter(text[length])) ++length;
    return std::exchange(text, text.substr(length)).substr(0, length);
}

}  // namespace

void RichTextInfo::Describe(Fields<RichTextInfo>& f) {
    f("character", &RichTextInfo::character);
    f("size", &RichTextInfo::size);
    f("rotate", &RichTextInfo::rotate);
    f("space", &RichTextInfo::space);
    f("vOffset", &RichTextInfo::vOffset);
    f("isWrap", &RichTextInfo::isWrap);
    f("lineHeight", &RichTextInfo::lineHeight);
    f("lineIndent", &RichTextInfo::lineIndent);
}

void RichText::Describe(Fields<RichText>& f) { f("richTextInfos", &RichText::richTextInfos); }
REGISTER(RichText);

void RichText::SetText(std::string_view text) {
    for (RichTextInfo& letter : richTextInfos) letter.character = TakeLetter(text);
    SetRich();
}

void RichText::SetRich() {
    std::string markup;
    bool startsLine = true;
    // Passes on whether the previous letter ended its line, and keeps this letter's answer for the
    // next.
    for (const RichTextInfo& letter : richTextInfos) markup += MarkupOf(letter, std::exchange(startsLine, letter.isWrap));
    // Qualified, because the member `SetText` hides the free function.
    tallivar::SetText(Get<Label>(), markup);
}

}  // namespace tallivar
