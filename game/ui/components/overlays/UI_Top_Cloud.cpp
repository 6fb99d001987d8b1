/*
 * Spreads clouds over a grid, with `RandomPosition` finding the centre of each cell and `Scatter`
 * varying place, tilt, scale and drawing order around it.
 */
#include "game/ui/components/overlays/UI_Top_Cloud.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/NamedScreens.h"

namespace tallivar {

REGISTER_SCREEN(UI_Top_Cloud);

void KeshCloudParam::Describe(Fields<KeshCloudParam>& f) {
    f.Base<KeshViewParam>();
    f("row", &KeshCloudParam::row);
    f("column", &KeshCloudParam::column);
    f("rowHeightOffset", &KeshCloudParam::rowHeightOffset);
    f("columnWidthOffset", &KeshCloudParam::columnWidthOffset);
    f("clouds", &KeshCloudParam::clouds);
}
REGISTER(KeshCloudParam);

void KeshCloudParam::RandomPosition() {
    const Rect* sky = Rect::Of(&GetObject());
    // With a single row or column, `counts - 1` below would be a division by zero.
    if (!sky || row < 2 || column < 2 || std::ssize(clouds) < row * column) {
        return Log::Warning("{0} needs two rows, two columns and a cloud for each cell.", ObjectName());
    }
    const Vec2 counts(column, row), cellSize = sky->Size() / counts, spread(columnWidthOffset, rowHeightOffset);
    for (int index = 0; index < row * column; ++index) {
        // Counts down the columns: with 5 rows, index 7 is column 1, row 2.
        const Vec2 cell(index / row, index % row);
        // Runs from -spread at the first cell to +spread at the last. With 7 columns and an offset
        // of 0.5, column 0 moves by -0.5, column 3 stays and column 6 moves by 0.5.
        const Vec2 outwards = spread * (cell * 2.f / (counts - 1.f) - 1.f);
        if (clouds[index]) Scatter(*clouds[index], cellSize * (cell + 0.5f + outwards) - sky->Size() / 2.f, cellSize);
    }
}

void KeshCloudParam::Scatter(Rect& cloud, Vec2 cellCentre, Vec2 cellSize) {
    SceneObject& object = cloud.GetObject();
    object.SetSiblingIndex(dice_.Range(0, GetObject().ChildCount()));
    object.SetActive(true);
    cloud.SetAnchoredPosition(cellCentre + cellSize * Vec2{dice_.Range(-0.5f, 0.5f), dice_.Range(-0.5f, 0.5f)});
    object.SetAngles({0, 0, dice_.Range(-4.f, 4.f)});
    object.SetLocalScale({dice_.Range(0.9f, 1.1f), dice_.Range(0.9f, 1.1f), 1});
}

}  // namespace tallivar
