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

// One line of the history: the day, and the first of its rewards.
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

    // The two pages, over a mask that closes them
    Ref<Button> btnHistory, btnDes, btnMask;
    Ref<UIController> ctrlShowMask;  // hidden, shown
    Ref<UIController> ctrlMaskType;  // history, description
    Ref<UIListComponent> listHistory;
    Ref<SceneObject> nothingHere;  // instead of a history
};

// The slot machine. A turn is paid and granted as soon as it is drawn; the spin and the reward list only show it, and the purse keeps
// the winnings to itself until that list has closed.
class UI_Win_LaoHuJi final : public HubWindow<KeshLaoHuJiParam> {
public:
    static std::shared_ptr<UI_Win_LaoHuJi> Instance();

    // During a spin it shows the reward at once.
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
    void RefreshHistoryList() const;

    int paidGachaCount_ = 1;
    bool isProcessGambling_ = false;
    std::vector<Stuff> unshownGains_;
    int opening_ = 0;  // tells the answers and callbacks of an earlier opening apart
    Ref<Selectable> lastMainSelectable_;
};

}  // namespace tallivar
