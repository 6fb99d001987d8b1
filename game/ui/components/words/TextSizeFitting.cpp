/*
 * Fits a rectangle to the text of its label. SetText and FitText change the text and then go
 * through FitSize, which sets up wrapping, measures the text, may narrow the box to fill the last
 * line, and adds the minimum width and the padding at the end. On an inactive object FitSize only
 * sets waitForFitting_, and OnEnabled catches up.
 */
#include "game/ui/components/words/TextSizeFitting.h"

#include "engine/core/fields/Fields.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void TextSizeFitting::Describe(Fields<TextSizeFitting>& f) {
    f("text", &TextSizeFitting::text);
    f("MinWidth", &TextSizeFitting::MinWidth);
    f("maxWidth", &TextSizeFitting::maxWidth);
    f("PaddingWidth", &TextSizeFitting::PaddingWidth);
    f("PaddingHeight", &TextSizeFitting::PaddingHeight);
    f("notPrettyCharCount", &TextSizeFitting::notPrettyCharCount);
    f("AutoNewLine", &TextSizeFitting::AutoNewLine);
    f("HorizontalWrapMode", &TextSizeFitting::HorizontalWrapMode);
    f("VerticalWrapMode", &TextSizeFitting::VerticalWrapMode);
    f("UseEllipsisWhenTruncate", &TextSizeFitting::UseEllipsisWhenTruncate);
}
REGISTER(TextSizeFitting);

// Marks an object in templates. Does nothing.
class AutoTextFormatter final : public Component {};
REGISTER(AutoTextFormatter);

void TextSizeFitting::OnEnabled() {
    if (waitForFitting_) FitSize();
}

Label* TextSizeFitting::FindText() {
    if (!text) text = Get<Label>();
    return text.Get();
}

// ---- Fitting

Vec2 TextSizeFitting::SetText(std::string_view content) {
    // Without the qualification the name would find this method instead of the free function.
    tallivar::SetText(FindText(), content);
    return FitSize();
}

Vec2 TextSizeFitting::FitSize() {
    Rect& rect = GetRect();
    Label* label = FindText();
    waitForFitting_ = !GetObject().IsActive();
    if (waitForFitting_ || !label) return rect.SizeDelta();

    ApplyWrapOverflow(*label);
    Vec2 size = glm::max(label->PreferredSize(GreatestWidth()), Vec2(1));
    // If a text has several lines, the box gets the maximum width, so that boxes with long texts have equal widths.
    if (Wraps() && label->PreferredSize().x > maxWidth) size.x = maxWidth;
    // The size is set before WithFullLastLine reads the label's line breaks, so that these belong
    // to the new width.
    rect.SetSize(size);

    size = WithFullLastLine(*label, size);
    // The minimum comes after the narrowing and can widen the box again. With MinWidth 100 and
    // PaddingWidth 20, a text 80 wide gets a box of 120. A wrapped text can exceed maxWidth by the
    // padding.
    rect.SetSize({std::max(size.x, MinWidth) + PaddingWidth, size.y + PaddingHeight});
    return rect.SizeDelta();
}

// Makes the box narrower, so that the lines above move enough letters to the last line.
Vec2 TextSizeFitting::WithFullLastLine(const Label& label, Vec2 size) const {
    if (notPrettyCharCount <= 0 || label.LineCount() < 2) return size;
    const int linesAbove = label.LineCount() - 1;
    const int missing = notPrettyCharCount - (label.LetterCount() - label.FirstLetterOfLine(linesAbove));
    if (missing < 1) return size;

    // Each line above gives up an equal share of the missing letters, counted as one label.Size()
    // each. With three lines, notPrettyCharCount 6 and 2 letters in the last line, 4 are missing,
    // so the width shrinks by 2 sizes. The height is then measured again, because narrower lines
    // can break into more.
    const float width = std::max(size.x - label.Size() * Round(static_cast<float>(missing) / linesAbove), 1.f);
    return {width, label.PreferredSize(width).y};
}

Vec2 TextSizeFitting::FitText(std::string_view newText, TextDealingMethod method) {
    Label* label = FindText();
    if (!label) return GetRect().SizeDelta();

    // A copy, taken before the text is replaced. The box keeps the size for newText even if the
    // label then gets this text back or is emptied.
    const std::string previous = label->Text();
    label->SetText(newText);
    const Vec2 size = FitSize();
    if (method != TextDealingMethod::Current) label->SetText(method == TextDealingMethod::Previous ? previous : "");
    return size;
}

void TextSizeFitting::ApplyWrapOverflow(Label& label) const {
    const TextOverflow truncated = UseEllipsisWhenTruncate ? TextOverflow::Dots : TextOverflow::Cut;
    label.SetWrap(Wraps());
    label.SetOverflow(VerticalWrapMode == VerticalMode::Overflow ? TextOverflow::Show : truncated);
}

// ---- Measuring

float TextSizeFitting::GreatestWidth() const { return Wraps() ? maxWidth : anyWidth; }

Vec2 TextSizeFitting::PreferedSize() { return FindText() ? text->PreferredSize(AutoNewLine ? GetRect().Width() : anyWidth) : Vec2(0); }

Vec2 TextSizeFitting::Populate(std::string_view content) {
    Label* label = FindText();
    if (!label) return Vec2(0);

    const bool wrapped = label->Wrap();
    // Wrapping is switched only for the measurement and then restored. The label's own text stays,
    // and the result contains neither MinWidth nor padding.
    label->SetWrap(Wraps());
    const Vec2 size = label->PreferredSize(content, GreatestWidth());
    label->SetWrap(wrapped);
    return size;
}

}  // namespace tallivar
