/*
 * Works out what the groups and clip rectangles at and above an object do to it, by walking up its
 * parents on each call instead of storing combined values. Switching one of these components on or
 * off also invalidates the draw order. Group listeners below are told last, so that a listener
 * asking for the combined values at once gets the new ones.
 */
#include "engine/ui/drawing/Group.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/DrawOrder.h"

namespace tallivar {
namespace {

// The group that ends the chain is still visited, but none above it. With alphas of 0.5, 0.8 (ends
// the chain) and 0.5, from the bottom up, AlphaOf gives 0.4.
template <class Visit>
void WalkChain(const SceneObject& object, Visit visit) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const Rect* rect = Rect::Of(at);
        const Group* group = rect ? rect->beside.group : nullptr;
        if (!group) continue;
        visit(*group);
        if (group->EndsChain()) return;
    }
}

// By index, because listeners may add children and components.
void TellListeners(const SceneObject& object) {
    // An inactive object cuts off its whole subtree here.
    if (!object.IsActive()) return;
    for (size_t i = 0; i < object.Components().size(); ++i) {
        if (auto* listener = dynamic_cast<GroupListener*>(object.Components()[i].get())) listener->OnGroupsChanged();
    }
    for (int i = 0; i < object.ChildCount(); ++i) TellListeners(object.ChildAt(i));
}

}  // namespace

void Group::SetInteractable(bool interactable) {
    // The value is stored even while the group is disabled; OnEnabled then tells the listeners if
    // it matters.
    if (std::exchange(interactable_, interactable) != interactable && IsActiveAndEnabled()) TellListeners(GetObject());
}

void Group::SetEndsChain(bool endsChain) {
    if (std::exchange(endsChain_, endsChain) != endsChain && IsActiveAndEnabled()) TellListeners(GetObject());
}

bool Group::AllInteractable(const SceneObject& object) {
    bool all = true;
    WalkChain(object, [&](const Group& group) { all &= group.interactable_; });
    return all;
}

bool Group::AllBlock(const SceneObject& object) {
    bool all = true;
    WalkChain(object, [&](const Group& group) { all &= group.blocks_; });
    return all;
}

float Group::AlphaOf(const SceneObject& object) {
    float alpha = 1;
    WalkChain(object, [&](const Group& group) { alpha *= group.alpha_; });
    return alpha;
}

void Group::OnEnabled() {
    Enter(&Rect::Beside::group);
    DrawOrder::Invalidate();
    // An interactable group that doesn't end the chain can't change the listeners' result, so the
    // walk is skipped.
    if (!interactable_ || endsChain_) TellListeners(GetObject());
}

void Group::OnDisabled() {
    Leave(&Rect::Beside::group);
    DrawOrder::Invalidate();
    if (!interactable_ || endsChain_) TellListeners(GetObject());
}

void Group::Describe(Fields<Group>& f) {
    f("alpha", &Group::Alpha, &Group::SetAlpha);
    f("interactable", &Group::Interactable, &Group::SetInteractable);
    f("blocks", &Group::Blocks, &Group::SetBlocks);
    f("endsChain", &Group::EndsChain, &Group::SetEndsChain);
}
REGISTER(Group);

std::optional<Area> ClipRect::Around(const SceneObject& object) {
    std::optional<Area> clip;
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const Rect* rect = Rect::Of(at);
        if (!rect) continue;
        if (rect->beside.clip) clip = clip ? clip->Within(rect->ScreenBox()) : rect->ScreenBox();
        // Tested after the object's own clip, which therefore still counts. Only those further up
        // are ignored.
        if (rect->beside.canvas && rect->beside.canvas->OwnOrder()) break;
    }
    return clip;
}

void ClipRect::OnEnabled() {
    Enter(&Rect::Beside::clip);
    DrawOrder::Invalidate();
}

void ClipRect::OnDisabled() {
    Leave(&Rect::Beside::clip);
    DrawOrder::Invalidate();
}
REGISTER(ClipRect);

}  // namespace tallivar
