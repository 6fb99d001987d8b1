// Bindings that set the size of a rectangle for each page, by default the one on the same object. A page without an entry changes nothing.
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

// The values that a page gives to the rectangle: either only a size, which can change gradually, or anchors, position and size, which are
// set at once.
struct SizePreset {
    SizePresetType type = SizePresetType::SizeDelta;
    Vec2 sizeDelta;
    Vec2 anchorsMin, anchorsMax, anchoredPosition, sizeDeltaForAnchored;
    bool applyScale = false;
    Vec3 localScale{1};

    static void Describe(Fields<SizePreset>& f);
};

// Chooses a preset by page and by the aspect ratio of the parent: "Portrait", "Tablet", "Landscape" or "UltraWide". If there is none,
// "Default" is used.
class UIControllerSizeBindingPro final : public GlidingPageBinding {
public:
    struct PageSizeVariant {
        std::string pageName, profile = "Default";
        SizePreset preset;

        static void Describe(Fields<PageSizeVariant>& f);
    };

    Ref<Rect> targetRect;
    AutoProfileMode autoProfile = AutoProfileMode::ByAspectSimple;
    std::string profileOverride = "Default";  // used if `autoProfile` is None
    Vec4 aspectBands{0.9f, 1.2f, 2.2f, 999};  // upper limits of the aspect ratio (width / height) of each profile
    std::vector<PageSizeVariant> variants;

    // Creating variants from the current rectangle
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
        // Which properties of the target rectangle are set
        bool useReferenceAnchors = true, scalePosition = true, scaleSize = true, scaleLocalScale = false;

        static void Describe(Fields<PageLayout>& f);
    };

    Ref<Rect> targetRect;
    Vec2 referenceResolution{1080, 1920};
    ReferenceFitMode fitMode = ReferenceFitMode::MatchWidthOrHeight;
    float match = 0.5f;  // 0 uses the width, 1 the height
    std::vector<PageLayout> layouts;

    // Store the current rectangle for the selected page, or for all pages without an entry. `takeCanvasSize` also makes the canvas size the
    // new reference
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
