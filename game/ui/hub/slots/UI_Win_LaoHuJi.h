#pragma once

#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/state/progress/goods/Price.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class ComTopBar;
class Label;
class Picture;
class Selectable;
class SlotMachineFigure;
class UIController;
class UIListComponent;

// An entry in the history of the player's turns at the slot machine, with the date and the first reward.
class UI_LaoHuJiHistoryItem final : public UIComponent {
public:
    static void Describe(Fields<UI_LaoHuJiHistoryItem>& f);

    Ref<Label> txtTime, txtNum;
    Ref<Picture> iconStuff;

    void Refresh(const GamblingHistoryRecord& record) const;
};

class KeshLaoHuJiParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshLaoHuJiParam>& f);

    Ref<ComTopBar> comTopBar;
    Ref<SlotMachineFigure> machine;
    Ref<Button> btnADGacha, btnStuffGacha, btnPaidGachaCountUp, btnPaidGachaCountDown, btnClose;
    Ref<Label> txtStuffGachaCost, txtStuffGachaCount;

    // Buttons that open the history of the player's turns and the description of the machine, and the background that closes them
    Ref<Button> btnHistory, btnDes, btnMask;
    Ref<UIController> ctrlShowMask;  // whether the history or the description is open; pages: no, yes
    Ref<UIController> ctrlMaskType;  // pages: the history of turns, the description
    Ref<UIListComponent> listHistory;
    Ref<SceneObject> nothingHere;  // shown in the history if the player has never used the slot machine
};

// The slot machine. The cost is paid and the rewards are given as soon as the result is drawn. The spin and the reward window only display
// it. The player's currencies don't show the gains until the reward window has closed.
class UI_Win_LaoHuJi final : public HubWindow<KeshLaoHuJiParam> {
public:
    static std::shared_ptr<UI_Win_LaoHuJi> Instance();

    // Closes the window. If the machine is still spinning, the rewards are shown at once.
    void CloseSelf() override;
    bool TryHandleCancelAction() override;
    bool TryHandleNavigation(Vec2 direction) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnResume() override;
    void OnClosing() override;
    FocusPage Page() const override;

    void SetPaidCount(int count);
    void StepPaidCount(int step);

    void Draw(bool isAd);
    void OnDrawn(int opening, const GamblingManager::Rows& rows);
    void ShowRewards();
    void EndDraw(std::vector<Stuff> gains);

    void ShowPage(int page);
    void ClosePage();
    bool IsPageShown() const;
    void RefreshHistory() const;

    int paidGachaCount_ = 1;
    bool isProcessGambling_ = false;
    std::vector<Stuff> unshownGains_;
    int opening_ = 0;  // counts the openings, so that late responses to an earlier one are ignored
    Ref<Selectable> lastMainSelectable_;
};

}  // namespace tallivar
