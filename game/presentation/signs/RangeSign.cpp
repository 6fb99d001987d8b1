#include "game/presentation/signs/RangeSign.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/GroundSign.h"

namespace tallivar {

namespace {

// Whether the other sign's edge serves for this one too: it overlaps any part of a lane, the middle of a circle, or nearly all of a sector.
// Only large creatures warn with sectors, and whoever walks round one of them must see where the next one reaches.
bool RunsInto(const GroundSign& sign, const GroundSign& other) {
    const SceneObject& object = sign.GetObject();
    if (sign.shape != GroundSign::Shape::Lane) {
        const auto coversFarEnd = [&](float turn) {
            const float way = 0.8f * sign.radius;
            return other.Covers(object.ToWorld({way * std::sin(turn), 0, way * std::cos(turn)}));
        };
        const float side = 0.4f * Radians(sign.angle);
        return other.Covers(sign.Middle()) && (sign.angle >= 360 || (coversFarEnd(-side) && coversFarEnd(side)));
    }
    const Vec3 start = object.Position(), half = sign.Middle() - start;
    for (float halves = 0; halves <= 2; halves += 0.25f) {
        if (other.Covers(start + halves * half)) return true;
    }
    return false;
}

// Limits the number of visible edges, because those of a whole pack's warnings would cover everything between them.
class RimsOfFrame {
public:
    // Whether the sign overlaps none of this frame's visible edges that is at least as large.
    bool Admit(const GroundSign& sign) {
        if (std::exchange(frame_, Time::Frame()) != Time::Frame()) admitted_.clear();
        const auto isInTheWay = [&](const Ref<const GroundSign>& other) {
            return other && other->Size() >= 0.95f * sign.Size() && RunsInto(sign, *other);
        };
        if (std::ranges::any_of(admitted_, isInTheWay)) return false;
        admitted_.emplace_back(sign);
        return true;
    }

private:
    std::int64_t frame_ = -1;
    std::vector<Ref<const GroundSign>> admitted_;
};

}  // namespace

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
    ShowRim();
}

void RangeSign::ShowRim() {
    if (rim_.empty()) {
        for (GroundSign* each : GetObject().GetAll<GroundSign>()) {
            if (each->rimOf) rim_.emplace_back(each);
        }
    }
    if (rim_.empty()) return;
    const bool isShown = The<RimsOfFrame>().Admit(Sign());
    for (const Ref<GroundSign>& part : rim_) part->SetEnabled(isShown);
}

void RangeSignCircle::SetRadius(float radius) { Sign().radius = radius; }

void RangeSignLine::SetLength(float length, float width) {
    GroundSign& lane = Sign();
    lane.shape = GroundSign::Shape::Lane;
    lane.length = length;
    lane.width = width;
}

}  // namespace tallivar
