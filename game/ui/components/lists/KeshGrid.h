#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/common/geometry/Vectors.h"

namespace tallivar {

// Sets its children out in rows or columns, or snaps each to its nearest cell. It does that in its first frame and when it is asked to,
// and is switched off in between.
class KeshGrid : public Component {
public:
    enum class Arrangement { Horizontal, Vertical, CellSnap };
    enum class Sorting { None, Alphabetic, Horizontal, Vertical, Custom };

    // The cells. The pivot is the point of the whole block that lies on the grid's own object; 0 a line means no limit.
    Arrangement arrangement = Arrangement::Horizontal;
    KeshPivot pivot = KeshPivot::TopLeft;
    int maxPerLine = 0;
    float cellWidth = 1, cellHeight = 1;
    Vec2 offset;
    bool animateSmoothly = false;

    // Who stands in them, and in which order. Each comparison answers whether `a` comes first.
    bool hideInactive = false;
    Sorting sorting = Sorting::None;
    std::function<bool(const SceneObject* a, const SceneObject* b)> onCustomSort;
    static bool SortByName(const SceneObject* a, const SceneObject* b);
    static bool SortHorizontal(const SceneObject* a, const SceneObject* b);
    static bool SortVertical(const SceneObject* a, const SceneObject* b);
    std::vector<SceneObject*> GetChildList();
    SceneObject* GetChild(int index);
    int GetIndex(const SceneObject* child);

    // Both set the others out anew. A removed child stays a child, for the caller to take away.
    void AddChild(SceneObject* child);
    bool RemoveChild(const SceneObject* child);

    // At once, or in the next frame.
    virtual void Reposition();
    void Reposition(bool useSmoothAnim);
    void RepositionNow() { SetEnabled(true); }
    Event<> onReposition;

    void OnStarted() override;
    void OnFrame() override;
    static void Describe(Fields<KeshGrid>& f);

protected:
    // The custom order, if there is no `onCustomSort`.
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
