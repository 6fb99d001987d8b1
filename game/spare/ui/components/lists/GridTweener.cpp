/*
 * Lines up an object's active children in each frame and keeps room among them for dragged items.
 * Reposition walks the line twice: first to set the object's length, then to move each child to
 * the place that PlaceAt derives from that length, so the two passes can't be swapped. The drag
 * methods leave the other children where they are and edit gaps_, and the next Reposition opens or
 * closes the room.
 */
#include "game/spare/ui/components/lists/GridTweener.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

// A gliding child stops when it is closer than this to its place.
constexpr float restingDistance = 5;

}  // namespace

void GridTweener::Describe(Fields<GridTweener>& f) {
    f("pivot", &GridTweener::pivot);
    f("padding", &GridTweener::padding);
    f("spacing", &GridTweener::spacing);
    f("isReverse", &GridTweener::isReverse);
    f("hasTween", &GridTweener::hasTween);
    f("speed", &GridTweener::speed);
    f("hasCurve", &GridTweener::hasCurve);
    f("curve", &GridTweener::curve);
    f("intensity", &GridTweener::intensity);
    f("sideSize", &GridTweener::sideSize);
}
REGISTER(HorizontalGridTweener);
REGISTER(VerticalGridTweener);

// ---- Arranging

// Calls the visitor for each active child with the distance of its middle from the start. Returns the length of the line.
template <class Visit>
float GridTweener::WalkLine(Visit visit) const {
    const SceneObject& object = GetObject();
    float cursor = padding[2 * along_];
    // Goes one step past the last child so that a gap at the end is counted too. With paddings of
    // 10, a spacing of 5 and children of 100 and 60, the visitor gets 60 and 145, and the length
    // is 185.
    for (int index = 0; index <= object.ChildCount(); ++index) {
        for (const auto& [item, gapIndex] : gaps_) {
            if (item && gapIndex == index) cursor += item->SizeDelta()[along_] + spacing;
        }
        Rect* child = index < object.ChildCount() ? Rect::Of(&object.ChildAt(index)) : nullptr;
        if (!child || !child->GetObject().IsActiveSelf()) continue;
        visit(*child, cursor + child->SizeDelta()[along_] / 2);
        cursor += child->SizeDelta()[along_] + spacing;
    }
    return cursor - spacing + padding[2 * along_ + 1];
}

void GridTweener::Reposition() {
    Vec2 size = GetRect().SizeDelta();
    size[along_] = WalkLine([](Rect&, float) {});
    GetRect().SetSizeDelta(size);
    WalkLine([this](Rect& child, float distance) { MoveChild(child, PlaceAt(distance)); });
}

Vec2 GridTweener::PlaceAt(float distance) const {
    const Rect& line = GetRect();
    // Places are measured from the line's pivot. For a length of 185 and a pivot of 0.5, a row
    // from the left starts at -92.5, and a row from the right starts at 92.5 and subtracts the
    // distances.
    const float start = ((Direction() > 0 ? 0 : 1) - line.Pivot()[along_]) * line.SizeDelta()[along_];
    Vec2 place(0);
    place[along_] = start + distance * Direction();
    if (!hasCurve || !line.ParentRect()) return place;

    const float half = line.ParentRect()->Size()[along_] / 2;
    place[1 - along_] = curve.Evaluate(InverseLerp(-half, half, line.AnchoredPosition()[along_] + place[along_])) * intensity;
    return place;
}

void GridTweener::MoveChild(Rect& child, Vec2 place) const {
    child.SetAnchors(GetRect().Pivot(), GetRect().Pivot());
    // Makes up for a child whose own pivot isn't the wanted point. With `pivot` at 0.5, a child of
    // width 100 and pivot 0 goes 50 to the left of the place, which puts its middle there.
    const Vec2 target = place + (child.Pivot() - pivot) * child.SizeDelta(), now = child.AnchoredPosition();
    if (!hasTween) return child.SetAnchoredPosition(target);
    if (glm::distance(now, target) >= restingDistance) child.SetAnchoredPosition(Lerp(now, target, Time::Delta() * speed));
}

// ---- Dragging

bool GridTweener::CheckItemIn(const Rect& item) const {
    const Vec2 offset = item.GetObject().Position() - GetObject().Position();
    const Vec2 zone = (GetRect().SizeDelta() + Vec2(0, sideSize)) * GetObject().Scale().x;
    const float below = zone.y * GetRect().Pivot().y;
    return std::abs(offset.x) < zone.x / 2 && offset.y > -below && offset.y < zone.y - below;
}

void GridTweener::DisposeItem(Rect& item) {
    if (!CheckItemIn(item)) return RemoveItem(item);
    const std::span<SceneObject* const> children = GetObject().Children();
    const auto comesLater = [&](const SceneObject* child) {
        return (child->Position() - item.GetObject().Position())[along_] * Direction() > 0;
    };
    // If no child comes later, the index equals the number of children, which WalkLine takes as a
    // gap at the end.
    AddItem(item, static_cast<int>(std::ranges::find_if(children, comesLater) - children.begin()));
}

void GridTweener::AddItem(Rect& item, int index) {
    std::erase_if(gaps_, [](const auto& gap) { return !gap.first; });
    item.SetAnchors(GetRect().Pivot(), GetRect().Pivot());
    gaps_[item] = index;
}

bool GridTweener::AddItemToChild(Rect& item) {
    if (!gaps_.contains(item) || !CheckItemIn(item)) return false;
    const int index = gaps_[item];
    // The parent is set first because the sibling index counts among the new parent's children.
    // Until RemoveItem is called, WalkLine makes room for the item as a child and for its gap as
    // well.
    item.GetObject().SetParent(&GetObject());
    item.GetObject().SetSiblingIndex(index);
    return true;
}

std::vector<Ref<Rect>> GridTweener::GetIndexItem(int index) const {
    std::vector<Ref<Rect>> items;
    for (const auto& [item, gapIndex] : gaps_) {
        if (item && gapIndex == index) items.push_back(item);
    }
    return items;
}

}  // namespace tallivar
