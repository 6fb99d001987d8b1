#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/VSBattleManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

bool IsHeroInControl() { return VSBattleManager::IsStartBattle() && VSBattleManager::IsRunning(); }

}  // namespace

void KeshMessageTipParam::Describe(Fields<KeshMessageTipParam>& f) {
    f.Base<KeshWindowParam>();
    f("txtMessage", &KeshMessageTipParam::txtMessage);
    f("plate", &KeshMessageTipParam::plate);
    f("place", &KeshMessageTipParam::place);
    f("placeInFight", &KeshMessageTipParam::placeInFight);
    f("arrivedTime", &KeshMessageTipParam::arrivedTime);
    f.Operation("CloseSelf", &KeshMessageTipParam::CloseSelf);
}
REGISTER(KeshMessageTipParam);

void KeshMessageTipParam::CloseSelf() { UI_Win_MessageTip::Instance()->CloseSelf(); }

void KeshMessageTipParam::OnFrame() { UI_Win_MessageTip::Instance()->CloseOutdatedRefusal(); }

void KeshMessageTipParam::Restart(bool isRepeated) const {
    auto& clip = Need<UIAnimationController>();
    clip.Play(0);
    if (isRepeated) clip.CurrentState()->SetTime(arrivedTime);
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

void UI_Win_MessageTip::ShowTipAt(Vec2 fromCentre, std::string tip) {
    MessageTipUIParam placed(std::move(tip));
    placed.fromCentre = fromCentre;
    if (!Show(std::move(placed))) PlaySound("UITip");
}

void UI_Win_MessageTip::Refuse(std::string reason) {
    MessageTipUIParam refusal(std::move(reason));
    refusal.isRefusedInFight = IsHeroInControl();
    const bool isRepeated = Show(std::move(refusal));
    if (!isRepeated || !IsHeroInControl()) PlaySound("UIRefuse");
}

void UI_Win_MessageTip::MoveLeftOf(Vec2 screenPoint) {
    const std::shared_ptr<UI_Win_MessageTip> window = Instance();
    window->tip_.leftOf = screenPoint;
    if (window->IsOpen()) window->OnShowing(nullptr);
}

// The window is only looked up here, because a question that was answered with the refused press has closed by now.
void UI_Win_MessageTip::CloseOutdatedRefusal() {
    if (!IsOpen() || !tip_.isRefusedInFight) return;
    if (!refusedBy_) refusedBy_ = Visitor::Window()->WindowInCharge();
    const bool hasWindowClosed = refusedBy_ && !refusedBy_->IsOpen();
    if (hasWindowClosed || tip_.isRefusedInFight != IsHeroInControl()) CloseSelf();
}

bool UI_Win_MessageTip::Show(MessageTipUIParam tip) {
    const std::shared_ptr<UI_Win_MessageTip> window = Instance();
    const bool isRepeated = window->IsOpen() && window->tip_.message == tip.message;
    window->tip_ = std::move(tip);
    window->refusedBy_ = nullptr;
    if (!window->IsOpen()) {
        Visitor::Window()->Open(window);
        return false;
    }
    window->OnShowing(nullptr);
    Visitor::Window()->Raise(window.get());
    window->WindowParam()->Restart(isRepeated);
    return isRepeated;
}

void UI_Win_MessageTip::OnShowing(const UIParam& param) {
    if (const auto tip = ParamAs<MessageTipUIParam>(param)) tip_ = *tip;
    const KeshMessageTipParam& parts = *WindowParam();
    SetText(parts.txtMessage, tip_.message);

    // Where no window stands, the floor is as free as in a fight.
    const bool isOnFloor = IsHeroInControl() || !Visitor::Window()->WindowInCharge();
    Vec2 place = isOnFloor ? parts.placeInFight : parts.place, offset;
    if (tip_.fromCentre) place = {0.5f, 0.5f}, offset = *tip_.fromCentre;
    if (tip_.leftOf) place = {0.5f, 0.5f}, offset = Rect::Of(Asset()->Parent())->FromScreen(*tip_.leftOf).value_or(Vec2());
    parts.plate->SetPivot({tip_.leftOf ? 1 : 0.5f, 0.5f});
    parts.Need<Rect>().SetAnchors(place, place);
    parts.Need<Rect>().SetAnchoredPosition(offset);
}

}  // namespace tallivar
