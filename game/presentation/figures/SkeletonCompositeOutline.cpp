/*
 * Draws one contour round a whole figure, by drawing each of its parts again as a mask and as
 * shifted copies in the outline's colour. Both test the same stencil number and draw only where it
 * isn't set, so copies drawn after the masks appear just outside the figure. OnEnabled has to
 * obtain the number before it builds the proxies, because they read it when they are constructed.
 * OnLate then matches the proxies to their parts, and OnDisabled switches them off and gives up
 * the number.
 */
#include "game/presentation/figures/SkeletonCompositeOutline.h"

#include <bitset>
#include <limits>
#include <ranges>

#include "engine/animation/figures/WorldFigure.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/MeshVisual.h"

namespace tallivar {
namespace {

// The stencil numbers that outlines have reserved for themselves, in one set shared by all of
// them. Number 0 isn't handed out, since the search starts at 1.
struct UsedStencilReferences : std::bitset<256> {};

// Shifts everything that is drawn by a number of pixels.
Viewpoint ShiftedOnScreen(Viewpoint view, Vec2 pixels) {
    // Clip space is 2 units wide across the screen, hence the factor: 3 pixels on a width of 1920
    // are 0.003125.
    const Vec2 shift = 2.f * pixels / view.pixels;
    // Positions are later divided by w. Multiplying the shift by w in advance cancels that, so
    // near and distant parts move by the same number of pixels.
    for (int column = 0; column < 4; ++column) view.toClip[column] += Vec4(shift * view.toClip[column].w, 0, 0);
    return view;
}

}  // namespace

// Draws the quads of one part of a figure again, as the mask or as the outline. It is a child of that part.
class OutlineProxy final : public FlatVisual {
public:
    OutlineProxy(const SkeletonCompositeOutline& owner, const MeshVisual& source, bool isMask)
        : source(source), isMask(isMask), owner_(owner) {
        turned = source.turned;
        // Fixed from here on: a proxy doesn't notice if its owner gets another number later, so
        // the proxies have to be rebuilt then.
        Material().stencil = {owner.ResolvedStencilReference(), Stencil::Comparison::NotEqual, isMask};
        if (!isMask) Set(values::lightIntensity, flatLight);
    }

    const Ref<const MeshVisual> source;
    const bool isMask;

    Bounds WorldBounds() const override { return source ? source->WorldBounds() : Bounds(); }
    bool HasMirrorImage() const override { return false; }

    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const override {
        if (!owner_ || !source) return;
        if (isMask) return FlatVisual::WriteTo(list, view, source->colour * tint.WithAlpha(tint.a * owner_->showThrough));

        // Only the alpha of the part is used. The outline fades along with the figure but keeps
        // its own colour.
        const float fade = source->colour.a * source->Value(values::colour).AsColour().a;
        const Colour line = owner_->outlineColor * tint.WithAlpha(tint.a * fade);
        // The width is meant for a screen 1080 pixels high and grows with it: 3 becomes 6 at a
        // height of 2160.
        const float width = Clamp(owner_->outlineWidth, 0.f, 8.f) * view.pixels.y / 1080;
        const int copies = owner_->use8Neighbourhood ? 8 : 4;
        for (int i = 0; i < copies; ++i) {
            // The copies lie on a circle. Four of them go along the two screen axes, and eight add
            // the diagonals at the same distance.
            const float turn = 2 * pi * i / copies;
            FlatVisual::WriteTo(list, ShiftedOnScreen(view, Vec2(std::cos(turn), std::sin(turn)) * width), line);
        }
    }

private:
    static constexpr float flatLight = 5;

    // The mask is drawn from front to back, and never over itself, so that no arm shows through a chest.
    std::span<const Quad> Quads() const override {
        if (!isMask) return source->Quads();
        // The result is a span, so the reversed quads have to live in a member; a local vector
        // would be gone on return. The next call overwrites them.
        frontToBack_.assign(source->Quads().rbegin(), source->Quads().rend());
        return frontToBack_;
    }
    Area Extent() const override { return {}; }
    // The minimum alpha that counts. The outline uses the mask's, so that a glow gets no outline.
    Vec4 RowValues(const Viewpoint&) const override { return {Clamp(owner_->maskAlphaCutoff, 0.001f, 0.5f), 0, 0, 0}; }
    bool TellsWatchers() const override { return false; }

    Ref<const SkeletonCompositeOutline> owner_;
    mutable std::vector<Quad> frontToBack_;
};

void SkeletonCompositeOutline::Describe(Fields<SkeletonCompositeOutline>& f) {
    f("skeletonRenderer", &SkeletonCompositeOutline::skeletonRenderer);
    f("outlineEnabled", &SkeletonCompositeOutline::outlineEnabled);
    f("outlineColor", &SkeletonCompositeOutline::outlineColor);
    f("outlineWidth", &SkeletonCompositeOutline::outlineWidth);
    f("use8Neighbourhood", &SkeletonCompositeOutline::use8Neighbourhood);
    f("showThrough", &SkeletonCompositeOutline::showThrough);
    f("maskAlphaCutoff", &SkeletonCompositeOutline::maskAlphaCutoff);
    f("stencilReference", &SkeletonCompositeOutline::stencilReference);
    f("maskSortingOrderOffset", &SkeletonCompositeOutline::maskSortingOrderOffset);
    f("outlineSortingOrderOffset", &SkeletonCompositeOutline::outlineSortingOrderOffset);
}
REGISTER(SkeletonCompositeOutline);

void SkeletonCompositeOutline::OnEnabled() {
    if (!skeletonRenderer) skeletonRenderer = GetObject().InChildren<WorldFigure>(Inactive::Too);
    AllocateStencilReference();
    RebuildProxies();
    // Gives the new proxies their order, layer and enabled state at once, rather than at the next
    // regular call.
    OnLate();
}

void SkeletonCompositeOutline::OnDisabled() {
    for (const Ref<OutlineProxy>& proxy : proxies_) {
        if (proxy) proxy->SetEnabled(false);
    }
    // Only a number from the shared set is given back, not a configured one. Clearing the flag in
    // the same step keeps a second call from freeing a number that another outline has taken
    // meanwhile.
    if (std::exchange(autoAllocated_, false)) The<UsedStencilReferences>().reset(resolvedStencilReference_);
    resolvedStencilReference_ = 0;
}

void SkeletonCompositeOutline::AllocateStencilReference() {
    // A configured number above 0 is used as it is and isn't entered in the shared set. Otherwise
    // this is the fallback of 1 in case the search finds nothing; `autoAllocated_` then stays
    // false, so that OnDisabled doesn't release a number that belongs to another outline.
    resolvedStencilReference_ = std::max(stencilReference, 1);
    if (stencilReference > 0) return;

    UsedStencilReferences& used = The<UsedStencilReferences>();
    for (size_t reference = 1; reference < used.size(); ++reference) {
        if (used[reference]) continue;
        used.set(reference);
        resolvedStencilReference_ = static_cast<int>(reference);
        autoAllocated_ = true;
        return;
    }
    Log::Warning("[SkeletonCompositeOutline] Stencil references exhausted, fallback to 1.");
}

void SkeletonCompositeOutline::RebuildProxies() {
    DestroyProxies();
    if (!skeletonRenderer) return;
    // Goes through the parts backwards, which puts the figure's first part at the end of
    // `proxies_`. OnLate relies on this when it takes the layer from the last entry.
    for (const Ref<MeshVisual>& source : std::views::reverse(skeletonRenderer->Visuals())) {
        if (!source) continue;
        for (const bool isMask : {true, false}) {
            // As a child of the part, the proxy moves with it and needs no placing of its own.
            SceneObject& object = SceneObject::Make(source->ObjectName() + (isMask ? "_OutlineMask" : "_Outline"), &source->GetObject());
            object.SetLayer(source->GetObject().Layer());
            proxies_.push_back(object.Add<OutlineProxy>(*this, *source, isMask));
        }
    }
}

void SkeletonCompositeOutline::DestroyProxies() {
    for (const Ref<OutlineProxy>& proxy : std::exchange(proxies_, {})) {
        if (proxy) Destroy(proxy->GetObject());
    }
}

void SkeletonCompositeOutline::OnLate() {
    // Has to come first, because the loops below use each proxy and its source unchecked. A part
    // can disappear at any time without the outline being told.
    std::erase_if(proxies_, [](const Ref<OutlineProxy>& proxy) { return !proxy || !proxy->source; });
    // The offsets count from the lowest order of any part, so that all masks share one order and
    // all outlines another, whichever part they belong to.
    int lowest = std::numeric_limits<int>::max();
    for (const Ref<OutlineProxy>& proxy : proxies_) lowest = std::min(lowest, proxy->source->Order());

    for (const Ref<OutlineProxy>& proxy : proxies_) {
        proxy->SetEnabled(outlineEnabled && proxy->source->IsActiveAndEnabled());
        proxy->layer = proxies_.back()->source->layer;
        // Repeated in each call, so the mask follows changes to its part. The outline isn't
        // included and keeps the light intensity from its constructor.
        if (proxy->isMask) proxy->TakeOverValues(*proxy->source);
        // What Order() adds to the proxy's own order is subtracted beforehand, so that the total
        // comes out right. With a lowest order of 4, an offset of -1 and 5 added, the own order
        // becomes -2 and the total 3.
        const int fromDepth = proxy->Order() - proxy->OwnOrder();
        proxy->SetOrder(lowest - fromDepth + (proxy->isMask ? maskSortingOrderOffset : outlineSortingOrderOffset));
    }
}

}  // namespace tallivar
