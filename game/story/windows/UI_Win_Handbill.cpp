/*
 * Slides a handbill between a point of the world and its resting place, in step with the window's
 * clip, and turns it over on request. Show passes the point and a closing callback in the
 * parameter. OnShowing converts the point to a position in the interface and starts the slide,
 * OnLate moves the sheet along, and OnClosing sends it back the same way before it runs the
 * callback.
 */
#include "game/story/windows/UI_Win_Handbill.h"

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/ScreenPoints.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/components/motion/AnimationMotion.h"

namespace tallivar {

void KeshHandbillParam::Describe(Fields<KeshHandbillParam>& f) {
    f.Base<KeshWindowParam>();
    f("goRect", &KeshHandbillParam::goRect);
    f("btnFlip", &KeshHandbillParam::btnFlip);
    f("btnClose", &KeshHandbillParam::btnClose);
    f("animController", &KeshHandbillParam::animController);
}
REGISTER(KeshHandbillParam);
REGISTER_SCREEN(UI_Win_Handbill);

void KeshHandbillParam::Slide(Vec2 from, Vec2 to) {
    from_ = from;
    to_ = to;
    goRect->SetAnchoredPosition(from);
}

void KeshHandbillParam::OnLate() {
    const ClipState* motion = Need<AnimationController>().CurrentState();
    // The clip's progress drives the slide. At 0.2 s of a 0.5 s clip the share is 0.4, so a slide
    // from (100, 50) to (0, 0) stands at (60, 30). Without a playing clip the share is 1 and the
    // sheet rests at its target.
    const float share = motion && motion->IsPlaying() ? Clamp01(motion->Time() / motion->Length()) : 1;
    goRect->SetAnchoredPosition(from_ + (to_ - from_) * share);
}

void UI_Win_Handbill::Show(Vec3 worldPos, std::function<void()> onClosing) {
    const auto origin = std::make_shared<HandbillUIParam>(worldPos);
    origin->onClosing = std::move(onClosing);
    Visitor::Window()->Open(Instance(), std::make_shared<AnimationMotion>(), origin);
}

void UI_Win_Handbill::OnInitialize() {
    Parts().btnFlip->clicked.Add(this, [this] { ChangeHandbill(!showsBack_); });
    Parts().btnClose->clicked.Add(this, [this] { CloseSelf(); });
}

void UI_Win_Handbill::OnShowing(const UIParam& param) {
    oriPos_ = {};
    if (const auto origin = ParamAs<HandbillUIParam>(param)) {
        // A point that can't be converted falls back to the slide's own target, so the handbill
        // then appears without moving.
        oriPos_ = Parts().goRect->ParentRect()->FromScreen(WorldToScreenPos(origin->worldPos)).value_or(Vec2());
        onClosing_ = origin->onClosing;
    }
    Parts().Slide(oriPos_, {});
    // Brings back the front if the back was left showing. The test avoids a needless clip and
    // sound.
    if (showsBack_) ChangeHandbill(false);
}

void UI_Win_Handbill::OnClosing() {
    Parts().Slide({}, oriPos_);
    // Emptied before the call, so the callback runs once per showing, and one that opens the
    // handbill again doesn't lose its new callback.
    if (const std::function<void()> onClosing = std::exchange(onClosing_, nullptr)) onClosing();
}

void UI_Win_Handbill::ChangeHandbill(bool showsBack) {
    showsBack_ = showsBack;
    Parts().animController->Play(showsBack ? 1 : 0);
    PlaySound("UITip");
}

bool UI_Win_Handbill::TryHandleConfirm() {
    ChangeHandbill(!showsBack_);
    return true;
}

bool UI_Win_Handbill::TryHandleCancelAction() {
    CloseSelf();
    return true;
}

}  // namespace tallivar
