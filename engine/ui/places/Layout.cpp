/*
 * Keeps a queue of rectangles whose layout is outdated and works it off. MarkDirty climbs to the
 * root of the connected groups and queues that. UpdateNow then runs LayOut on one root after
 * another, which measures and arranges the widths before the heights. Measure leaves its results
 * in wanted_, from where the groups read them in Arrange, so it has to come first on each axis.
 */
#include "engine/ui/places/Layout.h"

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/ui/places/LayoutElement.h"
#include "engine/ui/places/LayoutGroups.h"
#include "engine/ui/places/TreeDepth.h"

namespace tallivar {
namespace {

// The maximum number of times that one group is laid out in a pass. More would be an endless loop.
constexpr int mostRounds = 4;

bool HasLayout(const Rect& rect) { return rect.beside.layout || rect.beside.fit; }

}  // namespace

// ---- Collecting changes

Rect& Layout::RootOf(Rect& rect) {
    // Climbs while the parent has a group and the child takes part in it. For a row in a column in
    // a plain panel, the root is the column.
    Rect* parent = rect.ParentRect();
    return parent && parent->beside.layout && !LayoutGroup::IsIgnored(rect) ? RootOf(*parent) : rect;
}

void Layout::MarkDirty(Rect& rect) {
    Rect& root = RootOf(rect);
    // The flag stays set while a root is queued, so many changes in a frame lead to one entry.
    if (!HasLayout(root) || root.waitsForLayout_ || Engine::Quitting()) return;
    root.waitsForLayout_ = true;
    The<Layout>().dirty_.emplace_back(root);
}

// Outer groups come first, because they resize the inner ones.
Rect* Layout::TakeOutermost() {
    std::erase_if(dirty_, [](const Ref<Rect>& rect) { return !rect; });
    if (dirty_.empty()) return nullptr;
    const auto outermost = std::ranges::min_element(dirty_, {}, [](const Ref<Rect>& rect) { return DepthInTree(rect->GetObject()); });
    Rect* rect = outermost->Get();
    dirty_.erase(outermost);
    return rect;
}

void Layout::UpdateNow() {
    Layout& self = The<Layout>();
    // A call from within a pass, such as from a size listener, returns here. The running loop
    // takes up whatever was marked meanwhile.
    if (self.dirty_.empty() || self.updating_) return;
    self.updating_ = true;
    while (Rect* rect = self.TakeOutermost()) {
        if (rect->layoutRounds_ == mostRounds) {
            Log::WarningOnce("The layout of {0} doesn't come to rest", rect->GetObject().Path());
            // waitsForLayout_ stays true here, so MarkDirty can't queue the rectangle again in
            // this pass.
            self.postponed_.emplace_back(rect);
            continue;
        }
        if (rect->layoutRounds_++ == 0) self.done_.emplace_back(rect);
        // Cleared before the work, so that a change during LayOut can queue the rectangle for
        // another round.
        rect->waitsForLayout_ = false;
        // The rectangle may have come under another group since it was marked. Then its new root
        // is queued instead.
        if (&RootOf(*rect) == rect) {
            Guarded("Layout", [&] { LayOut(*rect); });
        } else {
            MarkDirty(*rect);
        }
    }
    for (const Ref<Rect>& rect : self.done_) {
        if (rect) rect->layoutRounds_ = 0;
    }
    self.done_.clear();
    // The queue is empty by now. The postponed rectangles become the queue of the next pass, with
    // their rounds counted from 0.
    std::swap(self.dirty_, self.postponed_);
    self.updating_ = false;
}

void Layout::Rebuild(Rect& rect) {
    LayOut(rect);
    RebuildBelow(rect.GetObject());
}

void Layout::RebuildBelow(const SceneObject& object) {
    for (int i = 0; i < object.ChildCount(); ++i) {
        const SceneObject& child = object.ChildAt(i);
        if (!child.IsActive()) continue;
        Rect* rect = Rect::Of(&child);
        // Members of a group are skipped, because LayOut of their root reaches them.
        if (rect && HasLayout(*rect) && &RootOf(*rect) == rect) LayOut(*rect);
        RebuildBelow(child);
    }
}

// ---- Measuring and placing

void Layout::LayOut(Rect& root) {
    for (const Axis axis : {Horizontal, Vertical}) {
        Measure(root, axis);
        Arrange(root, axis);
    }
}

LayoutSizes Layout::Wanted(Rect& rect, Axis axis) {
    // Members are measured first, because the group's WantedSizes below adds up their results.
    if (LayoutGroup* group = rect.beside.layout) group->ForEachMember([&](Rect& member) { Measure(member, axis); });

    LayoutSizes wanted;
    for (const auto& component : rect.GetObject().Components()) {
        const auto* source = component->IsActiveAndEnabled() ? RememberedCast<SizeSource>(*component) : nullptr;
        if (!source) continue;
        const LayoutSizes own = source->WantedSizes(axis);
        wanted = {std::max(wanted.minimum, own.minimum), std::max(wanted.preferred, own.preferred),
                  std::max(wanted.flexible, own.flexible)};
    }
    if (rect.beside.element) wanted = rect.beside.element->LaidOver(wanted, axis);
    // With a minimum of 120 from the LayoutElement and a label that prefers 80, the preferred size
    // becomes 120.
    wanted.preferred = std::max(wanted.preferred, wanted.minimum);
    return wanted;
}

// Elements that fit their content get their new size while measuring, so that a group that doesn't control it already uses it.
void Layout::Measure(Rect& rect, Axis axis) {
    rect.wanted_[axis] = Wanted(rect, axis);
    if (rect.beside.fit && rect.beside.fit->Fits(axis)) rect.Drive(axis, rect.wanted_[axis].preferred);
}

void Layout::Arrange(Rect& rect, Axis axis) {
    LayoutGroup* group = rect.beside.layout;
    if (!group) return;
    group->Arrange(axis);
    // Members follow after their group, because they divide up the size that it has just given
    // them.
    group->ForEachMember([&](Rect& member) { Arrange(member, axis); });
}

}  // namespace tallivar
