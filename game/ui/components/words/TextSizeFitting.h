#pragma once

#include <limits>
#include <string_view>

#include "engine/ui/drawing/Label.h"

namespace tallivar {

// Resizes its rectangle to fit a text. Its functions do this before they return, because cards, tips and dialogue boxes are arranged by the
// result.
class TextSizeFitting final : public RectComponent {
public:
    enum class HorizontalMode { Wrap, Overflow };
    enum class VerticalMode { Truncate, Overflow };
    // What the label shows after `FitText`: the new text, nothing, or its previous text.
    enum class TextDealingMethod { Current, Clear, Previous };

    Ref<Label> text;  // by default the label on the same object

    // The size limits. Lines break at maxWidth, and the padding is added to the result
    float MinWidth = 0, maxWidth = std::numeric_limits<float>::infinity();
    float PaddingWidth = 0, PaddingHeight = 0;
    // If the last line has fewer letters than this, the box is made narrower, so that the line gets more.
    int notPrettyCharCount = 0;

    // Settings for the label, applied before measuring
    bool AutoNewLine = true;
    HorizontalMode HorizontalWrapMode = HorizontalMode::Wrap;
    VerticalMode VerticalWrapMode = VerticalMode::Overflow;
    bool UseEllipsisWhenTruncate = false;

    // Resize the rectangle to fit the text, and return its new size. If the object is inactive, they return the old size, and the fitting
    // is done when the object is activated
    Vec2 SetText(std::string_view content);
    Vec2 FitSize();
    Vec2 FitText(std::string_view newText, TextDealingMethod method);
    bool WaitForFitting() const { return waitForFitting_; }

    // Measure without resizing: the current text at the current width, or another text at the maximum width
    Vec2 PreferedSize();
    Vec2 Populate(std::string_view content);

    void OnEnabled() override;
    static void Describe(Fields<TextSizeFitting>& f);

private:
    Label* FindText();
    bool Wraps() const { return AutoNewLine && HorizontalWrapMode == HorizontalMode::Wrap; }
    float GreatestWidth() const;
    void ApplyWrapOverflow(Label& label) const;
    Vec2 WithFullLastLine(const Label& label, Vec2 size) const;

    bool waitForFitting_ = false;
};
ENUM_NAMES(TextSizeFitting::HorizontalMode, Wrap, Overflow);
ENUM_NAMES(TextSizeFitting::VerticalMode, Truncate, Overflow);

}  // namespace tallivar
