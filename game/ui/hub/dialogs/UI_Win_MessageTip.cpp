/*
 * Shows one short message at a time in a single shared window. The static functions pack text,
 * position and refusing window into a MessageTipUIParam, which Show stores in tip_. An open window
 * is then refilled in place, while a closed one is opened and filled by OnShowing. Both ways end
 * in Present, which restarts the clip and the clock, and OnFrame closes the window when the time
 * is up.
 */
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void KeshMessageTipParam::Describe(Fields<KeshMessageTipParam>& f) {
    f.Base<KeshWindowParam>();
    f("txtMessage", &KeshMessageTipParam::txtMessage);
    f("plate", &KeshMessageTipParam::plate);
    f("place", &KeshMessageTipParam::place);
    f("placeOnFloor", &KeshMessageTipParam::placeOnFloor);
    f("arrivedTime", &KeshMessageTipParam::arrivedTime);
    f("seconds", &KeshMessageTipParam::seconds);
}
REGISTER(KeshMessageTipParam);

void KeshMessageTipParam::Restart(bool isRepeated) {
    // With an arrivedTime of 0.25 and seconds of 2, a repeated message skips its arrival and stays
    // for another 1.75 seconds.
    age_ = isRepeated ? arrivedTime : 0;
    auto& clips = Need<UIAnimationController>();
    clips.Play(0);
    if (ClipState* motion = clips.CurrentState()) motion->SetTime(age_);
}

void KeshMessageTipParam::OnFrame() {
    // Unscaled time lets the message run out even while the game is paused or slowed down.
    age_ += Time::UnscaledDelta();
    UI_Win_MessageTip& window = *UI_Win_MessageTip::Instance();
    if (age_ >= seconds || window.IsOutdatedRefusal()) window.CloseSelf();
}

std::shared_ptr<UI_Win_MessageTip> UI_Win_MessageTip::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_MessageTip>("UI_Win_MessageTip");
}
REGISTER_SCREEN(UI_Win_MessageTip);

void UI_Win_MessageTip::ShowTip(std::string tip) {
    if (!Show(MessageTipUIParam(std::move(tip)))) PlaySound("UITip");
}

void UI_Win_MessageTip::ShowTip(std::string tipId, std::vector<I18n::Parameter> tipParameters) {
    ShowTip(I18n{std::move(tipId), std::move(tipParameters)}.ToLocalization());
}

void UI_Win_MessageTip::Refuse(std::string reason, std::optional<MessagePlace> place) {
    const Ref<KeshWindow> refuser = Visitor::Window()->WindowInCharge();
    const bool isRepeated = Show(MessageTipUIParam(std::move(reason), place, refuser));
    // A repeated refusal is silent only if no window was in charge. Inside a window, each press is
    // heard.
    if (!isRepeated || refuser) PlaySound("UIRefuse");
}

// Tips have no refuser and never become outdated. A refuser that is set but null is outdated once
// some window is in charge.
bool UI_Win_MessageTip::IsOutdatedRefusal() const { return tip_.refuser && *tip_.refuser != Visitor::Window()->WindowInCharge(); }

bool UI_Win_MessageTip::Show(MessageTipUIParam tip) {
    const std::shared_ptr<UI_Win_MessageTip> window = Instance();
    // This has to be compared before tip_ is overwritten. The same text at another place still
    // counts as repeated.
    const bool isRepeated = window->IsOpen() && window->tip_.message == tip.message;
    window->tip_ = std::move(tip);
    if (window->IsOpen()) {
        window->Present(isRepeated);
        Visitor::Window()->Raise(window.get());
    } else {
        Visitor::Window()->Open(window);
    }
    return isRepeated;
}

void UI_Win_MessageTip::OnShowing(const UIParam& param) {
    // Show opens the window without passing the tip along, so the one it has stored in tip_ stays.
    if (const auto tip = ParamAs<MessageTipUIParam>(param)) tip_ = *tip;
    Present(false);
}

void UI_Win_MessageTip::Present(bool isRepeated) const {
    KeshMessageTipParam& parts = *WindowParam();
    SetText(parts.txtMessage, tip_.message);
    parts.Restart(isRepeated);

    const Vec2 usual = Visitor::Window()->WindowInCharge() ? parts.place : parts.placeOnFloor;
    Rect& rect = parts.Need<Rect>();
    rect.SetAnchors(usual, usual);
    rect.SetAnchoredPosition({0, 0});
    // This comes after the anchoring, which would otherwise move the window back. The anchors are
    // set even so, because the window is reused and the last message may have had a place of its
    // own.
    if (tip_.place) parts.GetObject().SetPosition(Vec3(tip_.place->point, 0));
    parts.plate->SetPivot({tip_.place ? tip_.place->part : 0.5f, 0.5f});
}

}  // namespace tallivar
