#pragma once

#include <memory>
#include <string>

#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class ComStuffAmount;
class Label;
class Selectable;
class UIController;
class UIListComponent;
struct BattlePassQuestData;
struct UIEvent;

// The card of one quest.
class ComBattlePassQuestChoice final : public UIButton {
public:
    static void Describe(Fields<ComBattlePassQuestChoice>& f);

    Ref<Label> txtBattlePassName, txtTitle, txtComplete, txtRefreshTimes;
    Ref<ComStuffAmount> reward;
    Ref<Button> btnRefresh;
    Ref<UIController> ctrlSelect;
    Ref<UIController> ctrlCanRefresh;  // page 1 if the player can't exchange a quest any more
    Ref<UIController> ctrlType;        // pages are named after the pass's id, with "_ex" for hard quests

    void RefreshQuest(const BattlePassQuestData& quest, int refreshesLeft) const;
};

class KeshBattlePassQuestParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshBattlePassQuestParam>& f);

    Ref<UIListComponent> listQuest;
    Ref<Button> btnConfirm;
    std::string tipMustSelectQuest, tipNoTicket;
};

// Lets the player choose a quest at the start of a run. Cancel does nothing. A touch outside closes the window without a quest.
class UI_Win_BattlePassQuest final : public HubWindow<KeshBattlePassQuestParam>, public IUpdateable {
public:
    static std::shared_ptr<UI_Win_BattlePassQuest> Instance();

    void SelectQuest(int index);
    bool TryConfirmSelection();

    bool TakesCommands() const override { return true; }
    bool TryHandleCancelAction() override { return true; }
    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override;
    void OnCmd(const UIEvent& command) override;
    FocusPage Page() const override;
    void OnConfirm(Selectable& focus) override;

    void ExchangeQuest(int index);
    void RefreshCards();
    Selectable* CardButton(int index) const;

    int selectedIndex_ = -1;
};

}  // namespace tallivar
