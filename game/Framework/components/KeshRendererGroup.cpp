/*
 * Applies colour, alpha and sorting to a list of visuals, and answers for their visibility and
 * bounds. Colour lives in a Cutout itself or in the tint of a Puppet on the same object, and the
 * two static functions hide that difference from the rest. The loops go through Living, so entries
 * whose visual is gone are skipped.
 */
#include "game/Framework/components/KeshRendererGroup.h"

#include <ranges>

#include "engine/animation/figures/Puppet.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Cutout.h"
#include "game/common/geometry/Shapes.h"

namespace tallivar {
namespace {

// Compares the exact type, so a class derived from Cutout doesn't count.
bool IsCutout(const Visual& visual) { return typeid(visual) == typeid(Cutout); }

}  // namespace

void KeshRendererGroup::Describe(Fields<KeshRendererGroup>& f) {
    f("rendererList", &KeshRendererGroup::rendererList);
    f.Operation("SetAlpha", &KeshRendererGroup::SetAlpha);
}
REGISTER(KeshRendererGroup);

void KeshRendererGroup::OnAwake() {
    if (rendererList.empty()) std::ranges::copy(GetObject().AllInChildren<Visual>(), std::back_inserter(rendererList));
}

// The return type is deduced, so this definition has to stay above the functions that use it.
auto KeshRendererGroup::Living() const { return rendererList | std::views::filter(&Ref<Visual>::Get); }

Colour KeshRendererGroup::GetColor(const Visual& visual) {
    if (IsCutout(visual)) return visual.colour;
    const Puppet* figure = visual.Get<Puppet>();
    return figure ? figure->tint : Colour::white;
}

void KeshRendererGroup::SetColour(Visual& visual, Colour colour) {
    if (IsCutout(visual)) visual.colour = colour;
    if (Puppet* figure = visual.Get<Puppet>()) figure->tint = colour;
}

void KeshRendererGroup::SetColour(Colour colour) {
    for (const Ref<Visual>& visual : Living()) SetColour(*visual, colour);
}

float KeshRendererGroup::Alpha() const {
    auto living = Living();
    return living.empty() ? 0 : GetColor(*living.front()).a;
}

void KeshRendererGroup::SetAlpha(float alpha) {
    // Each visual keeps its own red, green and blue.
    for (const Ref<Visual>& visual : Living()) SetColour(*visual, GetColor(*visual).WithAlpha(alpha));
}

void KeshRendererGroup::SetSortingLayer(DrawLayer layer) {
    for (const Ref<Visual>& visual : Living()) visual->layer = layer;
}

void KeshRendererGroup::SetSortingOrder(int order) {
    for (const Ref<Visual>& visual : Living()) visual->SetOrder(order);
}

// A list whose visuals have all been destroyed isn't empty itself, so it counts as invisible.
bool KeshRendererGroup::IsVisible() const { return rendererList.empty() || std::ranges::any_of(Living(), &Visual::IsSeen); }

Bounds KeshRendererGroup::RenderBound() const {
    return !rendererList.empty() && rendererList.front() ? GetRendersBounds(rendererList) : Bounds{};
}

}  // namespace tallivar
