#include "game/ui/components/pages/SizeBindings.h"

#include "engine/core/Screen.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Canvas.h"

namespace tallivar {
namespace {

Rect* FindTarget(Ref<Rect>& target, Component& binding) {
    if (!target) target = Rect::Of(&binding.GetObject());
    return target.Get();
}

}  // namespace

// ---- Size by aspect ratio

void SizePreset::Describe(Fields<SizePreset>& f) {
    f("type", &SizePreset::type);
    f("sizeDelta", &SizePreset::sizeDelta);
    f("anchorsMin", &SizePreset::anchorsMin);
    f("anchorsMax", &SizePreset::anchorsMax);
    f("anchoredPosition", &SizePreset::anchoredPosition);
    f("sizeDeltaForAnchored", &SizePreset::sizeDeltaForAnchored);
    f("applyScale", &SizePreset::applyScale);
    f("localScale", &SizePreset::localScale);
}

void UIControllerSizeBindingPro::PageSizeVariant::Describe(Fields<PageSizeVariant>& f) {
    f("pageName", &PageSizeVariant::pageName);
    f("profile", &PageSizeVariant::profile);
    f("preset", &PageSizeVariant::preset);
}

void UIControllerSizeBindingPro::Describe(Fields<UIControllerSizeBindingPro>& f) {
    f.Base<GlidingPageBinding>();
    f("targetRect", &UIControllerSizeBindingPro::targetRect);
    f("autoProfile", &UIControllerSizeBindingPro::autoProfile);
    f("profileOverride", &UIControllerSizeBindingPro::profileOverride);
    f("aspectBands", &UIControllerSizeBindingPro::aspectBands);
    f("variants", &UIControllerSizeBindingPro::variants);
}
REGISTER(UIControllerSizeBindingPro);

void UIControllerSizeBindingPro::ShowPage(std::string_view pageName, Arrival arrival) {
    if (!FindTarget(targetRect, *this) || !controller) return;
    const SizePreset* preset = FindPreset(pageName, ResolveProfile());
    if (!preset) preset = FindPreset(pageName, "Default");
    if (!preset) return;

    if (preset->applyScale) targetRect->GetObject().SetLocalScale(preset->localScale);
    if (preset->type == SizePresetType::SizeDelta) {
        from_ = targetRect->SizeDelta();
        to_ = preset->sizeDelta;
        return Glide(arrival);
    }
    StopGliding();
    targetRect->SetAnchors(preset->anchorsMin, preset->anchorsMax);
    targetRect->SetAnchoredPosition(preset->anchoredPosition);
    targetRect->SetSizeDelta(preset->sizeDeltaForAnchored);
}

void UIControllerSizeBindingPro::ShowShare(float share) {
    if (targetRect) targetRect->SetSizeDelta(share < 1 ? Lerp(from_, to_, share) : to_);
}

std::string_view UIControllerSizeBindingPro::ResolveProfile() const {
    if (autoProfile == AutoProfileMode::None) return profileOverride;
    const Rect* parent = targetRect->ParentRect();
    const Vec2 room = glm::max(parent ? parent->Size() : Vec2(The<Screen>().Size()), 1.f);
    const float aspect = room.x / room.y;
    if (aspect < aspectBands.x) return "Portrait";
    if (aspect < aspectBands.y) return "Tablet";
    return aspect < aspectBands.z ? "Landscape" : "UltraWide";
}

SizePreset UIControllerSizeBindingPro::CaptureCurrent(SizePresetType type, bool alsoScale) {
    const Rect* rect = FindTarget(targetRect, *this);
    if (!rect) return {.type = type};
    return {.type = type,
            .sizeDelta = rect->SizeDelta(),
            .anchorsMin = rect->AnchorMin(),
            .anchorsMax = rect->AnchorMax(),
            .anchoredPosition = rect->AnchoredPosition(),
            .sizeDeltaForAnchored = rect->SizeDelta(),
            .applyScale = alsoScale,
            .localScale = rect->GetObject().LocalScale()};
}

void UIControllerSizeBindingPro::SetOrUpdatePreset(std::string_view pageName, std::string_view profile, const SizePreset& preset) {
    if (SizePreset* known = FindPreset(pageName, profile)) {
        *known = preset;
    } else {
        variants.push_back({std::string(pageName), std::string(profile), preset});
    }
}

SizePreset* UIControllerSizeBindingPro::FindPreset(std::string_view pageName, std::string_view profile) {
    for (PageSizeVariant& variant : variants) {
        if (variant.pageName == pageName && variant.profile == profile) return &variant.preset;
    }
    return nullptr;
}

// ---- Size by reference resolution

void UIControllerSizeAutoByReference::RefRect::Describe(Fields<RefRect>& f) {
    f("anchorMin", &RefRect::anchorMin);
    f("anchorMax", &RefRect::anchorMax);
    f("anchoredPosition", &RefRect::anchoredPosition);
    f("sizeDelta", &RefRect::sizeDelta);
    f("localScale", &RefRect::localScale);
}

void UIControllerSizeAutoByReference::PageLayout::Describe(Fields<PageLayout>& f) {
    f("pageName", &PageLayout::pageName);
    f("referenceRect", &PageLayout::referenceRect);
    f("useReferenceAnchors", &PageLayout::useReferenceAnchors);
    f("scalePosition", &PageLayout::scalePosition);
    f("scaleSize", &PageLayout::scaleSize);
    f("scaleLocalScale", &PageLayout::scaleLocalScale);
}

void UIControllerSizeAutoByReference::Describe(Fields<UIControllerSizeAutoByReference>& f) {
    f.Base<PageBinding>();
    f("targetRect", &UIControllerSizeAutoByReference::targetRect);
    f("referenceResolution", &UIControllerSizeAutoByReference::referenceResolution);
    f("fitMode", &UIControllerSizeAutoByReference::fitMode);
    f("match", &UIControllerSizeAutoByReference::match);
    f("layouts", &UIControllerSizeAutoByReference::layouts);
}
REGISTER(UIControllerSizeAutoByReference);

void UIControllerSizeAutoByReference::ShowPage(std::string_view pageName, Arrival arrival) {
    if (!FindTarget(targetRect, *this)) return;
    const PageLayout* layout = EntryFor(layouts, pageName);
    if (!layout) layout = EntryFor(layouts, "");
    const Vec2 rootSize = RootSize();
    if (!layout || std::min({rootSize.x, rootSize.y, referenceResolution.x, referenceResolution.y}) <= 0) return;

    const RefRect& drawn = layout->referenceRect;
    const Vec3 scale = ComputeScale(rootSize / referenceResolution);
    if (layout->useReferenceAnchors) targetRect->SetAnchors(drawn.anchorMin, drawn.anchorMax);
    if (layout->scalePosition) targetRect->SetAnchoredPosition(drawn.anchoredPosition * Vec2(scale));
    if (layout->scaleSize) targetRect->SetSizeDelta(drawn.sizeDelta * Vec2(scale));
    if (layout->scaleLocalScale) targetRect->GetObject().SetLocalScale(drawn.localScale * scale);
}

void UIControllerSizeAutoByReference::SaveCurrentPageLayout(bool takeCanvasSize) {
    if (const UIController* pages = FindController()) SaveLayout(pages->SelectedPageName(), takeCanvasSize);
}

void UIControllerSizeAutoByReference::SaveLayout(const std::string& pageName, bool takeCanvasSize) {
    const Rect* rect = FindTarget(targetRect, *this);
    if (!rect) return;
    if (takeCanvasSize) referenceResolution = RootSize();

    const auto known = std::ranges::find(layouts, pageName, &PageLayout::pageName);
    PageLayout& layout = known != layouts.end() ? *known : layouts.emplace_back(PageLayout{pageName});
    if (!layout.useReferenceAnchors && !layout.scalePosition && !layout.scaleSize && !layout.scaleLocalScale) layout = {pageName};
    layout.referenceRect = {rect->AnchorMin(), rect->AnchorMax(), rect->AnchoredPosition(), rect->SizeDelta(),
                            rect->GetObject().LocalScale()};
}

Vec2 UIControllerSizeAutoByReference::RootSize() const {
    const Canvas* canvas = Canvas::Nearest(GetObject());
    const Rect* root = canvas ? &canvas->GetRect() : Rect::Of(&GetObject().Root());
    return root ? root->Size() : Vec2(0);
}

Vec3 UIControllerSizeAutoByReference::ComputeScale(Vec2 ratio) const {
    switch (fitMode) {
        case ReferenceFitMode::FixedWidth: return Vec3(ratio.x);
        case ReferenceFitMode::FixedHeight: return Vec3(ratio.y);
        case ReferenceFitMode::FitInside: return Vec3(std::min(ratio.x, ratio.y));
        case ReferenceFitMode::Fill: return Vec3(std::max(ratio.x, ratio.y));
        case ReferenceFitMode::MatchWidthOrHeightLinear: return Vec3(Lerp(ratio.x, ratio.y, match));
        case ReferenceFitMode::AxisIndependent: return Vec3(ratio, 1);
        case ReferenceFitMode::MatchWidthOrHeight: break;
    }
    return Vec3(std::exp2(Lerp(std::log2(ratio.x), std::log2(ratio.y), match)));
}

}  // namespace tallivar
