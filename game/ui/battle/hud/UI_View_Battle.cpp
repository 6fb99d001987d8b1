#include "game/ui/battle/hud/UI_View_Battle.h"

#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/run/VSBattleManager.h"
#include "game/input/touch/TouchManagerExtra.h"
#include "game/input/touch/TouchUIStickImage.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/options/OptionWindowOpenParam.h"
#include "game/ui/hub/options/OptionWindowShortcutGuard.h"
#include "game/ui/hub/options/UI_Win_Option.h"
#include "game/ui/hub/options/pages/LeaveFlows.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

namespace {

// Null unless the battle view is the current one.
KeshBattleParam* CurrentBattleParam() {
    const UI_View_Battle* view = Visitor::View() ? Visitor::View()->CurrentViewAs<UI_View_Battle>() : nullptr;
    return view ? view->ViewParam().Get() : nullptr;
}

void OpenBattleOptions(bool openedFromShortcut) {
    const bool isFighting = VSBattleManager::IsStartBattle() && VSBattleManager::instance()->CanOpenBattleFlowWindow();
    if (isFighting) UI_Win_Option::Open(OptionWindowOpenParam::CreateBattle(nullptr, openedFromShortcut));
}

}  // namespace

void KeshBattleParam::Describe(Fields<KeshBattleParam>& f) {
    f.Base<KeshViewParam>();
    f("hud", &KeshBattleParam::hud);
    f("wavePanel", &KeshBattleParam::wavePanel);
    f("waveText", &KeshBattleParam::waveText);
    f("timeText", &KeshBattleParam::timeText);
    f("healthFill", &KeshBattleParam::healthFill);
    f("healthText", &KeshBattleParam::healthText);
    f("stickImage", &KeshBattleParam::stickImage);
    f("pauseButton", &KeshBattleParam::pauseButton);
    f("switchTrans", &KeshBattleParam::switchTrans);
}
REGISTER(KeshBattleParam);

std::shared_ptr<UI_View_Battle> UI_View_Battle::Instance() { return Visitor::Logic()->Singleton<UI_View_Battle>("UI_View_Battle"); }
REGISTER_SCREEN(UI_View_Battle);

void UI_View_Battle::OnInitialize() {
    ViewParam()->pauseButton->clicked.Add(this, [] { OpenBattleOptions(false); });
}

void UI_View_Battle::OnShowing(const UIParam&) {
    for (const Ref<SceneObject>& part : {ViewParam()->hud, ViewParam()->wavePanel, ViewParam()->switchTrans}) part->SetActive(false);
    UpdateRunner::instance()->AddUpdateable(this);
    BindTouchControls();
    ShowHealth();
}

void UI_View_Battle::OnClosing() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void UI_View_Battle::BindTouchControls() const {
    if (TouchManagerExtra* touch = TouchManagerExtra::CurrentInstance()) touch->SetJoint(ViewParam()->stickImage.Get());
}

void UI_View_Battle::HandleUpdate(float) {
    ShowHealth();
    if (!Visitor::Window()->HasInputBlocker() && OptionWindowShortcutGuard::ShouldOpenFromShortcut(0)) OpenBattleOptions(true);
}

void UI_View_Battle::ShowHealth() const {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) return;
    const auto whole = [](float value) { return static_cast<int>(std::ceil(std::max(value, 0.f))); };
    ViewParam()->healthFill->SetFill(hero->status->HPRATE());
    SetText(ViewParam()->healthText, "{0}/{1}", whole(hero->status->HP()), whole(hero->status->MaxHP()));
}

// What play asks of it

void PrepareBattleView() {
    if (!HasBattleView()) Visitor::View()->ChangeView(UI_View_Battle::Instance());
}

bool HasBattleView() { return CurrentBattleParam() != nullptr; }

void ShowBattleHud(bool show) {
    if (KeshBattleParam* view = CurrentBattleParam()) view->hud->SetActive(show);
}

void ShowWavePanel(bool show) {
    if (KeshBattleParam* view = CurrentBattleParam()) view->wavePanel->SetActive(show);
}

void ShowWaveNumber(int wave) {
    if (KeshBattleParam* view = CurrentBattleParam()) RefreshByCustomData(view->waveText, wave);
}

void ShowWaveTime(float seconds) {
    if (KeshBattleParam* view = CurrentBattleParam()) SetText(view->timeText, "{0}", static_cast<int>(seconds));
}

void ShowRoomTransition(bool show) {
    if (KeshBattleParam* view = CurrentBattleParam()) view->switchTrans->SetActive(show);
}

int BattleViewCoinNum() { return HasBattleView() ? UI_View_Battle::Instance()->CurrentCoinNum() : 0; }

void SetBattleViewCoinNum(int count) {
    if (HasBattleView()) UI_View_Battle::Instance()->SetCurrentCoinNum(count);
}

void HideRoomOfBattleView() {
    if (RoomCreateForm* room = HasBattleView() ? VSBattleManager::currentRoom() : nullptr) room->GetObject().SetActive(false);
}

}  // namespace tallivar
