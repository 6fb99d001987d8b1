#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/run/records/MarkStatistics.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class Button;
class CountUpText;
class GroupDefeat;
class GroupWinning;
class Label;
class SceneObject;
class UIController;

struct MarkStatisticsUIParam : IUIParam {
    static void Describe(Fields<MarkStatisticsUIParam>& f);

    bool isSuccess = false;
    MarkStatistics markStatistics;
    std::function<void()> onClosed;  // called once when the window begins to close
};

class KeshMarkStatisticsParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshMarkStatisticsParam>& f);

    Ref<GroupDefeat> groupDefeat;
    Ref<GroupWinning> groupWinning;
    Ref<CountUpText> txtOrigin;
    Ref<Label> txtExtra;
    Ref<UIController> ctrlHasExtra;
    Ref<Button> attributeButton;  // optional
    Ref<Button> button_Skip, button_Confirm;
    std::string coinSound, bonusSound;
    std::vector<Ref<SceneObject>> fallingCoins;  // the pictures that take turns in falling

    // Lets no more coins fall than were earned.
    void PrepareCoins();

    // Called by events of the clip that opens the window
    void CountCoins();
    void DropCoin();
    void StampBonus();

private:
    int droppedCoins_ = 0;
};

// The last window of a run, with its result and the Coin earned. The opening clip counts the Coin and can be skipped.
class UI_Win_MarkStatistics final : public RunWindow<UI_Win_MarkStatistics, KeshMarkStatisticsParam, WindowHolds::ControlsAndTime>,
                                    public UIInputPolicy {
public:
    bool TryHandleConfirm() override;
    bool TryHandleCancelAction() override;
    bool AllowCancel() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosing() override;

    void RefreshResult(const MarkStatisticsUIParam& result);
    void Skip() const;
    Button& EntryButton() const;

    std::function<void()> onClose_;
};

}  // namespace tallivar
