/*
 * Keeps a text in two lazily computed stages: shaping, which depends on the text and its format,
 * and arranging, which also depends on the rectangle. Setters only mark the shaping as outdated,
 * and whoever measures or paints next repeats what is needed. Changes are also announced through
 * an event shared by all labels.
 */
#include "engine/ui/drawing/Label.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Skin.h"
#include "engine/ui/drawing/LetterPainter.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/drawing/TextSprites.h"
#include "engine/ui/places/Canvas.h"

namespace tallivar {
namespace {

constexpr Colour ink = Colour::Hex(0x0b0f1e);

// Data shared by all labels.
struct Labels {
    Event<Label&> changed;
    TextBlock trial;  // for measuring texts that aren't shown
};

}  // namespace

// ---- Text and style

Event<Label&>& Label::Changed() { return The<Labels>().changed; }

void Label::SetText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    Reshape();
}

// Unlike TakeStyle, this drops all overrides first. White has full opacity, so the alpha of the
// old colour isn't carried over either.
void Label::SetStyle(std::string_view style) {
    size_.reset();
    bold_.reset();
    outline_.reset();
    colour_.reset();
    defaultColour_ = Colour::white;
    TakeStyle(style);
}

void Label::TakeStyle(std::string_view name) {
    const TextStyle style = name.empty() ? TextStyle() : Skin::Get().StyleNamed(name);
    style_ = name;
    styled_ = {style.face, style.size, style.bold};
    styledOutline_ = style.outline;
    // An alpha below 1 that was set earlier survives: 0.5 stays 0.5, whereas 1 gives way to the
    // alpha of the style.
    defaultColour_ = style.colour.value.WithAlpha(defaultColour_.a < 1 ? defaultColour_.a : style.colour.value.a);
    Reshape();
}

void Label::Reshape() {
    // Marked before the event is raised, so listeners that measure the label get the new text. A
    // label that isn't created yet announces nothing.
    shaped_ = false;
    if (!IsCreated()) return;
    AskForLayout();
    Changed().Raise(*this);
}

// ---- Measurements

const TextBlock& Label::Shaped() const {
    if (!std::exchange(shaped_, true)) {
        block_.Set(text_, Format(), &The<TextSprites>());
        // Newly shaped letters have to be arranged even if the box is still the same.
        arrangedIn_.reset();
    }
    return block_;
}

const TextBlock& Label::Arranged() const {
    Shaped();
    const TextBox box{GetRect().Size(), ShareOf(align_), wrap_, overflow_};
    // The comparison notices a new size or alignment by itself, which is why SetAlign doesn't have
    // to call Reshape.
    if (std::exchange(arrangedIn_, box) != box) block_.Arrange(box);
    return block_;
}

Vec2 Label::PreferredSize(float width) const { return Shaped().Measure(wrap_ ? width : anyWidth); }

Vec2 Label::PreferredSize(std::string_view text, float width) const {
    // Each call overwrites the shared block, so only the measured size may leave this method.
    TextBlock& trial = The<Labels>().trial;
    trial.Set(text, Format(), &The<TextSprites>());
    return trial.Measure(wrap_ ? width : anyWidth);
}

LayoutSizes Label::WantedSizes(Axis axis) const {
    // The preferred width is that of the unwrapped text. The height depends on the current width,
    // so the width has to be settled first.
    return {.preferred = PreferredSize(axis == Horizontal ? anyWidth : GetRect().Width())[axis]};
}

std::string Label::PlainText() const {
    const std::vector<char32_t>& letters = Shaped().Styled().letters;
    return ToUtf8({letters.data(), letters.size()});
}

// ---- Drawing

// While a tween changes the scale, the letters are stretched; once the scale rests, they are drawn anew at that size. A label that was
// waiting at a tiny scale and now pops up uses letters of its natural size instead.
float Label::LetterScale(const Painter& painter) {
    const float scale = std::max(painter.PixelsPerUnit().x, painter.PixelsPerUnit().y);
    // The tolerance is relative: at a scale of 2, changes below 0.00002 count as rest.
    const bool rests = std::abs(std::exchange(lastScale_, scale) - scale) < scale * 1e-5f;
    if (rests || !painter.FollowsLastFrame()) restingScale_ = scale;
    // Shrinking from 1 to 0.5 keeps the letters of scale 1. Growing from 0.01 on a screen with a
    // canvas scale of 2 uses letters of scale 2 at once.
    return scale > restingScale_ ? std::max(restingScale_, Canvas::ScaleFor(The<Screen>().Size())) : restingScale_;
}

void Label::Paint(Painter& painter) {
    if (text_.empty() || Alpha() <= 0) return;
    const float scale = LetterScale(painter);
    if (scale <= 0) return;
    const Rect& rect = GetRect();
    const LetterPainter letters(painter, Arranged(), {rect.Box().min.x, rect.Box().max.y}, scale, visibleLetters);

    if (const Outline* outline = rect.beside.outline) {
        const Vec2 distance = glm::abs(outline->distance);
        // The outline has one width all around, so a distance of (1, -2) gives 2.
        letters.PaintOutline(outline->colour.WithAlpha(outline->colour.a * Alpha()), std::max(distance.x, distance.y));
    } else {
        letters.PaintOutline(ink.WithAlpha(Alpha()), OutlineWidth());
    }
    letters.Paint(GetColour());
}

void Label::Describe(Fields<Label>& f) {
    f.Base<Graphic>();
    f("text", &Label::Text, &Label::SetText);
    // TakeStyle keeps overrides, so a template may list size or bold before the style.
    f("style", &Label::Style, &Label::TakeStyle);
    f("size", &Label::Size, &Label::SetSize);
    f("bold", &Label::Bold, &Label::SetBold);
    f("outline", &Label::OutlineWidth, &Label::SetOutlineWidth);
    f("align", &Label::Align, &Label::SetAlign);
    f("wrap", &Label::Wrap, &Label::SetWrap);
    f("overflow", &Label::Overflow, &Label::SetOverflow);
    f("markup", &Label::Markup, &Label::SetMarkup);
    f("visibleLetters", &Label::visibleLetters);
}
REGISTER(Label);

}  // namespace tallivar
