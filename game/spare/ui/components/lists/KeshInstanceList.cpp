/*
 * Fills an object with a grid of prefab copies and remembers one object for each cell, in rows_ by
 * y and then x. ReCreat runs the whole build: it clears the old children, resets rows_, creates
 * the cells one by one and then announces the end. The remaining methods look up cells, or convert
 * between cells and positions by means of the pitch.
 */
#include "game/spare/ui/components/lists/KeshInstanceList.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/common/SceneObjects.h"

namespace tallivar {

void InstanceGrid::Describe(Fields<InstanceGrid>& f) {
    f("hCount", &InstanceGrid::hCount);
    f("vCount", &InstanceGrid::vCount);
    f("size", &InstanceGrid::size);
    f("space", &InstanceGrid::space);
    f("prefab", &InstanceGrid::prefab);
    f("autoCreate", &InstanceGrid::autoCreate);
    f("UpdateNow", &InstanceGrid::UpdateNow);
}
REGISTER(InstanceList);

// ---- Building

void InstanceGrid::OnStart() {
    if (autoCreate) ReCreat();
}

void InstanceGrid::OnFrame() {
    // The flag is cleared before the build, so one request leads to one build, and a request made
    // during the build is kept for the next frame.
    if (std::exchange(UpdateNow, false)) ReCreat();
}

void InstanceGrid::ReCreat() {
    ReadyCreat();
    CleanChildren(&GetObject());
    // The rows must have their new size before the first cell is created, because Hold doesn't
    // extend them. Negative counts become 0 and give an empty grid.
    rows_.assign(std::max(vCount, 0), std::vector<Ref<Object>>(std::max(hCount, 0)));
    for (int y = 0; y < vCount; ++y) {
        for (int x = 0; x < hCount; ++x) OnCreat(x, y);
    }
    CreatComplete();
    On_CreateCompleteHandle.Raise();
}

void InstanceGrid::OnCreat(int x, int y) {
    if (!prefab) return;
    SceneObject& copy = Instance(*prefab, &GetObject());
    copy.SetName(Format("{0}_{1}", x, y));
    SetLocalPosition(KeshPoint2(x, y), copy);
    SetGameObject(&copy, KeshPoint2(x, y));
    IsCreated(copy, x, y);
}

// ---- Cells

// Checks the rows too, because `hCount` and `vCount` may have changed since the last build.
bool InstanceGrid::IsBuilt(KeshPoint2 cell) const {
    // If `hCount` was raised from 3 to 5 without a new build, a cell with x = 4 is inside the
    // grid, but its row has just 3 entries. The test of y comes first, so there is a first row to
    // measure, and all rows have its length.
    return !CheckOutSide(cell) && cell.IntY() < std::ssize(rows_) && cell.IntX() < std::ssize(rows_.front());
}

Object* InstanceGrid::Held(KeshPoint2 cell) const { return IsBuilt(cell) ? rows_[cell.IntY()][cell.IntX()].Get() : nullptr; }

void InstanceGrid::Hold(KeshPoint2 cell, const SceneObject* object, Object* part, std::string_view partName) {
    // After this error the cell keeps what it held before. Passing neither an object nor a part
    // empties the cell, and a cell beyond the built rows makes `at` throw.
    if (object && !part) return Log::Error("在该对象未找到组件{0}", partName);  // the object lacks this component
    rows_.at(cell.IntY()).at(cell.IntX()) = part;
}

bool InstanceGrid::CheckOutSide(KeshPoint2 cell) const {
    return cell.IntX() < 0 || cell.IntX() >= hCount || cell.IntY() < 0 || cell.IntY() >= vCount;
}

KeshPoint2 InstanceGrid::GetPointByDirection(KeshPoint2 cell, KeshDirection direction) {
    switch (direction) {
        case KeshDirection::left: return GetLeft(cell);
        case KeshDirection::right: return GetRight(cell);
        case KeshDirection::up: return GetUp(cell);
        case KeshDirection::down: return GetDown(cell);
        case KeshDirection::none: break;
    }
    return {};
}

// ---- Positions

Vec3 InstanceGrid::GetLocalPosition(KeshPoint2 cell, bool fix) const { return {Vec2(fix ? FixIndex(cell) : Whole(cell)) * Pitch(), 0}; }

// Only this object's position is added, so the result fits the copies as long as the object and
// its parents are neither rotated nor scaled. GetFloatIndexByPosition relies on the same.
Vec3 InstanceGrid::GetPosition(KeshPoint2 cell, bool fix) const { return {Vec2(GetLocalPosition(cell, fix) + GetObject().Position()), 0}; }

KeshPoint2 InstanceGrid::GetFloatIndexByPosition(Vec3 position, bool fix) const {
    // Reverses GetPosition: with a pitch of 50, a point 125 away from the object gives 2.5.
    const Vec2 cell = Vec2(position - GetObject().Position()) / Pitch();
    return fix ? Clamped(cell) : KeshPoint2(cell);
}

}  // namespace tallivar
