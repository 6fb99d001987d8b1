#include "game/ui/hub/square/UI_View_OutSide.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/input/touch/TouchManagerExtra.h"
#include "game/input/touch/TouchUIStickImage.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/hub/menu/MenuNeeds.h"
#include "game/ui/hub/options/OptionWindowShortcutGuard.h"
#include "game/ui/hub/options/UI_Win_Option.h"
#include "game/ui/hub/square/Slip.h"
#include "game/world/hub/Walker.h"
#include "game/world/interaction/InteractionManager.h"

namespace tallivar {
namespace {

void OpenOptionWindow(bool openedFromShortcut) { UI_Win_Option::Open(OptionWindowOpenParam::CreateOutside(nullptr, openedFromShortcut)); }

}  // namespace

void KeshOutSideParam::Describe(Fields<KeshOutSideParam>& f) {
    f.Base<KeshViewParam>();
    f("stickImage", &KeshOutSideParam::stickImage);
    f("pauseButton", &KeshOutSideParam::pauseButton);
    f("slip", &KeshOutSideParam::slip);
}
REGISTER(KeshOutSideParam);

std::shared_ptr<UI_View_OutSide> UI_View_OutSide::Instance() { return Visitor::Logic()->Singleton<UI_View_OutSide>("UI_View_OutSide"); }

void ShowSquareView(Walker* hero) {
    const std::shared_ptr<UI_View_OutSide> view = UI_View_OutSide::Instance();
    if (!Visitor::View()->IsCurrentView(view.get())) Visitor::View()->ChangeView(view, std::make_shared<AnimationMotion>());
    view->SetInputReceiver(hero);
}

void SetSquareViewHero(Walker* hero) {
    if (auto* view = Visitor::View()->CurrentViewAs<UI_View_OutSide>()) view->SetInputReceiver(hero);
}

void UI_View_OutSide::OnInitialize() {
    ViewParam()->pauseButton->clicked.Add(this, [] { OpenOptionWindow(false); });
    BindSlip();
}

void UI_View_OutSide::OnShowed() {
    UpdateRunner::instance()->AddUpdateable(this);
    BindTouchControls();
}

void UI_View_OutSide::OnClosing() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void UI_View_OutSide::SetInputReceiver(Ref<Walker> hero) {
    hero_ = hero;
    BindSlip();
}

void UI_View_OutSide::BindSlip() const {
    if (hero_ && ViewParam()) ViewParam()->slip->Follow(hero_->Interaction());
}

void UI_View_OutSide::BindTouchControls() const {
    if (TouchManagerExtra* touch = TouchManagerExtra::CurrentInstance()) touch->SetJoint(ViewParam()->stickImage.Get());
}

void UI_View_OutSide::HandleUpdate(float) {
    if (Visitor::Window()->HasOpened() || IsDialogueRunning()) return;
    if (OptionWindowShortcutGuard::ShouldOpenFromShortcut(0)) OpenOptionWindow(true);
}

}  // namespace tallivar
