// A fixed grid of copies of one object, in the world or on the interface. Columns count to the right, rows downwards.
#pragma once

#include <type_traits>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/components/BaseObject.h"
#include "game/common/geometry/KeshDirection.h"
#include "game/spare/Framework/components/KeshPoint2.h"

namespace tallivar {

// The part of the grid that doesn't depend on the type of its cells.
class InstanceGrid : public BaseObject {
public:
    int hCount = 1, vCount = 1;
    Vec2 size{1}, space{0.1f};
    Ref<SceneObject> prefab;  // must not be one of this object's children; without it the cells stay empty
    bool autoCreate = true;   // whether the copies are created at the start
    bool UpdateNow = false;   // creates all copies again in the next frame, once

    // Destroys all children, including those that the grid hasn't created, and builds the grid again.
    void ReCreat();
    Event<> On_CreateCompleteHandle;

    // The position of a cell relative to the grid's object, and in the world. The latter ignores that object's rotation and scale. With
    // `fix`, a cell outside the grid is replaced by the nearest one inside
    Vec3 GetLocalPosition(KeshPoint2 cell, bool fix = true) const;
    Vec3 GetPosition(KeshPoint2 cell, bool fix = true) const;
    void SetLocalPosition(KeshPoint2 cell, SceneObject& target) const { target.SetLocalPosition(GetLocalPosition(cell)); }
    // The cell at a position in the world. With `fix`, a position outside the grid gives the nearest cell
    KeshPoint2 GetIndexByPosition(Vec3 position, bool fix = true) const { return glm::floor(Vec2(GetFloatIndexByPosition(position, fix))); }
    KeshPoint2 GetFloatIndexByPosition(Vec3 position, bool fix = true) const;

    // Neighbours, which may be outside the grid
    static KeshPoint2 GetLeft(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(-1, 0); }
    static KeshPoint2 GetRight(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(1, 0); }
    static KeshPoint2 GetUp(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(0, -1); }
    static KeshPoint2 GetDown(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(0, 1); }
    static KeshPoint2 GetPointByDirection(KeshPoint2 cell, KeshDirection direction);

    // The cells at the ends of a row or column, the nearest cell inside the grid, and whether a cell is outside
    KeshPoint2 GetLeftMost(int y) const { return KeshPoint2(0, y); }
    KeshPoint2 GetRightMost(int y) const { return KeshPoint2(hCount - 1, y); }
    KeshPoint2 GetUpMost(int x) const { return KeshPoint2(x, 0); }
    KeshPoint2 GetDownMost(int x) const { return KeshPoint2(x, vCount - 1); }
    KeshPoint2 FixIndex(KeshPoint2 cell) const { return Clamped(Whole(cell)); }
    bool CheckOutSide(KeshPoint2 cell) const;

    // Puts an object into a cell, or empties the cell if it is null. An object without the component that the cells need is logged and
    // ignored.
    virtual void SetGameObject(SceneObject* object, KeshPoint2 cell) = 0;

    void OnFrame() override;
    static void Describe(Fields<InstanceGrid>& f);

protected:
    void OnStart() override;
    virtual void ReadyCreat() {}
    virtual void OnCreat(int x, int y);
    virtual void IsCreated(SceneObject& object, int x, int y) {}
    virtual void CreatComplete() {}

    Object* Held(KeshPoint2 cell) const;
    void Hold(KeshPoint2 cell, const SceneObject* object, Object* part, std::string_view partName);

private:
    static KeshPoint2 Whole(KeshPoint2 cell) { return KeshPoint2(cell.IntX(), cell.IntY()); }
    KeshPoint2 Clamped(Vec2 cell) const { return glm::max(glm::min(cell, Vec2(hCount - 1, vCount - 1)), 0.f); }
    Vec2 Pitch() const { return (size + space) * Vec2(1, -1); }
    bool IsBuilt(KeshPoint2 cell) const;

    std::vector<std::vector<Ref<Object>>> rows_;
};

// A grid that gives access to component T of each copy, or to the copy itself.
template <class T>
class KeshInstanceList : public InstanceGrid {
public:
    // Returns what is in a cell. Null outside the grid, and before the grid is built.
    T* GetGameObject(KeshPoint2 cell) const { return static_cast<T*>(Held(cell)); }

    void SetGameObject(SceneObject* object, KeshPoint2 cell) override {
        if constexpr (std::is_same_v<T, SceneObject>) {
            Hold(cell, object, object, "");
        } else {
            Hold(cell, object, object ? object->Get<T>() : nullptr, NameOf<T>());
        }
    }
};

class InstanceList : public KeshInstanceList<SceneObject> {};

}  // namespace tallivar
