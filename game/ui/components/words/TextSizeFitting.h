#pragma once

#include <limits>
#include <string_view>

#include "engine/ui/drawing/Label.h"

namespace tallivar {

// Gives its rectangle the size of a text, inside the call: cards, tips and talk boxes are laid out by the answer.
class TextSizeFitting final : public RectComponent {
public:
    enum class HorizontalMode { Wrap, Overflow };
    enum class VerticalMode { Truncate, Overflow };
    // Which text the label has after FitText.
    enum class TextDealingMethod { Current, Clear, Previous };

    Ref<Label> text;  // the one beside it, if none is named

    // The box. Lines end at maxWidth; the padding comes on top
    float MinWidth = 0, maxWidth = std::numeric_limits<float>::infinity();
    float PaddingWidth = 0, PaddingHeight = 0;
    // A last line with fewer letters than this narrows the box, so that it gets company.
    int notPrettyCharCount = 0;

    // What the label is told before it is measured
    bool AutoNewLine = true;
    HorizontalMode HorizontalWrapMode = HorizontalMode::Wrap;
    VerticalMode VerticalWrapMode = VerticalMode::Overflow;
    bool UseEllipsisWhenTruncate = false;

    // Each answers the new size. On an inactive object that is the old one, and the fit is made up for when it is shown
    Vec2 SetText(std::string_view content);
    Vec2 FitSize();
    Vec2 FitText(std::string_view newText, TextDealingMethod method);
    bool WaitForFitting() const { return waitForFitting_; }

    // Measuring alone: the text at the present width, and any other at the greatest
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
