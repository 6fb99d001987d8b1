// A fixed grid of copies of one object, on the stage or anywhere else. Columns count to the right, rows downwards.
#pragma once

#include <type_traits>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/SceneObject.h"
#include "game/Framework/components/BaseObject.h"
#include "game/Framework/components/KeshPoint2.h"
#include "game/common/geometry/KeshDirection.h"

namespace tallivar {

// All of such a grid that doesn't depend on what its cells hold.
class InstanceGrid : public BaseObject {
public:
    int hCount = 1, vCount = 1;
    Vec2 size{1}, space{0.1f};
    Ref<SceneObject> prefab;  // it must stand elsewhere; without one the cells stay empty
    bool autoCreate = true;   // builds at its start
    bool UpdateNow = false;   // builds in its next frame

    // Destroys all children, also those that it hasn't made, and builds anew.
    void ReCreat();
    Event<> On_CreateCompleteHandle;

    // From a cell to its place; the grid's own rotation and scale play no part. `fix` moves a cell outside the grid to its edge
    Vec3 GetLocalPosition(KeshPoint2 cell, bool fix = true) const;
    Vec3 GetPosition(KeshPoint2 cell, bool fix = true) const;
    void SetLocalPosition(KeshPoint2 cell, SceneObject& target) const { target.SetLocalPosition(GetLocalPosition(cell)); }
    // And back
    KeshPoint2 GetIndexByPosition(Vec3 position, bool fix = true) const { return glm::floor(Vec2(GetFloatIndexByPosition(position, fix))); }
    KeshPoint2 GetFloatIndexByPosition(Vec3 position, bool fix = true) const;

    // Neighbours may lie outside the grid
    static KeshPoint2 GetLeft(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(-1, 0); }
    static KeshPoint2 GetRight(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(1, 0); }
    static KeshPoint2 GetUp(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(0, -1); }
    static KeshPoint2 GetDown(KeshPoint2 cell) { return Whole(cell) + KeshPoint2(0, 1); }
    static KeshPoint2 GetPointByDirection(KeshPoint2 cell, KeshDirection direction);

    // Edges
    KeshPoint2 GetLeftMost(int y) const { return KeshPoint2(0, y); }
    KeshPoint2 GetRightMost(int y) const { return KeshPoint2(hCount - 1, y); }
    KeshPoint2 GetUpMost(int x) const { return KeshPoint2(x, 0); }
    KeshPoint2 GetDownMost(int x) const { return KeshPoint2(x, vCount - 1); }
    KeshPoint2 FixIndex(KeshPoint2 cell) const { return Clamped(Whole(cell)); }
    bool CheckOutSide(KeshPoint2 cell) const;

    // Puts an object into a cell of the grid, or with null empties it. One that isn't what the cells hold is logged and left out.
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

// Keeps of each copy its component T, or the copy itself.
template <class T>
class KeshInstanceList : public InstanceGrid {
public:
    // Null outside the grid, and before it is built.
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
