#pragma once

#include <limits>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/text/TextBlock.h"
#include "engine/ui/drawing/Graphic.h"

namespace tallivar {

template <>
inline constexpr EnumName EnumNames<TextOverflow>[] = {
    {TextOverflow::Show, "show"}, {TextOverflow::Cut, "cut"}, {TextOverflow::Dots, "dots"}};

// Shows a text, with the markup of engine/text/Markup.h. It never changes its own size, and ignores the pointer by default. All
// measurements are in canvas units, the same on every screen, and available at once without drawing.
class Label final : public Graphic, public SizeSource {
public:
    static constexpr int allLetters = std::numeric_limits<int>::max();

    Label() { hits = false; }

    // The text with its markup. Setting the same text again does nothing.
    const std::string& Text() const { return text_; }
    void SetText(std::string_view text);
    // Raised for every label whose display has changed, inside the call that changed it. So a background that follows the label's size is
    // right in the same frame.
    static Event<Label&>& Changed();

    // The name of a text style in the skin. It determines font, size, colour, bold and outline. A template can override these, in any
    // order.
    const std::string& Style() const { return style_; }
    void SetStyle(std::string_view style);
    float Size() const { return size_.value_or(styled_.size); }
    void SetSize(float size) { Reshape(size_, std::optional(size)); }
    bool Bold() const { return bold_.value_or(styled_.bold); }
    void SetBold(bool bold) { Reshape(bold_, std::optional(bold)); }
    // The width in canvas units of a dark line around the letters. An Outline on the same object replaces it.
    float OutlineWidth() const { return outline_.value_or(styledOutline_); }
    void SetOutlineWidth(float width) { outline_ = width; }

    // How the text is placed within the rectangle.
    Alignment Align() const { return align_; }
    void SetAlign(Alignment align) { align_ = align; }
    bool Wrap() const { return wrap_; }
    void SetWrap(bool wrap) { Reshape(wrap_, wrap); }
    TextOverflow Overflow() const { return overflow_; }
    void SetOverflow(TextOverflow overflow) { Reshape(overflow_, overflow); }
    bool Markup() const { return markup_; }
    void SetMarkup(bool markup) { Reshape(markup_, markup); }

    // How many letters are visible; hiding some doesn't move the others. A letter is a code point or a sprite, and markup doesn't count.
    int visibleLetters = allLetters;
    int LetterCount() const { return Shaped().LetterCount(); }

    // The size that the label's text, or another text, needs if it is wrapped at this width. The width is ignored if the label doesn't
    // wrap.
    Vec2 PreferredSize(float width = anyWidth) const;
    Vec2 PreferredSize(std::string_view text, float width = anyWidth) const;

    // The size and the lines of the text as it is shown now.
    Vec2 RenderedSize() const { return Arranged().RenderedSize(); }
    int LineCount() const { return static_cast<int>(Arranged().Lines().size()); }
    int FirstLetterOfLine(int line) const { return Arranged().Lines()[line].first; }
    const TextBlock& Arranged() const;
    // The text without markup.
    std::string PlainText() const;

    void Paint(Painter& painter) override;
    LayoutSizes WantedSizes(Axis axis) const override;
    static void Describe(Fields<Label>& f);

private:
    TextFormat Format() const { return {styled_.face, Size(), Bold(), markup_}; }
    const TextBlock& Shaped() const;
    void TakeStyle(std::string_view style);
    float LetterScale(const Painter& painter);

    void Reshape();
    template <class T>
    void Reshape(T& field, const T& value) {
        if (std::exchange(field, value) != value) Reshape();
    }

    std::string text_, style_;
    TextFormat styled_;
    float styledOutline_ = 0;
    std::optional<float> size_, outline_;
    std::optional<bool> bold_;
    Alignment align_ = Alignment::TopLeft;
    TextOverflow overflow_ = TextOverflow::Show;
    bool wrap_ = true, markup_ = true;

    // The arranged text, computed when it is first needed.
    mutable TextBlock block_;
    mutable bool shaped_ = false;
    mutable std::optional<TextBox> arrangedIn_;

    // The pixels for each canvas unit: in the last frame, and in the last one in which they didn't change.
    float lastScale_ = 0, restingScale_ = 0;
};

}  // namespace tallivar
