// Backgrounds that are resized with a text.
#pragma once

#include "engine/ui/drawing/Label.h"

namespace tallivar {

class Cutout;

// Resizes a rectangle to fit a label's text. It does so in the late step of the frame in which the text has changed.
class TextBackgroundSizeFollower final : public RectComponent, public SizeListener {
public:
    static constexpr float LayoutEpsilon = 0.01f;

    Ref<Label> sourceText;  // the text to fit; by default the first label at or above this object
    Ref<Rect> targetRect;   // the background, which is resized; by default the rectangle of this object

    // The background's size is that of the text plus the extra, but at least the minimum
    bool fitWidth = true, fitHeight = false;
    float extraWidth = 0, extraHeight = 0, minWidth = 0, minHeight = 0;
    // Calculates the extra size once, as the difference between the background and its text in the template.
    bool captureCurrentLayoutOnEnable = true;
    bool keepLeftEdge = true;

    void RefreshSize();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLate() override;
    void OnResized() override { isDirty_ = true; }
    static void Describe(Fields<TextBackgroundSizeFollower>& f);

private:
    bool FindParts();
    void NoteLeftInset();
    void NoteChangedText(Label& label) { isDirty_ |= sourceText == &label; }
    void CaptureExtras(Vec2 textSize);

    bool hasCapturedLayout_ = false, isDirty_ = true;
    float leftInset_ = 0;
    Ref<Label> measuredText_;
    Vec2 measuredBox_;
};

// Resizes a sprite in the world to fit a label's text, by scaling the sprite's object. `ReservedWidth` and `ReservedHeight` are added to
// the text's size, in the label's units.
class SpriteFitterTextPro final : public Component {
public:
    Ref<Label> text;     // by default the label on this object
    Ref<Cutout> sprite;  // by default the first one below this object
    float ReservedWidth = 0, ReservedHeight = 0;
    bool isWidthFitter = false, isHeightFitter = false;

    void OnStarted() override;
    void OnFrame() override;
    static void Describe(Fields<SpriteFitterTextPro>& f);
};

}  // namespace tallivar
