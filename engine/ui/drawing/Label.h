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

// A text in a rectangle, with the markup of engine/text/Markup.h. It never resizes itself, and takes no pointers unless told so.
// All its measures are canvas units, the same on every screen, and are answered at once, without drawing.
class Label final : public Graphic, public SizeSource {
public:
    static constexpr int allLetters = std::numeric_limits<int>::max();

    Label() { hits = false; }

    // Setting the same text does nothing.
    const std::string& Text() const { return text_; }
    void SetText(std::string_view text);
    // Raised inside the call that changed what any label shows, so that a background that follows it is right in the same frame.
    static Event<Label&>& Changed();

    // A style of the skin gives face, size, colour, bold and outline. In a template these may be given beside it, in any order.
    const std::string& Style() const { return style_; }
    void SetStyle(std::string_view style);
    float Size() const { return size_.value_or(styled_.size); }
    void SetSize(float size) { Reshape(size_, std::optional(size)); }
    bool Bold() const { return bold_.value_or(styled_.bold); }
    void SetBold(bool bold) { Reshape(bold_, std::optional(bold)); }
    // The width of an ink line round the letters. An Outline beside the label takes its place.
    float OutlineWidth() const { return outline_.value_or(styledOutline_); }
    void SetOutlineWidth(float width) { outline_ = width; }

    // How it stands in its rectangle.
    Alignment Align() const { return align_; }
    void SetAlign(Alignment align) { align_ = align; }
    bool Wrap() const { return wrap_; }
    void SetWrap(bool wrap) { Reshape(wrap_, wrap); }
    TextOverflow Overflow() const { return overflow_; }
    void SetOverflow(TextOverflow overflow) { Reshape(overflow_, overflow); }
    bool Markup() const { return markup_; }
    void SetMarkup(bool markup) { Reshape(markup_, markup); }

    // A letter is a code point or a sprite; markup isn't counted. Hiding letters moves none of the others.
    int visibleLetters = allLetters;
    int LetterCount() const { return Shaped().LetterCount(); }

    // The size that its text, or another, needs if lines end at that width. A label that doesn't wrap ignores the width.
    Vec2 PreferredSize(float width = anyWidth) const;
    Vec2 PreferredSize(std::string_view text, float width = anyWidth) const;

    // The text as it stands in the rectangle now.
    Vec2 RenderedSize() const { return Arranged().RenderedSize(); }
    int LineCount() const { return static_cast<int>(Arranged().Lines().size()); }
    int FirstLetterOfLine(int line) const { return Arranged().Lines()[line].first; }
    const TextBlock& Arranged() const;
    // Without markup.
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

    // Computed at first need.
    mutable TextBlock block_;
    mutable bool shaped_ = false;
    mutable std::optional<TextBox> arrangedIn_;

    // Pixels a unit: in the last frame, and when it last stood still.
    float lastScale_ = 0, restingScale_ = 0;
};

}  // namespace tallivar
