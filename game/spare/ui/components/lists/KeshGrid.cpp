/*
 * Puts an object's children into cells, counted line by line, or snaps them to the cells nearest
 * to them. Requests pass through GetChildList, which filters and sorts, to ResetPosition, which
 * computes each place and leaves the move to Put. The enabled state serves as the request flag:
 * RepositionNow sets it, and OnFrame arranges once and clears it. Adding or removing a child
 * arranges the list directly and doesn't raise onReposition.
 */
#include "game/spare/ui/components/lists/KeshGrid.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/Lists.h"
#include "game/spare/presentation/tweens/SpringPosition.h"

namespace tallivar {
namespace {

// A place of 260 with cells of 100 becomes 300. A cell size of 0 or less leaves the place alone
// and avoids a division by zero.
float Snapped(float place, float cell) { return cell > 0 ? Round(place / cell) * cell : place; }

}  // namespace

void KeshGrid::Describe(Fields<KeshGrid>& f) {
    f("offset", &KeshGrid::offset);
    f("arrangement", &KeshGrid::arrangement);
    f("sorting", &KeshGrid::sorting);
    f("pivot", &KeshGrid::pivot);
    f("maxPerLine", &KeshGrid::maxPerLine);
    f("cellWidth", &KeshGrid::cellWidth);
    f("cellHeight", &KeshGrid::cellHeight);
    f("animateSmoothly", &KeshGrid::animateSmoothly);
    f("hideInactive", &KeshGrid::hideInactive);
    f.Operation("RepositionNow", &KeshGrid::RepositionNow);
}
REGISTER(KeshGrid);

void KeshGrid::OnStarted() {
    Reposition(false);
    SetEnabled(false);
}

void KeshGrid::OnFrame() {
    Reposition();
    SetEnabled(false);
}

bool KeshGrid::SortByName(const SceneObject* a, const SceneObject* b) {
    // The letter is taken as unsigned because std::tolower is undefined for negative values other
    // than EOF, which bytes beyond ASCII can have. Digits are compared one by one, so "Item10"
    // comes before "item2".
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    return std::ranges::lexicographical_compare(a->Name(), b->Name(), {}, lower, lower);
}

bool KeshGrid::SortHorizontal(const SceneObject* a, const SceneObject* b) { return a->LocalPosition().x < b->LocalPosition().x; }

bool KeshGrid::SortVertical(const SceneObject* a, const SceneObject* b) { return a->LocalPosition().y > b->LocalPosition().y; }

std::vector<SceneObject*> KeshGrid::GetChildList() {
    std::vector<SceneObject*> children(GetObject().Children().begin(), GetObject().Children().end());
    if (hideInactive) std::erase_if(children, std::not_fn(&SceneObject::IsActiveSelf));
    // Snapping depends on where a child is and not on its rank, so sorting is skipped for it. The
    // sorts are stable: children that compare as equal keep their sibling order, and so do all of
    // them if Sort isn't overridden.
    switch (arrangement == Arrangement::CellSnap ? Sorting::None : sorting) {
        case Sorting::None: break;
        case Sorting::Alphabetic: std::ranges::stable_sort(children, SortByName); break;
        case Sorting::Horizontal: std::ranges::stable_sort(children, SortHorizontal); break;
        case Sorting::Vertical: std::ranges::stable_sort(children, SortVertical); break;
        case Sorting::Custom:
            if (onCustomSort) {
                std::ranges::stable_sort(children, onCustomSort);
            } else {
                Sort(children);
            }
            break;
    }
    return children;
}

SceneObject* KeshGrid::GetChild(int index) { return GetValueFromArray(GetChildList(), index); }

int KeshGrid::GetIndex(const SceneObject* child) {
    const std::vector<SceneObject*> children = GetChildList();
    const auto found = std::ranges::find(children, child);
    return found == children.end() ? -1 : static_cast<int>(found - children.begin());
}

void KeshGrid::AddChild(SceneObject* child) {
    if (!child) return;
    child->SetParent(&GetObject());
    ResetPosition(GetChildList());
}

bool KeshGrid::RemoveChild(const SceneObject* child) {
    std::vector<SceneObject*> children = GetChildList();
    // A child that GetChildList leaves out, such as an inactive one under `hideInactive`, counts
    // as not found, and nothing is moved. After a removal, the next Reposition includes the child
    // again unless the caller has given it another parent.
    if (std::erase(children, child) == 0) return false;
    ResetPosition(children);
    return true;
}

void KeshGrid::Reposition() {
    ResetPosition(GetChildList());
    onReposition.Raise();
}

void KeshGrid::Reposition(bool useSmoothAnim) {
    // The setting is swapped for the duration of the call, so overrides of Reposition and
    // listeners of onReposition see the temporary value.
    const bool usually = std::exchange(animateSmoothly, useSmoothAnim);
    Reposition();
    animateSmoothly = usually;
}

Vec2 KeshGrid::CellOf(int index) const {
    // With 3 per line and cells of 100 by 50, index 5 is the third in the second line: (200, -50)
    // in horizontal and (100, -100) in vertical arrangement. Lines grow downwards, hence the
    // negative height.
    const int inLine = maxPerLine > 0 ? index % maxPerLine : index, line = maxPerLine > 0 ? index / maxPerLine : 0;
    return (arrangement == Arrangement::Horizontal ? Vec2(inLine, line) : Vec2(line, inLine)) * Vec2(cellWidth, -cellHeight);
}

Vec2 KeshGrid::PivotShift(int count) const {
    if (count == 0) return {};
    // An incomplete last line counts as full. Seven children at 3 per line make 3 lines, so the
    // far corner is the cell of index 8: (200, -100) for horizontal cells of 100 by 50. A pivot
    // share of (0.5, 0.5) then shifts the block by (-100, 50). The early return for no children
    // avoids a division by zero.
    const int inFullLine = maxPerLine > 0 ? std::min(count, maxPerLine) : count, lines = (count + inFullLine - 1) / inFullLine;
    const Vec2 farCorner = CellOf(lines * inFullLine - 1);
    const Vec2 share = GetPivotOffset(pivot);
    return -farCorner * Vec2(share.x, 1 - share.y);
}

void KeshGrid::ResetPosition(std::span<SceneObject* const> children) {
    const int count = static_cast<int>(children.size());
    const Vec2 shift = offset + PivotShift(count);
    for (int index = 0; index < count; ++index) {
        SceneObject& child = *children[index];
        const Vec2 nearestCell(Snapped(child.LocalPosition().x, cellWidth), Snapped(child.LocalPosition().y, cellHeight));
        Put(child, (arrangement == Arrangement::CellSnap ? nearestCell : CellOf(index)) + shift);
    }
}

void KeshGrid::Put(SceneObject& child, Vec2 place) const {
    constexpr float strength = 15, near = 0.01f;
    const Vec3 position(place, child.LocalPosition().z);
    if (animateSmoothly && glm::distance(position, child.LocalPosition()) >= near) {
        SpringPosition::Begin(child, position, strength)->ignoreTimeScale = true;
        return;
    }
    // A spring from an earlier animated move could still be running and would pull the child away
    // from the place set here.
    if (SpringPosition* spring = child.Get<SpringPosition>()) spring->SetEnabled(false);
    child.SetLocalPosition(position);
}

}  // namespace tallivar
