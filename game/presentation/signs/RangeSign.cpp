#include "game/presentation/signs/RangeSign.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/GroundSign.h"

namespace tallivar {

REGISTER(RangeSignCircle);
REGISTER(RangeSignLine);
REGISTER(RangeSignBox);

GroundSign& RangeSign::Sign() {
    if (!sign_) sign_ = GetObject().InChildren<GroundSign>(Inactive::Too);
    if (!sign_) sign_ = GetObject().Add<GroundSign>();
    return *sign_;
}

void RangeSign::SetColor(Colour colour) { Sign().colour = colour; }

void RangeSign::SetAngle(Vec3 angles) { GetObject().SetLocalAngles(angles); }

void RangeSign::Restart(float life) {
    timer = 0;
    lifeTime = life;
    fillTime.reset();
    if (sign_ || life > 0) Sign().fill = 0;
}

void RangeSign::OnLate() {
    if (const float full = fillTime.value_or(lifeTime); full > 0) Sign().fill = Clamp01(timer / full);
}

void RangeSignCircle::SetRadius(float radius) { Sign().radius = radius; }

void RangeSignLine::SetLength(float length, float width) {
    GroundSign& lane = Sign();
    lane.shape = GroundSign::Shape::Lane;
    lane.length = length;
    lane.width = width;
}

}  // namespace tallivar
