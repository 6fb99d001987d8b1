// Backgrounds that keep the size of a text.
#pragma once

#include "engine/ui/drawing/Label.h"

namespace tallivar {

class Cutout;

// A rectangle that follows what a label shows, in the late step of the frame in which that changed.
class TextBackgroundSizeFollower final : public RectComponent, public SizeListener {
public:
    static constexpr float LayoutEpsilon = 0.01f;

    Ref<Label> sourceText;  // if none is named, the first at or above this object
    Ref<Rect> targetRect;   // if none is named, its own

    // The size is that of the text plus the extra, and at least the minimum
    bool fitWidth = true, fitHeight = false;
    float extraWidth = 0, extraHeight = 0, minWidth = 0, minHeight = 0;
    // Takes the extras from how the template has placed text and background, once.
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

// The same for a drawing on the stage, which is stretched by the scale of its object. The reserves are in the label's units.
class SpriteFitterTextPro final : public Component {
public:
    Ref<Label> text;     // if none is named, the one beside it
    Ref<Cutout> sprite;  // if none is named, the first below it
    float ReservedWidth = 0, ReservedHeight = 0;
    bool isWidthFitter = false, isHeightFitter = false;

    void OnStarted() override;
    void OnFrame() override;
    static void Describe(Fields<SpriteFitterTextPro>& f);
};

}  // namespace tallivar
