#include "game/battle/feedback/RecordPainter.h"

#include "engine/render/Camera.h"
#include "engine/ui/drawing/Painter.h"

namespace tallivar {

RecordPainter::Projection::Projection(const Viewpoint& view, const Painter& painter)
    : view_(view), origin_(painter.ToScreen({})), pixelsPerUnit_(painter.PixelsPerUnit()) {}

std::optional<RecordPainter::Projection::Place> RecordPainter::Projection::PlaceOf(Vec3 worldPoint, float margin) const {
    const Viewpoint::Spot spot = view_.SpotOf(worldPoint);
    const Vec2 reach = pixelsPerUnit_ * margin;
    if (spot.scale == 0 || !Area{-reach, view_.pixels + reach}.Contains(spot.pixel)) return std::nullopt;
    return Place{(spot.pixel - origin_) / pixelsPerUnit_, spot.scale};
}

void RecordPainter::Paint(Painter& painter) {
    if (const Camera* camera = Camera::Main()) work_(painter, Projection(camera->View(), painter));
}

}  // namespace tallivar
