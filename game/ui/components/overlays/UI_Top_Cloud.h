#pragma once

#include <vector>

#include "engine/core/Random.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

// Scatters its clouds over its rectangle, one to each cell of a grid.
class KeshCloudParam : public KeshViewParam {
public:
    int row = 5, column = 7;
    float rowHeightOffset = 0, columnWidthOffset = 0;  // how far the outermost cells are pushed outwards, in cells
    std::vector<Ref<Rect>> clouds;                     // column by column

    void RandomPosition();

    static void Describe(Fields<KeshCloudParam>& f);

private:
    void Scatter(Rect& cloud, Vec2 cellCentre, Vec2 cellSize);

    Random dice_;
};

// A sky that closes over the picture, differently each time.
class UI_Top_Cloud : public Overlay<UI_Top_Cloud, KeshCloudParam> {
private:
    void OnShowing(const UIParam& param) override { ViewParam()->RandomPosition(); }
};

}  // namespace tallivar
