#pragma once

#include <vector>

#include "engine/core/Random.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

// The clouds of an overlay. `RandomPosition` scatters them over this object's rectangle, one for each cell of a grid.
class KeshCloudParam : public KeshViewParam {
public:
    int row = 5, column = 7;
    float rowHeightOffset = 0, columnWidthOffset = 0;  // distance by which the outermost cells are moved outwards, in cells
    std::vector<Ref<Rect>> clouds;                     // the clouds in the grid, column by column

    void RandomPosition();

    static void Describe(Fields<KeshCloudParam>& f);

private:
    void Scatter(Rect& cloud, Vec2 cellCentre, Vec2 cellSize);

    Random dice_;
};

// Clouds that cover the screen, in a different arrangement each time.
class UI_Top_Cloud : public Overlay<UI_Top_Cloud, KeshCloudParam> {
private:
    void OnShowing(const UIParam& param) override { ViewParam()->RandomPosition(); }
};

}  // namespace tallivar
