/*
 * Animates an icon in one of two ways: a flight to a slot, or a short rise above a module. The
 * caller runs `Init`, then `StartFly` or `ShowStackedAt`, and then `Advance` in each frame until
 * it returns false. `goal_` selects the way, as it is set only for a flight.
 */
#include "game/ui/battle/hud/rows/ComFlyBuffIcon.h"

#include <algorithm>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComFlyBuffIcon::Describe(Fields<ComFlyBuffIcon>& f) {
    f("icon", &ComFlyBuffIcon::icon);
    f("countText", &ComFlyBuffIcon::countText);
    f("duration", &ComFlyBuffIcon::duration);
    f("easing", &ComFlyBuffIcon::easing);
    f("stackedYCurve", &ComFlyBuffIcon::stackedYCurve);
    f("stackedRise", &ComFlyBuffIcon::stackedRise);
    f("stackedPopScale", &ComFlyBuffIcon::stackedPopScale);
}
REGISTER(ComFlyBuffIcon);

// Icons are used again, so this undoes the transparency and scale that `Float` left behind, and
// restarts the clock.
void ComFlyBuffIcon::Init(AssetRef<Sprite> sprite, int addLayers) {
    icon->SetSprite(std::move(sprite));
    SetText(countText, "+{0}", std::max(addLayers, 1));
    GetObject().GetOrAdd<Group>().SetAlpha(1);
    GetObject().SetLocalScale(Vec3(1));
    time_ = 0;
}

void ComFlyBuffIcon::StartFly(const SceneObject& module, SceneObject& buffSlot) {
    start_ = module.Position();
    goal_ = buffSlot;
    GetObject().SetPosition(start_);
}

void ComFlyBuffIcon::ShowStackedAt(const SceneObject& module, float lifetime, Vec2 offset) {
    start_ = module.ToWorld(Vec3(offset, 0));
    // A reused icon can still hold the slot of its last flight, which would make `Advance` fly
    // there.
    goal_ = nullptr;
    lifetime_ = lifetime;
    GetObject().SetPosition(start_);
}

// The slot's position is read in every frame, because a new slot has no final position until the next layout.
bool ComFlyBuffIcon::Advance(float deltaTime) {
    time_ += deltaTime;
    if (!goal_) return Float();
    // Unclamped, so an easing curve that exceeds 1 can carry the icon past the slot.
    GetObject().SetPosition(LerpUnclamped(start_, goal_->Position(), easing.Evaluate(InverseLerp(0, duration, time_))));
    return time_ < duration;
}

bool ComFlyBuffIcon::Float() {
    // A quarter of the lifetime, but at most 0.12 seconds: a lifetime of 0.8 gives 0.12, and 0.4
    // gives 0.1.
    const float popTime = std::min(0.25f * lifetime_, 0.12f);
    const float scale = time_ < popTime ? Lerp(1.f, stackedPopScale, time_ / popTime) : 1;
    const float progress = InverseLerp(popTime, popTime + lifetime_, time_);
    // Positions are in world space, so the rise is multiplied by the parent's scale.
    const float rise = stackedRise * GetObject().Parent()->Scale().y * stackedYCurve.Evaluate(progress);
    GetObject().SetLocalScale({scale, scale, 1});
    GetObject().SetPosition(start_ + Vec3(0, rise, 0));
    // The quotient is above 1 until a progress of 0.4, then falls to 0 at the end. At 0.7 it is
    // 0.5.
    Need<Group>().SetAlpha((1 - progress) / 0.6f);
    // The pop comes on top of the lifetime: 0.8 seconds take 0.92 in all.
    return time_ < popTime + lifetime_;
}

}  // namespace tallivar
