// Components that set the size of a rectangle for the selected page of a UIController, by default on the same object. A page without an
// entry changes nothing.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/places/Rect.h"
#include "game/ui/components/pages/PageBinding.h"

namespace tallivar {

enum class SizePresetType { SizeDelta, AnchorsAndOffsets };
ENUM_NAMES(SizePresetType, SizeDelta, AnchorsAndOffsets);
enum class AutoProfileMode { None, ByAspectSimple };
ENUM_NAMES(AutoProfileMode, None, ByAspectSimple);

// The size of a rectangle for one page of a UIController: either only a size, which can change gradually, or anchors, position and size,
// which are set at once.
struct SizePreset {
    SizePresetType type = SizePresetType::SizeDelta;
    Vec2 sizeDelta;
    Vec2 anchorsMin, anchorsMax, anchoredPosition, sizeDeltaForAnchored;
    bool applyScale = false;
    Vec3 localScale{1};

    static void Describe(Fields<SizePreset>& f);
};

// Sets the size of a rectangle for the selected page of a UIController and for the shape of the parent, which is called its profile:
// "Portrait", "Tablet", "Landscape" or "UltraWide". If there is no entry for that profile, "Default" is used.
class UIControllerSizeBindingPro final : public GlidingPageBinding {
public:
    struct PageSizeVariant {
        std::string pageName, profile = "Default";
        SizePreset preset;

        static void Describe(Fields<PageSizeVariant>& f);
    };

    Ref<Rect> targetRect;
    AutoProfileMode autoProfile = AutoProfileMode::ByAspectSimple;
    std::string profileOverride = "Default";  // used instead of the parent's profile, such as "Tablet", if `autoProfile` is None
    Vec4 aspectBands{0.9f, 1.2f, 2.2f, 999};  // width / height at which "Portrait", "Tablet" and "Landscape" end; the last isn't used
    std::vector<PageSizeVariant> variants;

    // Creating entries of `variants` from the current rectangle
    SizePreset CaptureCurrent(SizePresetType type, bool alsoScale);
    void SetOrUpdatePreset(std::string_view pageName, std::string_view profile, const SizePreset& preset);

    static void Describe(Fields<UIControllerSizeBindingPro>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
    void ShowShare(float share) override;
    std::string_view ResolveProfile() const;
    SizePreset* FindPreset(std::string_view pageName, std::string_view profile);

    Vec2 from_, to_;
};

enum class ReferenceFitMode { MatchWidthOrHeight, FixedWidth, FixedHeight, FitInside, Fill, MatchWidthOrHeightLinear, AxisIndependent };
ENUM_NAMES(ReferenceFitMode, MatchWidthOrHeight, FixedWidth, FixedHeight, FitInside, Fill, MatchWidthOrHeightLinear, AxisIndependent);

// Scales a layout that was made for a canvas of a certain size to the actual canvas.
class UIControllerSizeAutoByReference final : public PageBinding {
public:
    struct RefRect {
        Vec2 anchorMin{0.5f}, anchorMax{0.5f}, anchoredPosition, sizeDelta;
        Vec3 localScale{1};

        static void Describe(Fields<RefRect>& f);
    };
    struct PageLayout {
        std::string pageName;  // empty for all pages without an entry
        RefRect referenceRect;
        // Which properties of `referenceRect` are applied. All except the anchors are converted from `referenceResolution` to the actual
        // canvas. `scaleSize` only changes the rectangle's size, `scaleLocalScale` enlarges the object with everything in it
        bool useReferenceAnchors = true, scalePosition = true, scaleSize = true, scaleLocalScale = false;

        static void Describe(Fields<PageLayout>& f);
    };

    Ref<Rect> targetRect;
    Vec2 referenceResolution{1080, 1920};
    ReferenceFitMode fitMode = ReferenceFitMode::MatchWidthOrHeight;
    float match = 0.5f;  // whether the width (0) or the height (1) determines the scale
    std::vector<PageLayout> layouts;

    // Store the current rectangle for the selected page, or for all pages without an entry. `takeCanvasSize` also sets
    // `referenceResolution` to the current size of the canvas
    void SaveCurrentPageLayout(bool takeCanvasSize = true);
    void SaveDefaultLayout(bool takeCanvasSize = true) { SaveLayout("", takeCanvasSize); }

    static void Describe(Fields<UIControllerSizeAutoByReference>& f);

private:
    void ShowPage(std::string_view pageName, Arrival arrival) override;
    void SaveLayout(const std::string& pageName, bool takeCanvasSize);
    Vec2 RootSize() const;
    Vec3 ComputeScale(Vec2 ratio) const;
};

}  // namespace tallivar
