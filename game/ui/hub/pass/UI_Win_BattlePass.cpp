/*
 * Fills the battle pass window with a tab for each unlocked pass and borrows the selected pass's
 * own template as the panel. OnShowing collects and sorts the passes into tabs_, then
 * SelectBattlePass swaps panel_ and has RefreshTabs rewrite the tab list. Clicks on tabs and
 * TryHandleTab go through SelectBattlePass too, so selectedIndex_, the highlighted tab and the
 * panel change together. A RefreshBattlePassWin command rewrites the tabs and the panel in place,
 * without sorting again or borrowing a new template.
 */
#include "game/ui/hub/pass/UI_Win_BattlePass.h"

#include <algorithm>
#include <tuple>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/pass/ComBattlePassInstance.h"
#include "game/ui/hub/purse/ComTopBar.h"

namespace tallivar {

void ComBattlePassEntry::Describe(Fields<ComBattlePassEntry>& f) {
    f.Base<UIButton>();
    f("icon", &ComBattlePassEntry::icon);
    f("txtName", &ComBattlePassEntry::txtName);
    f("txtLevel", &ComBattlePassEntry::txtLevel);
    f("ctrlLevelMax", &ComBattlePassEntry::ctrlLevelMax);
    f("ctrlSelected", &ComBattlePassEntry::ctrlSelected);
}
REGISTER(ComBattlePassEntry);

void KeshBattlePassParam::Describe(Fields<KeshBattlePassParam>& f) {
    f.Base<KeshWindowParam>();
    f("comTopBar", &KeshBattlePassParam::comTopBar);
    f("listBattlePass", &KeshBattlePassParam::listBattlePass);
    f("parentInstance", &KeshBattlePassParam::parentInstance);
    f("btnClose", &KeshBattlePassParam::btnClose);
}
REGISTER(KeshBattlePassParam);

std::shared_ptr<UI_Win_BattlePass> UI_Win_BattlePass::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_BattlePass>("UI_Win_BattlePass");
}
REGISTER_SCREEN(UI_Win_BattlePass);

void UI_Win_BattlePass::OnInitialize() {
    Bind(Parts().btnClose, [this] { CloseSelf(); });
}

void UI_Win_BattlePass::OnShowing(const UIParam&) {
    Parts().comTopBar->InitTopBar();
    tabs_.clear();
    for (BattlePassData& pass : BattlePassManager::Instance()->Passes()) {
        if (pass.IsUnlocked()) tabs_.push_back(&pass);
    }
    // False sorts before true, so passes that can still level up come first, then lower levels,
    // and the id settles ties. For example, level 4 with id 2, level 1 with id 7 and a finished
    // pass with id 1 are listed as 7, 2, 1. The order stays until the next OnShowing, so a tab
    // doesn't jump when its pass gains a level.
    std::ranges::sort(tabs_, {},
                      [](const BattlePassData* pass) { return std::tuple(!pass->CanLevelUp(), pass->CurrentLevel, pass->battlePassID); });
    SelectBattlePass(0);
}

void UI_Win_BattlePass::OnClosed() { ReturnPassTemplate(panel_); }

void UI_Win_BattlePass::OnCmd(const UIEvent& command) {
    if (command.cmd != UICMD::RefreshBattlePassWin || !panel_) return;
    RefreshTabs();
    panel_->Refresh();
    EnsureFocus();
}

void UI_Win_BattlePass::SelectBattlePass(int index) {
    // The focus is dropped before the old panel goes back, because it may rest on an element of
    // that panel.
    ClearOwnFocus();
    ReturnPassTemplate(panel_);
    // The upper limit is applied last, so an empty list gives -1: max(0, 0) is 0, and min(0, -1)
    // is -1. std::clamp can't be used for this, since its lower limit must not exceed the upper
    // one. With 3 tabs, index 7 becomes 2.
    selectedIndex_ = std::min(std::max(index, 0), static_cast<int>(tabs_.size()) - 1);
    RefreshTabs();
    if (selectedIndex_ < 0) return;

    BattlePassData& pass = *tabs_[selectedIndex_];
    panel_ =
        dynamic_cast<ComBattlePassInstance*>(BorrowPassTemplate(pass.Define()->battlePassComponentPath, Parts(), *Parts().parentInstance));
    if (panel_) panel_->RefreshByBattlePassData(pass, true);
    if (IsShowed()) EnsureFocus();
}

void UI_Win_BattlePass::RefreshTabs() {
    Parts().listBattlePass->Rebuild(static_cast<int>(tabs_.size()), [this](int index, SceneObject& item) {
        const BattlePassData& pass = *tabs_[index];
        auto& tab = item.Need<ComBattlePassEntry>();
        ShowIconNamed(tab.icon, pass.Define()->icon);
        SetText(tab.txtName, ToLocalizeStr(pass.Define()->name));
        SetText(tab.txtLevel, ToLocalizeStr("125_8", pass.CurrentLevel));
        tab.ctrlLevelMax->SetSelectedIndex(pass.IsMaxLevel());
        tab.ctrlSelected->SetSelectedIndex(index == selectedIndex_);
        // The index is captured by value. It stays right because tabs_ changes only in OnShowing,
        // which rebuilds this list through SelectBattlePass.
        Bind(&EnsurePrimaryButton(tab), [this, index] { SelectBattlePass(index); });
    });
}

// ---- Keys and gamepad

bool UI_Win_BattlePass::TryHandleNavigation(Vec2 direction) { return panel_ && HubWindow::TryHandleNavigation(direction); }
bool UI_Win_BattlePass::TryHandleConfirm() { return panel_ && HubWindow::TryHandleConfirm(); }

// Doesn't wrap around: with 3 tabs and the last one selected, a step of 1 gives index 3 and
// returns false, and the selection stays.
bool UI_Win_BattlePass::TryHandleTab(int step) {
    const int index = selectedIndex_ + step;
    if (!IsOpen() || index < 0 || index >= std::ssize(tabs_)) return false;
    SelectBattlePass(index);
    return true;
}

Selectable* UI_Win_BattlePass::Entry() const { return panel_ ? panel_->GetEntrySelectable() : nullptr; }
bool UI_Win_BattlePass::IsOnPage(const Selectable* element) const { return panel_ && panel_->ContainsSelectable(element); }
// Needs a panel. TryHandleNavigation checks for one before it passes the input on to HubWindow.
Selectable* UI_Win_BattlePass::Neighbour(const Selectable& from, Vec2 direction) const {
    return panel_->TryResolveNavigation(from, direction);
}

}  // namespace tallivar
