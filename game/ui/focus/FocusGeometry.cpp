/*
 * Answers the geometric questions of the focus search: where an element is, whether it can be seen
 * at a point, how far it is in a direction, and whether it is drawn too far back. In each case an
 * element's own role is preferred to the general calculation.
 */
#include "game/ui/focus/FocusGeometry.h"

#include "engine/core/The.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/pointers/Hits.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/focus/FocusMarks.h"

namespace tallivar {
namespace {

constexpr float cosineOfWidestAngle = 0.5f;

// A search calls this for every element of a page. Most of them are buttons, which have no roles, so the cast is skipped.
template <class Role>
const Role* OwnRole(const Selectable& element) {
    // Compares the exact type, so classes derived from Button still get the cast and can have
    // roles.
    return typeid(element) == typeid(Button) ? nullptr : dynamic_cast<const Role*>(&element);
}

}  // namespace

RectData SelectPosHelper::GetBaseRectData(const Rect& rect) {
    const Area box = rect.ScreenBox();
    return {box, box.Centre(), box.Centre()};
}

RectData SelectPosHelper::GetRectData(const Selectable& element) {
    if (const auto* own = OwnRole<IGetRect>(element)) return own->GetRectData();
    const RectData whole = GetBaseRectData(element.GetRect());
    const auto* slider = OwnRole<Slider>(element);
    if (!slider || !slider->handle) return whole;

    // The box and followPos come from the handle, but distances are measured from the middle of
    // the control, so they don't change with the slider's value.
    RectData data = GetBaseRectData(*slider->handle);
    data.centerPos = whole.centerPos;
    return data;
}

Vec2 SelectPosHelper::EdgePoint(const RectData& data, Vec2 direction) {
    if (IsNoDirection(direction)) direction = {0, -1};
    const Vec2 half = data.info.Size() * 0.5f;
    // Decides which edge the line reaches first, by cross-multiplying instead of dividing. A box
    // of 100 x 40 with direction (1, 1) is left through the top, at followPos + (20, 20). The test
    // for y == 0 keeps a box without height from dividing by zero below.
    const bool leavesBySide = direction.y == 0 || half.x * std::abs(direction.y) < half.y * std::abs(direction.x);
    const Axis axis = leavesBySide ? Horizontal : Vertical;
    return data.followPos + direction * (half[axis] / std::abs(direction[axis]));
}

bool SelectRayCheck::RayCheck(const Selectable& element, Vec2 point) {
    if (Group::AlphaOf(element.GetObject()) == 0) return false;
    const auto* own = OwnRole<IRayCheck>(element);
    // An own test only knows the element, so the modal window is checked in addition. Other
    // elements must be the one that is hit at the point.
    return own ? own->RayCheck(point) && !LiesBehindModalWindow(element) : Selectable::At(point) == &element;
}

bool SelectRayCheck::LiesBehindModalWindow(const Selectable& element) {
    const KeshWindow* window = Visitor::Window() ? Visitor::Window()->WindowInCharge() : nullptr;
    if (!window || !window->IsModal() || !window->Asset() || element.GetObject().IsWithin(*window->Asset())) return false;
    const Graphic* firstOfWindow = window->Asset()->InChildren<Graphic>();
    const Graphic* own = element.target ? element.target.Get() : element.GetObject().InChildren<Graphic>();
    return firstOfWindow && (!own || Depth(*own) < Depth(*firstOfWindow));
}

std::optional<float> SelectDisCheck::AngleCheckDis(Vec2 itemPos, Vec2 selectPos, Vec2 direction) {
    const Vec2 way = itemPos - selectPos;
    const float distance = glm::length(way);
    // Compares the cosine without normalising, so the direction can have any length. For direction
    // (1, 0), an offset of (3, 4) passes with 3 >= 2.5 and gives 5, while (1, 2) fails with 1 <
    // 1.12.
    if (glm::dot(way, direction) < cosineOfWidestAngle * distance * glm::length(direction)) return std::nullopt;
    return distance;
}

std::optional<float> SelectDisCheck::GetDis(const Selectable& element, Vec2 itemPos, Vec2 selectPos, Vec2 direction) {
    if (const auto* own = OwnRole<IGetDis>(element)) return own->GetDis(itemPos, selectPos, direction);
    if (The<FocusMarks>().Has(element, FocusMark::Default)) return glm::distance(itemPos, selectPos);
    return AngleCheckDis(itemPos, selectPos, direction);
}

bool SelectDepthCheck::CheckDepth(const Selectable& element, std::optional<int> floor) {
    if (!floor) return false;
    if (!element.Interactable()) return true;
    if (const auto* role = element.Get<ICheckDepth>()) return role->CheckDepth(*floor);
    // An element exactly at the floor can still have the focus. One without a target graphic
    // can't.
    return !element.target || Depth(*element.target) < *floor;
}

}  // namespace tallivar
