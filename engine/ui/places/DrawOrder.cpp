/*
 * Keeps a flat list of all that the canvases draw, from back to front, and rebuilds it only when
 * it is asked for after a change. Each reader calls Renew() first, which finds the root canvases
 * if needed and then walks their trees. Every root, and every nested canvas with its own order,
 * opens a layer; the layers are collected in scene order and then joined by drawing order. Entries
 * refer to their groups and clips by an index into the scopes, so both lists belong to the same
 * pass.
 */
#include "engine/ui/places/DrawOrder.h"

#include "engine/core/The.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Visual.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/TreeDepth.h"

namespace tallivar {
namespace {

// Whether the second canvas is now before the first one in their scene. Neither is below the other.
bool HaveChangedPlaces(const Canvas* firstCanvas, const Canvas* secondCanvas) {
    const SceneObject *first = &firstCanvas->GetObject(), *second = &secondCanvas->GetObject();
    if (first->SceneName() != second->SceneName() || Scenes::IsKept(*first) != Scenes::IsKept(*second)) return false;

    // The deeper object climbs until both have the same parent, or none. Then their sibling
    // indices tell which comes first.
    while (first->Parent() != second->Parent()) {
        const SceneObject*& deeper = DepthInTree(*first) > DepthInTree(*second) ? first : second;
        deeper = deeper->Parent();
    }
    return second->SiblingIndex() < first->SiblingIndex();
}

}  // namespace

std::span<const DrawOrder::Entry> DrawOrder::Entries() {
    Renew();
    return entries_;
}

std::span<const DrawOrder::Scope> DrawOrder::Scopes() {
    Renew();
    return scopes_;
}

int DrawOrder::Depth(const Graphic& graphic) {
    Renew();
    // The stored place may date from an earlier list, so the entry found there must still be this
    // graphic. A greater depth is nearer to the front.
    const size_t place = graphic.placeInOrder_;
    const bool counts = place < entries_.size() && entries_[place].graphic == &graphic && entries_[place].takesPointers;
    return counts ? static_cast<int>(place) : -1;
}

void DrawOrder::Invalidate() {
    if (DrawOrder* order = TheIfAny<DrawOrder>()) order->stale_ = true;
}

void DrawOrder::Add(Canvas& canvas) {
    canvases_.push_back(&canvas);
    stale_ = rootsAreStale_ = true;
}

void DrawOrder::Remove(Canvas& canvas) {
    std::erase(canvases_, &canvas);
    stale_ = rootsAreStale_ = true;
}

void DrawOrder::Renew() {
    if (!stale_ && treeVersion_ == Scenes::TreeVersion()) return;
    // The old version is kept to find the roots whose trees have changed since the last renewal.
    const std::uint64_t listedAt = std::exchange(treeVersion_, Scenes::TreeVersion());
    // The flag must be tested first: after Remove(), the old roots may point to canvases that no
    // longer exist, and comparing them would read freed memory.
    if (std::exchange(rootsAreStale_, false) || std::ranges::adjacent_find(roots_, HaveChangedPlaces) != roots_.end()) {
        FindRoots();
        stale_ = true;
    }
    // During a fight objects are created and destroyed in every frame, but hardly ever on a canvas.
    const auto hasChanged = [&](const Canvas* root) { return root->GetObject().TreeVersion() > listedAt; };
    if (std::exchange(stale_, false) || std::ranges::any_of(roots_, hasChanged)) ListAll();
}

void DrawOrder::ListAll() {
    entries_.clear();
    // Scope 0 is the outermost one, and the parent of each root canvas's scope.
    scopes_.assign(1, {});
    layers_.clear();
    for (Canvas* root : roots_) OpenLayer(*root, 0, true);

    // The entries were collected in the order of the scene. Now the layers are sorted by their order.
    std::ranges::sort(layers_, {}, [](const Layer& layer) { return std::pair(layer.order, layer.placeInScene); });
    // Each layer's place in the scene is also its index in the collected lists. With the orders 0,
    // 500 and 0, the layers are joined as 0, 2, 1.
    for (const Layer& layer : layers_) {
        for (const Entry& entry : found_[layer.placeInScene]) {
            if (entry.graphic) entry.graphic->placeInOrder_ = entries_.size();
            entries_.push_back(entry);
        }
    }
}

void DrawOrder::FindRoots() {
    const auto outermost = static_cast<size_t>(std::ranges::count_if(canvases_, &Canvas::IsRoot));
    // The canvases are listed in the order in which they were added, which is enough for a single
    // root. Several need the order of the scene, for which the scene is searched.
    roots_ = outermost > 1 ? Scenes::FindAll<Canvas>() : canvases_;
    std::erase_if(roots_, [](const Canvas* canvas) { return !canvas->IsActiveAndEnabled() || !canvas->IsRoot(); });
}

void DrawOrder::OpenLayer(const Canvas& canvas, int scope, bool takesPointers) {
    const size_t layer = layers_.size();
    layers_.push_back({canvas.OwnOrder().value_or(0), layer});
    // The lists are reused from pass to pass, so there can be more of them than layers; those left
    // over aren't read.
    if (found_.size() == layer) found_.emplace_back();
    found_[layer].clear();
    scopes_.push_back({.parent = scope, .leavesClips = true});
    List(canvas.GetObject(), {layer, static_cast<int>(scopes_.size()) - 1, takesPointers});
}

// The surroundings are passed by value, so that a change made here reaches the object's children
// but not its siblings. As nested canvases can add layers and move the lists, a list is looked up
// by its index each time instead of being held by reference.
void DrawOrder::List(const SceneObject& object, Around around) {
    if (Rect* rect = Rect::Of(&object)) {
        const Rect::Beside& beside = rect->beside;
        // This gives the same result as Canvas::Hits(), but without walking up the parents: the
        // caller passes true for a root, false for a canvas with its own order, and the
        // surrounding value otherwise.
        if (beside.canvas) around.takesPointers = beside.canvas->OwnHits().value_or(around.takesPointers);
        if (beside.group || beside.clip) {
            scopes_.push_back({around.scope, beside.group, beside.clip ? rect : nullptr});
            around.scope = static_cast<int>(scopes_.size()) - 1;
        }
        for (Graphic* graphic : beside.graphics)
            found_[around.layer].push_back({graphic, nullptr, rect, around.scope, around.takesPointers});
    }
    ListVisuals(object, around);
    for (const SceneObject* child : object.Children()) {
        if (!child->IsActiveSelf()) continue;
        const Rect* rect = Rect::Of(child);
        const Canvas* canvas = rect ? rect->beside.canvas : nullptr;
        // A canvas without its own order stays in the surrounding layer, and is drawn in its place
        // among its siblings.
        if (canvas && canvas->OwnOrder()) {
            OpenLayer(*canvas, around.scope, false);
        } else {
            List(*child, around);
        }
    }
}

void DrawOrder::ListVisuals(const SceneObject& object, Around around) {
    // A visual comes after the graphics of its own object and before its children. It has no
    // graphic or rectangle, and takes no pointers.
    for (const auto& component : object.Components()) {
        if (const Visual* visual = RememberedCast<Visual>(*component))
            found_[around.layer].push_back({nullptr, visual, nullptr, around.scope, false});
    }
}

}  // namespace tallivar
