/*
 * Collects the icons of the unlocked passes and cycles through them on a timer. Refresh rebuilds
 * the icon list and the red dot, OnFrame advances the index, and both end in ShowCurrent, which
 * updates the picture and the points from the same index.
 */
#include "game/ui/hub/pass/BtnBattlePassEntry.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/Numbers.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/hub/LedgerWidgets.h"

namespace tallivar {

void BtnBattlePassEntry::Describe(Fields<BtnBattlePassEntry>& f) {
    f("icon", &BtnBattlePassEntry::icon);
    f("ctrlRedPoint", &BtnBattlePassEntry::ctrlRedPoint);
    f("listPoints", &BtnBattlePassEntry::listPoints);
}
REGISTER(BtnBattlePassEntry);

void BtnBattlePassEntry::Refresh() {
    icons_.clear();
    for (const BattlePassData& pass : BattlePassManager::Instance()->Passes()) {
        if (pass.IsUnlocked()) icons_.push_back(pass.Define()->icon);
    }
    ctrlRedPoint->SetSelectedIndex(BattlePassManager::Instance()->HasCanReward());
    ShowCurrent();
}

void BtnBattlePassEntry::OnFrame() {
    // With fewer than two icons the condition stops before the subtraction, so the timer stands
    // still.
    if (icons_.size() < 2 || (timeLeft_ -= Time::Delta()) > 0) return;
    timeLeft_ = secondsAnIcon;
    ++currentIndex_;
    ShowCurrent();
}

void BtnBattlePassEntry::ShowCurrent() {
    const int count = static_cast<int>(icons_.size());
    // The index survives a Refresh and may exceed a shorter list, so it is wrapped before use.
    // With two icons, 2 becomes 0.
    currentIndex_ = LoopIndex(currentIndex_, count);
    if (count > 0) ShowIconNamed(icon, icons_[currentIndex_]);
    listPoints->Rebuild(count,
                        [this](int index, SceneObject& point) { point.Need<UIController>().SetSelectedIndex(index == currentIndex_); });
}

}  // namespace tallivar
