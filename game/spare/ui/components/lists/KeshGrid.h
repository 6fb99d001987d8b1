#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/common/geometry/Vectors.h"

namespace tallivar {

// Arranges its children in rows or columns, or snaps each to the nearest cell. It does so in its first frame and on request, and is
// disabled in between.
class KeshGrid : public Component {
public:
    enum class Arrangement { Horizontal, Vertical, CellSnap };
    enum class Sorting { None, Alphabetic, Horizontal, Vertical, Custom };

    // Cells. The pivot is the point of the whole block that is put on this object's position. A `maxPerLine` of 0 means no limit.
    Arrangement arrangement = Arrangement::Horizontal;
    KeshPivot pivot = KeshPivot::TopLeft;
    int maxPerLine = 0;
    float cellWidth = 1, cellHeight = 1;
    Vec2 offset;
    bool animateSmoothly = false;

    // The children and their order. Each comparison returns whether `a` comes before `b`.
    bool hideInactive = false;
    Sorting sorting = Sorting::None;
    std::function<bool(const SceneObject* a, const SceneObject* b)> onCustomSort;
    static bool SortByName(const SceneObject* a, const SceneObject* b);
    static bool SortHorizontal(const SceneObject* a, const SceneObject* b);
    static bool SortVertical(const SceneObject* a, const SceneObject* b);
    std::vector<SceneObject*> GetChildList();
    SceneObject* GetChild(int index);
    int GetIndex(const SceneObject* child);

    // Add and remove a child, and arrange the children again. A removed child keeps its parent until the caller changes it.
    void AddChild(SceneObject* child);
    bool RemoveChild(const SceneObject* child);

    // `Reposition` arranges the children at once, `RepositionNow` in the next frame.
    virtual void Reposition();
    void Reposition(bool useSmoothAnim);
    void RepositionNow() { SetEnabled(true); }
    Event<> onReposition;

    void OnStarted() override;
    void OnFrame() override;
    static void Describe(Fields<KeshGrid>& f);

protected:
    // Sorts in custom order if `onCustomSort` isn't set.
    virtual void Sort(std::vector<SceneObject*>& children) {}
    virtual void ResetPosition(std::span<SceneObject* const> children);

private:
    Vec2 CellOf(int index) const;
    Vec2 PivotShift(int count) const;
    void Put(SceneObject& child, Vec2 place) const;
};
ENUM_NAMES(KeshGrid::Arrangement, Horizontal, Vertical, CellSnap);
ENUM_NAMES(KeshGrid::Sorting, None, Alphabetic, Horizontal, Vertical, Custom);

}  // namespace tallivar
