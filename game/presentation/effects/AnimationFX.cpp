/*
 * Lets a clip controller do the playing for an effect: a reset restarts clip 0, and speed and time
 * scale are passed on to the controller. Without a controller these are skipped, but a reset still
 * reaches the base class and its further effects. The second effect only adds a position for its
 * material.
 */
#include "game/presentation/effects/AnimationFX.h"

#include <algorithm>

#include "engine/animation/clips/Clip.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"
#include "game/presentation/clips/AnimationController.h"

namespace tallivar {

void AnimationFX::Describe(Fields<AnimationFX>& f) {
    f.Base<FXBase>();
    f("animController", &AnimationFX::animController);
}
REGISTER(AnimationFX);

void AnimationFX::OnCreated() {
    FXBase::OnCreated();
    if (!animController) animController = GetObject().InChildren<AnimationController>(Inactive::Too);
}

bool AnimationFX::EndsByItself() const {
    if (!animController || !animController->HasClip(0)) return false;
    // Events are matched by the hash of their name. FXBase asks this before it plans an end for an
    // effect on an inactive object.
    return std::ranges::count(animController->clips[0]->events, NameHash("ReleaseOver"), &KeyedEvent::hash) > 0;
}

// Sampled at once, because the first frame could otherwise show the end of the last play.
void AnimationFX::ResetFX() {
    if (animController && animController->autoPlay && animController->HasClip(0)) {
        animController->Play(0);
        animController->Anim().Sample();
    }
    FXBase::ResetFX();
}

void AnimationFX::ControlSpeed(float speed) {
    if (animController) animController->SetCurrentSpeed(speed);
}

void AnimationFX::SetTimeScale(std::optional<float> scale, int priority) {
    // Goes to the controller instead of the effect's own ITimeScaleObj part, because the
    // controller plays the animation.
    if (animController) animController->SetTimeScale(scale, priority);
}

void ExtraHPHitFX::Describe(Fields<ExtraHPHitFX>& f) {
    f.Base<AnimationFX>();
    f("artRenderer", &ExtraHPHitFX::artRenderer);
}
REGISTER(ExtraHPHitFX);

void ExtraHPHitFX::SetRimTarPos(Vec3 localPosition) {
    constexpr ValueName tarPosStr = "_TarPos";
    // A position of (2, 0, 1) is written as (2, 0, 1, 1).
    if (artRenderer) artRenderer->Material().Set(tarPosStr, Vec4(localPosition, 1));
}

}  // namespace tallivar
