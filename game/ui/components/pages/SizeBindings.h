// Bindings that give a rectangle a size for each page: their own, if none is named. A page without an entry leaves it as it is.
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

// A size alone, which can be glided to; or a whole new place, which is taken at once.
struct SizePreset {
    SizePresetType type = SizePresetType::SizeDelta;
    Vec2 sizeDelta;
    Vec2 anchorsMin, anchorsMax, anchoredPosition, sizeDeltaForAnchored;
    bool applyScale = false;
    Vec3 localScale{1};

    static void Describe(Fields<SizePreset>& f);
};

// Chooses by page and by the shape of the parent: "Portrait", "Tablet", "Landscape" or "UltraWide", and else "Default".
class UIControllerSizeBindingPro final : public GlidingPageBinding {
public:
    struct PageSizeVariant {
        std::string pageName, profile = "Default";
        SizePreset preset;

        static void Describe(Fields<PageSizeVariant>& f);
    };

    Ref<Rect> targetRect;
    AutoProfileMode autoProfile = AutoProfileMode::ByAspectSimple;
    std::string profileOverride = "Default";  // where the shape isn't asked
    Vec4 aspectBands{0.9f, 1.2f, 2.2f, 999};  // where each shape ends
    std::vector<PageSizeVariant> variants;

    // Making variants from how the rectangle stands now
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

// Scales places that were drawn for a canvas of one size to the canvas that there is.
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
        // What of it is written
        bool useReferenceAnchors = true, scalePosition = true, scaleSize = true, scaleLocalScale = false;

        static void Describe(Fields<PageLayout>& f);
    };

    Ref<Rect> targetRect;
    Vec2 referenceResolution{1080, 1920};
    ReferenceFitMode fitMode = ReferenceFitMode::MatchWidthOrHeight;
    float match = 0.5f;  // 0 goes by the width, 1 by the height
    std::vector<PageLayout> layouts;

    // Keep how the rectangle stands now: for the selected page, or for all without an entry. The canvas may become the reference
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
