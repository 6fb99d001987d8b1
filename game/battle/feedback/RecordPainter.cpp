/*
 * Gives the stored draw function a projection from world points to the painter's units. Each paint
 * builds a new one from the main camera's current view, and the hero's area is calculated once for
 * everything drawn in it.
 */
#include "game/battle/feedback/RecordPainter.h"

#include "engine/render/Camera.h"
#include "engine/ui/drawing/Painter.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"

namespace tallivar {

RecordPainter::Projection::Projection(const Viewpoint& view, const Painter& painter)
    : view_(view), origin_(painter.ToScreen({})), pixelsPerUnit_(painter.PixelsPerUnit()) {
    const Area aroundFeet{{-1.1f, -1.1f}, {1.1f, 2.8f}};  // in metres
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const std::optional<Place> feet = hero && hero->GetObject().IsActive() ? PlaceOf(hero->Position(), 0) : std::nullopt;
    if (!feet) return;
    // With 100 pixels per metre and 2 pixels per unit, a metre is 50 units, so the area reaches 55
    // units to each side of the feet.
    const Vec2 metre = feet->nearness / pixelsPerUnit_;
    hero_ = {feet->point + aroundFeet.min * metre, feet->point + aroundFeet.max * metre};
}

float RecordPainter::Projection::AlphaBesideHero(Vec2 point) const {
    if (!hero_) return 1;
    // The centre of the area gives 0 and the middle of each side gives 1, where the alpha is (1 -
    // 0.85) / 0.4 = 0.375.
    const float onEllipse = glm::length(hero_->ShareAt(point) * 2.f - 1.f);
    return InverseLerp(0.85f, 1.25f, onEllipse);
}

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
