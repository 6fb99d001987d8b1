#include "game/ui/hub/departure/UI_Win_LevelChoice.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/LayoutGroups.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/departure/UI_Win_AgentSkillChoice.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/world/Needs.h"
#include "game/world/hub/FerryDeparture.h"

namespace tallivar {
namespace {

bool IsDifficultyOpen(const BattleHardLevelVO* row) { return UnlockManager::Instance()->IsUnlock(row->unlockCondition); }
bool IsDifficultyChosen(const BattleHardLevelVO* row) {
    return row->difficultyLevel == PlayerManager::Instance()->PlayerData().SelectedDifficulty;
}

}  // namespace

void OpenLevelChoiceWindow() { OpenDealt(UI_Win_LevelChoice::Instance()); }

void ComLevelChoice::Describe(Fields<ComLevelChoice>& f) {
    f("iconLevel", &ComLevelChoice::iconLevel);
    f("txtName", &ComLevelChoice::txtName);
    f("txtDes", &ComLevelChoice::txtDes);
    f("ctrlChosed", &ComLevelChoice::ctrlChosed);
    f("ctrlUnlock", &ComLevelChoice::ctrlUnlock);
    f("ctrlTide", &ComLevelChoice::ctrlTide);
    f("button", &ComLevelChoice::button);
}
REGISTER(ComLevelChoice);

void ComLevelChoice::Refresh(const BattleHardLevelVO& row) const {
    iconLevel->SetSprite(SpriteManager::Instance()->GetSprite(row.icon));
    SetText(txtName, ToLocalizeStr(row.name));
    SetRichText(txtDes, ToLocalizeStr(row.des));
    ctrlChosed->SetSelectedIndex(IsDifficultyChosen(&row));
    ctrlUnlock->SetSelectedIndex(IsDifficultyOpen(&row));
    ctrlTide->SetSelectedIndex(row.difficultyLevel - 1);
}

void KeshLevelChoiceParam::Describe(Fields<KeshLevelChoiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("listChoice", &KeshLevelChoiceParam::listChoice);
    f("buttonReady", &KeshLevelChoiceParam::buttonReady);
    f("btnClose", &KeshLevelChoiceParam::btnClose);
}
REGISTER(KeshLevelChoiceParam);

std::shared_ptr<UI_Win_LevelChoice> UI_Win_LevelChoice::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_LevelChoice>("UI_Win_LevelChoice");
}
REGISTER_SCREEN(UI_Win_LevelChoice);

void UI_Win_LevelChoice::OnInitialize() {
    Bind(Parts().btnClose, [this] { CloseSelf(); });
    Bind(Parts().buttonReady, [] {
        if (!FerryDeparture::IsInProgress()) UI_Win_AgentSkillChoice::Show(PlayerManager::Instance()->PlayerData().DefaultAgentID);
    });
}

void UI_Win_LevelChoice::OnShowing(const UIParam&) {
    defines_ = BattleHardLevelCfg::Instance().Shown();

    // If the stored difficulty is hidden or locked, the first available one is chosen.
    const auto chosen = std::ranges::find_if(defines_, IsDifficultyChosen), firstOpen = std::ranges::find_if(defines_, IsDifficultyOpen);
    if (firstOpen != defines_.end() && (chosen == defines_.end() || !IsDifficultyOpen(*chosen)))
        PlayerManager::Instance()->SetSelectedDifficulty((*firstOpen)->difficultyLevel);
    Refresh();
}

void UI_Win_LevelChoice::Refresh() {
    Parts().listChoice->Rebuild(static_cast<int>(defines_.size()), [this](int index, SceneObject& item) {
        const ComLevelChoice& card = item.Need<ComLevelChoice>();
        card.Refresh(*defines_[index]);
        Bind(card.button, [this, row = defines_[index]] { OnClickComLevelChoice(*row); });
    });
}

void UI_Win_LevelChoice::OnClickComLevelChoice(const BattleHardLevelVO& row) {
    if (!IsDifficultyOpen(&row)) return UI_Win_MessageTip::Refuse(ToLocalizeStr(row.unlockDes));
    PlayerManager::Instance()->SetSelectedDifficulty(row.difficultyLevel);
    Refresh();
}

Selectable* UI_Win_LevelChoice::ChosenCard() const {
    const auto chosen = std::ranges::find_if(defines_, IsDifficultyChosen);
    return chosen == defines_.end() ? nullptr : Parts().listChoice->GetItemGO(static_cast<int>(chosen - defines_.begin()))->Get<Button>();
}

FocusPage UI_Win_LevelChoice::Page() const {
    Selectable *ready = Parts().buttonReady.Get(), *close = Parts().btnClose.Get();
    FocusPage page;
    page.entry = FirstUsable({ChosenCard(), ready});
    page.AddGrid(ButtonsOf(*Parts().listChoice), Parts().listChoice->GetObject().Need<Grid>().Columns(), {.up = close, .down = ready});
    page.Add(ready, {.up = ChosenCard()});
    page.Add(close, {.down = page.entry, .left = page.entry});
    return page;
}

void UI_Win_LevelChoice::OnConfirm(Selectable& focus) {
    if (&focus != ChosenCard() || !LeadTo(Parts().buttonReady.Get())) HubWindow::OnConfirm(focus);
}

}  // namespace tallivar
