#include "game/ui/battle/hud/UI_View_Battle.h"

#include <memory>

#include "engine/core/Log.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/timeline/GameTimelineManager.h"
#include "game/battle/timeline/TimelineManager.h"
#include "game/common/Phone.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/enums/MessageType.h"
#include "game/input/bindings/InputCenter.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/run/VSBattleManager.h"
#include "game/story/talks/DialogueSystem.h"
#include "game/ui/battle/cards/ComMainAttribute.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/battle/flow/UI_Win_SecneEnter.h"
#include "game/ui/battle/hud/KeshBattleParam.h"
#include "game/ui/battle/hud/panels/DamageDetailUI.h"
#include "game/ui/battle/hud/panels/ImportentTargetUI.h"
#include "game/ui/battle/hud/panels/RoleInfoShow.h"
#include "game/ui/battle/hud/panels/UITargetingInstructions.h"
#include "game/ui/battle/hud/rows/BuffRows.h"
#include "game/ui/battle/status/UI_Win_CharacterStatus.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/options/OptionWindowOpenParam.h"
#include "game/ui/hub/options/OptionWindowShortcutGuard.h"
#include "game/ui/hub/options/UI_Win_Option.h"

namespace tallivar {

namespace {

constexpr float cutsceneTipInterval = 2;

bool IsInCutscene() {
    const GameTimelineManager* timelines = GameTimelineManager::CurrentInstance();
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    return (timelines && timelines->IsPlayingCutscene()) || (hero && hero->timelineManager && hero->timelineManager->HasActiveTimeline());
}

bool CanOpenBattleMenus() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    return hero && !hero->IsDead() && VSBattleManager::IsStartBattle() && !IsInCutscene();
}

void OpenBattleOptions(bool openedFromShortcut) {
    if (CanOpenBattleMenus()) UI_Win_Option::Open(OptionWindowOpenParam::CreateBattle(nullptr, openedFromShortcut));
}

void ReportBuffLayers(const BuffEntity& buff) {
    const AchievementContext report{
        .eventType = AchievementEventType::AddBuff, .inBattle = true, .intParam = buff.buffID, .intParam1 = buff.CurrentBufflayer()};
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS, report);
    Visitor::EventCenter()->PostEvent(ON_BUFF_CHANGED);
}

}  // namespace

std::shared_ptr<UI_View_Battle> UI_View_Battle::Instance() {
    return Visitor::Logic()->Singleton<UI_View_Battle>(isPhone ? "UI_View_Battle_Mobile" : "UI_View_Battle");
}
REGISTER_SCREEN(UI_View_Battle);

void UI_View_Battle::OnInitialize() {
    ViewParam()->pauseButton->clicked.Add(this, [] { OpenBattleOptions(false); });
    ViewParam()->roleInfoButton->clicked.Add(this, &UI_View_Battle::OpenStatus);
}

void UI_View_Battle::OnShowing(const UIParam&) {
    KeshBattleParam& parts = *ViewParam();
    parts.switchTrans->SetActive(false);
    parts.timeUI->ChangeAllVisibleState(false);
    parts.ClearFocusOnButtons();
    parts.BindTouchControls();
    UpdateRunner::instance()->AddUpdateable(this);
    InitView();
}

void UI_View_Battle::OnClosing() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    bindings_.clear();
    ViewParam()->FollowReceiver(nullptr);
    ViewParam()->ClearFocusOnButtons();
    ViewParam()->targetInstruUI->ResetAll();
}

void UI_View_Battle::InitView() {
    bindings_.clear();
    if (!ViewParam()) return;
    KeshBattleParam& parts = *ViewParam();
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    parts.roleInfo->GetObject().SetActive(hero != nullptr);
    parts.expBar->SetActive(hero != nullptr);
    parts.FollowReceiver(HeroInputReceiver());
    if (!hero) return;

    parts.roleInfo->InitShow(*hero->status);
    parts.damageDetailUI->Init();
    parts.listBattleBuff->Refresh();
    parts.comMainAttribute->ShowHero();
    parts.comMainAttribute->SnapAllToTarget();
    RelayBuffsOf(*hero->buffManager);
    SetCurrentCoinNum(0);
    // The current character has no InputReceiver.
    if (!HeroInputReceiver()) Log::Warning("UI_View_Battle 未找到当前角色的 InputReceiver");
}

void UI_View_Battle::RelayBuffsOf(BuffManager& buffs) {
    bindings_.push_back(buffs.onBuffAddWithLayer.Add([](BuffEntity& buff, int addLayer) {
        ReportBuffLayers(buff);
        Visitor::EventCenter()->PostEvent(ON_PLAYER_ADD_BUFF, &buff, addLayer);
    }));
    bindings_.push_back(buffs.onBuffLayerChanged.Add([](BuffEntity& buff) { ReportBuffLayers(buff); }));
    bindings_.push_back(buffs.onBuffRemove.Add([] { Visitor::EventCenter()->PostEvent(ON_BUFF_CHANGED); }));
}

void UI_View_Battle::SetCurrentCoinNum(int count) {
    if (count < 0 || count == coinNum_) return;
    OnCoinNumChange.Raise(coinNum_, count);
    coinNum_ = count;
}

void UI_View_Battle::HandleUpdate(float deltaTime) {
    if (IsDialogueRunning()) return;
    // The title of a room takes the hero's controls, but has no use for the shortcuts.
    const WindowManager& windows = *Visitor::Window();
    if (!windows.HasInputBlocker() || dynamic_cast<UI_Win_SecneEnter*>(windows.WindowInCharge())) ReadShortcuts();

    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) return;
    KeshBattleParam& parts = *ViewParam();
    parts.roleInfo->SetHPNum(*hero->status);
    parts.roleInfo->UpdateHPShow(deltaTime);
    const auto whole = [&](CharacterStatusType type) { return static_cast<int>(hero->status->FinalValue(type)); };
    parts.comMainAttribute->SetValue(whole(CharacterStatusType::strength), whole(CharacterStatusType::agility),
                                     whole(CharacterStatusType::intellect));
}

void UI_View_Battle::ReadShortcuts() {
    const bool wantsOptions = OptionWindowShortcutGuard::ShouldOpenFromShortcut(0);
    if (IsInCutscene()) {
        if (!wantsOptions || Time::UnscaledNow() < nextCutsceneTipTime_) return;
        nextCutsceneTipTime_ = Time::UnscaledNow() + cutsceneTipInterval;
        return UI_Win_NoticeTips::Show(MessageType::SettingsAreUnavailableDuringCutscenes);
    }
    ViewParam()->ClearFocusOnButtons();
    if (wantsOptions) return OpenBattleOptions(true);
    if (InputCenter::IsActionDown(0, InputActionId::PauseStatus)) OpenStatus();
}

void UI_View_Battle::OpenStatus() const {
    if (ViewParam()->offersStatus && CanOpenBattleMenus()) UI_Win_CharacterStatus::Open();
}

// ---- Functions for the run

void PrepareBattleView() {
    const std::shared_ptr<UI_View_Battle> view = UI_View_Battle::Instance();
    Visitor::View()->IsCurrentView(view.get()) ? view->InitView() : Visitor::View()->ChangeView(view);
}

int BattleViewCoinNum() { return HasBattleView() ? UI_View_Battle::Instance()->CurrentCoinNum() : 0; }

void SetBattleViewCoinNum(int count) {
    if (HasBattleView()) UI_View_Battle::Instance()->SetCurrentCoinNum(count);
}

}  // namespace tallivar
