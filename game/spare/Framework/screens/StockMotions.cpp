/*
 * Plays the motions with which a screen opens (`forward`) and closes. `TweenedUIMotion` stops
 * older tweens, gets a new one from the subclass through `Begin`, and finishes when it ends.
 * `TestUIMotion` switches a state machine instead and waits for the event at the end of its
 * animation. Without anything to play, both finish at once.
 */
#include "game/spare/Framework/screens/StockMotions.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/drawing/Group.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {
namespace {

Tween FadeWhole(Group& group, bool in, float seconds) {
    KillTweens(group);
    // Starts from the full opposite value, even if an interrupted fade had stopped halfway.
    group.SetAlpha(in ? 0 : 1);
    return Fade(group, in ? 1 : 0, seconds);
}

}  // namespace

// Ends the tween of an interrupted motion first, because it would disturb the new one and end it too early.
void TweenedUIMotion::OnPlayHandle(bool forward) {
    tween_.Kill();
    SceneObject* screen = Content() ? Content()->Asset() : nullptr;
    if (screen) KillTweens(*screen);
    tween_ = screen ? Begin(*screen, forward) : Tween();
    // A `Begin` without a tween, such as a fade without a group, must still finish, as no tween
    // will report the end.
    if (!tween_) return Finish();
    tween_.Target(*screen).Then(this, &BaseUIMotion::Finish);
}

Tween FadeUIMotion::Begin(SceneObject& screen, bool forward) {
    if (Group* group = screen.Get<Group>()) return FadeWhole(*group, forward, 0.5f);
    Log::Info("未找到CanvasGroup，无法播放Tween");  // there is no group to fade
    return {};
}

Tween FallUIMotion::Begin(SceneObject& screen, bool forward) {
    // Twice the screen's height, for example 2160 at 1080. Opening falls from +2160 to 0, closing
    // from the current position to -2160.
    const float drop = 2.f * static_cast<float>(The<Screen>().Size().y);
    if (forward) screen.SetLocalPosition({0, drop, 0});
    Vec3 end = screen.LocalPosition();
    end.y = forward ? 0 : -drop;

    const Sequence fall = Sequence().Append(MoveLocal(screen, end, duration));
    // Joined, so the fade runs during the fall and not after it.
    if (Group* group = screen.Get<Group>()) fall.Join(FadeWhole(*group, forward, duration));
    return fall;
}

Tween PopUpUIMotion::Begin(SceneObject& screen, bool forward) {
    screen.SetLocalScale(Vec3(forward ? 0 : 1));
    // ElasticOut swings past its goal before it settles. On closing that would make the scale
    // negative, whereas CubicOut stops at 0.
    return Scale(screen, Vec3(forward ? 1 : 0), duration).Ease(forward ? Ease::ElasticOut : Ease::CubicOut);
}

void TestUIMotion::OnPlayHandle(bool forward) {
    StateMachine* machine = Content() ? Content()->GetComponent<StateMachine>() : nullptr;
    if (!machine) return Finish();
    // Without this, each replay would add another listener.
    Visitor::EventCenter()->RemoveListenersOf(this);
    Visitor::EventCenter()->AddListener(ANIMATION_END, this, &TestUIMotion::OnAnimationEnd);
    machine->SetBool("IsOpen", forward);
}

void TestUIMotion::OnAnimationEnd() {
    // The event center is shared, so the event can arrive while this motion isn't playing.
    if (IsRunning()) Finish();
}

}  // namespace tallivar
