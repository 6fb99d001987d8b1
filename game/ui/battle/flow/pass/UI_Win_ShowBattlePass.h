#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/core/time/Routine.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class ComBattlePassInstance;
class Label;
class SceneObject;
class UIListComponent;

struct KeshShowBattlePassUIParam : IUIParam {
    int battlePassID = 0;
    // Called once after each pass has been shown. It must show the next one with `RefreshBattlePass`, or close the window.
    std::function<void()> onClose;
};

class KeshShowBattlePassParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshShowBattlePassParam>& f);

    Ref<SceneObject> parentInstance;
    Ref<Button> clickMask;
    Ref<UIListComponent> startFlyPos;  // its items are the stamps that fly to the level bar
    Ref<Label> txtAddExp;
    float autoCloseTime = 1;
};

// Shows the experience that a pass has gained in a run. Stamps fly to the level bar, which then fills up. Any press skips the animation.
class UI_Win_ShowBattlePass final : public HubWindow<KeshShowBattlePassParam> {
public:
    static std::shared_ptr<UI_Win_ShowBattlePass> Instance();
    // Opens the window for all passes that have gained experience, one after the other.
    static void ShowEachPass();

    // Shows one pass. If it hasn't gained anything, this calls `ContinueSettlement` at once.
    void RefreshBattlePass(BattlePassData* pass);
    void AbortPlayAndComplete();
    // Ends the display of the current battle pass by calling `onClose`. Does nothing if this has already happened for this pass.
    void ContinueSettlement();

    bool TryHandleConfirm() override;
    bool TryHandleCancelAction() override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override { StopPlaying(); }
    void OnClosed() override;

    Routine Play(BattlePassExpPreview preview, std::string_view icon);
    Routine FlyStamps(int count, std::string_view icon);
    void StopPlaying();

    KeshShowBattlePassUIParam opening_;
    BattlePassData shown_;  // a copy for the panel, so that the player's data isn't changed
    Ref<ComBattlePassInstance> panel_;
    ManagedCoroutine playing_;
    bool isClosingSettlement_ = false;
};

}  // namespace tallivar
