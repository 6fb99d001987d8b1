/*
 * Finds the control to focus next by comparing screen boxes, with rows weighted above columns.
 * Each usable control gets a distance or is dropped for lying in the wrong direction. The nearest
 * one that also passes the ray check receives the focus.
 */
#include "game/services/panels/RowFocus.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Area.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/places/Rect.h"
#include "game/ui/focus/FocusMarks.h"
#include "game/ui/focus/SelectFormsManager.h"

namespace tallivar {
namespace {

// Returns nothing if the control isn't in this direction.
std::optional<float> DistanceByRows(const Area& from, const Area& to, Vec2 direction) {
    constexpr float rowBeforeColumn = 100;
    const Vec2 way = to.Centre() - from.Centre();
    // The smaller height decides, so a tall control doesn't swallow its neighbours: heights of 40
    // and 100 give 20.
    const float halfRow = std::min(from.Size().y, to.Size().y) / 2;
    if (std::abs(direction.x) > std::abs(direction.y)) {
        // Left and right stay in the row: the centres may differ in height by less than `halfRow`.
        return std::abs(way.y) < halfRow && way.x * direction.x > 0 ? std::optional(std::abs(way.x)) : std::nullopt;
    }
    // A row 40 away with an offset of 300 scores 4300 and beats a row 80 away straight ahead with
    // 8000. A zero direction finds nothing.
    return way.y * direction.y > halfRow * std::abs(direction.y) ? std::optional(std::abs(way.y) * rowBeforeColumn + std::abs(way.x))
                                                                 : std::nullopt;
}

}  // namespace

bool MoveFocusByRows(const SceneObject& form, Vec2 direction) {
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    if (!focused || !focused->GetObject().IsWithin(form)) return false;
    // The boxes compared below must reflect layout changes that are still pending.
    Layout::UpdateNow();
    std::vector<std::pair<float, Selectable*>> found;
    for (Selectable* element : form.AllInChildren<Selectable>()) {
        if (element == focused || !element->IsUsable() || !The<FocusMarks>().MayTakeFocus(*element)) continue;
        const auto distance = DistanceByRows(focused->GetRect().ScreenBox(), element->GetRect().ScreenBox(), direction);
        if (distance) found.emplace_back(*distance, element);
    }
    std::ranges::stable_sort(found, {}, &std::pair<float, Selectable*>::first);
    // The ray check runs in order of distance and stops at the first success. Equal distances keep
    // the order of the children.
    const auto next =
        std::ranges::find_if(found, [](const auto& entry) { return SelectFormsManager::CheckSelectRayEnable(*entry.second); });
    if (next == found.end()) return false;
    SelectFormsManager::CurrentSelectMoveChange(*next->second, direction);
    return true;
}

}  // namespace tallivar
