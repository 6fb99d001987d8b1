/*
 * Implements three kinds of icons above an object, which differ in how they end. `InitPos` sets
 * the anchor, which `StartShow` and `OnLate` rely on, so it has to come first. `OnLate` then ends
 * the icon if the anchor is gone, or else calls `Follow`. Bubbles end after a time without
 * requests, marks with their tween, and gauges when no new value arrives.
 */
#include "game/battle/feedback/icons/IconKeepShowForms.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/common/Transforms.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/tweens/KeshPlayTween.h"

namespace tallivar {

void IconKeepShowFormBase::InitPos(SceneObject& anchor) {
    anchor_ = anchor;
    // Remembers the count at the start, so that `OnLate` can tell this use of the anchor from a
    // later one.
    anchorDeactivations_ = anchor.Deactivations();
    // Undoes any rotation or scale left from an earlier use of the icon.
    GetObject().SetLocalRotation({});
    GetObject().SetLocalScale(Vec3(1));
    SetPos(anchor.Position());
}

void IconKeepShowFormBase::SetPos(Vec3 worldPos) { PlaceOverWorldPoint(GetObject(), worldPos + IconKeepShowSettting::instance()->offset); }

// Also checks the number of deactivations, because a pooled creature may have been removed and reused within the same frame.
void IconKeepShowFormBase::OnLate() {
    if (!anchor_ || !anchor_->IsActive() || anchor_->Deactivations() != anchorDeactivations_) return EndShow();
    Follow(*anchor_);
}

void IconKeepShowFormBase::Follow(const SceneObject& anchor) { SetPos(anchor.Position()); }

// ---- Bubbles

void AnimationIconShowForm::Describe(Fields<AnimationIconShowForm>& f) {
    f("image_Back", &AnimationIconShowForm::image_Back);
    f("image_Icon", &AnimationIconShowForm::image_Icon);
    f("animController", &AnimationIconShowForm::animController);
}
REGISTER(AnimationIconShowForm);

void AnimationIconShowForm::OnCreated() { animController->onPlayOver.Add(this, &AnimationIconShowForm::EndAfterLastClip); }

void AnimationIconShowForm::StartShow(const IconData& data, UIShowFlag flag) {
    const auto* state = std::get_if<PassiveStateType>(&data);
    if (state && *state != PassiveStateType::Shock && image_Icon) {
        const auto& sprites = IconKeepShowSettting::instance()->emotionDic;
        // A state without an entry keeps the present sprite, but the side is still chosen.
        if (const auto sprite = sprites.find(static_cast<int>(*state)); sprite != sprites.end()) image_Icon->SetSprite(sprite->second);
        ChooseSide(flag);
    }
    if (image_Icon) image_Icon->SetNativeSize();
    currentTime_ = keepTime;
    animController->Play(0);
    // Applies the first pose now, so the bubble doesn't appear in an old one.
    animController->Anim().Sample();
}

void AnimationIconShowForm::ChooseSide(UIShowFlag flag) {
    const Camera* camera = Camera::Main();
    const bool isOnRightHalf = camera && camera->WorldToView(Anchor().Position()).x >= 0.5f;
    // An explicit flag wins over the position. Without one, a bubble on the right half of the
    // screen opens to the left.
    const bool opensLeft = flag == UIShowFlag::left || (flag == UIShowFlag::none && isOnRightHalf);

    Rect& rect = GetObject().Need<Rect>();
    rect.SetPivot({opensLeft ? 1 : 0, rect.Pivot().y});
    // Mirrors only the background, so the icon itself stays readable.
    if (image_Back) SetLocalScaleX(image_Back->GetObject(), opensLeft ? -1 : 1);
}

void AnimationIconShowForm::UpdateShow(const IconData&) {
    currentTime_ = keepTime;
    animController->SetCurrentSpeed(1);
}

void AnimationIconShowForm::Follow(const SceneObject& anchor) {
    IconKeepShowFormBase::Follow(anchor);
    // Once the second clip plays, the time no longer counts, and `EndAfterLastClip` ends the
    // bubble.
    if (animController->CurrentIndex() == 1) return;
    if (currentTime_ > 0) {
        // Without requests, 0.1 s lasts about five frames of 0.02 s at normal speed. After that,
        // the first clip may still finish.
        currentTime_ -= animController->TimeScaleRate() * Time::Delta();
    } else if (const ClipState* clip = animController->CurrentState(); !clip || !clip->IsPlaying()) {
        animController->HasClip(1) ? animController->Play(1) : EndShow();
    }
}

void AnimationIconShowForm::EndAfterLastClip() {
    // The end of the first clip is ignored, because the bubble stays while it is requested.
    if (animController->CurrentIndex() != 0) EndShow();
}

// ---- Marks

void TweenIconShowForm::Describe(Fields<TweenIconShowForm>& f) { f("tween", &TweenIconShowForm::tween); }
REGISTER(TweenIconShowForm);

void TweenIconShowForm::StartShow(const IconData&, UIShowFlag) {
    // Clears the handlers first, since a reused icon would otherwise add `EndShow` again at each
    // start.
    tween->onFinished.Clear();
    tween->onFinished.Add(this, &TweenIconShowForm::EndShow);
    tween->onActivation = ResetOnPlay::RestartTween;
    tween->PlayForward();
}

void TweenIconShowForm::UpdateShow(const IconData& data) {
    if (const Vec3* place = std::get_if<Vec3>(&data)) SetPos(*place);
}

// ---- Gauges

void ValueIconShowForm::Describe(Fields<ValueIconShowForm>& f) { f("image", &ValueIconShowForm::image); }
REGISTER(ValueIconShowForm);

void ValueIconShowForm::UpdateShow(const IconData& data) {
    if (const float* fill = std::get_if<float>(&data)) image->SetFill(*fill);
    // Any request keeps the gauge alive, even one without a number, which leaves the fill as it
    // was.
    lastAskedFrame_ = Time::Frame();
}

void ValueIconShowForm::Follow(const SceneObject&) {
    // A gauge last requested in frame 100 survives frame 101 and ends in frame 102. The spare
    // frame allows for requests that come after this update.
    if (Time::Frame() > lastAskedFrame_ + 1) EndShow();
}

}  // namespace tallivar
