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
    // Called once for each pass. It shows the next one with `RefreshBattlePass`, or closes the window.
    std::function<void()> onClose;
};

class KeshShowBattlePassParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshShowBattlePassParam>& f);

    Ref<SceneObject> parentInstance;
    Ref<Button> clickMask;
    Ref<UIListComponent> startFlyPos;  // its items are the flying stamps
    Ref<Label> txtAddExp;
    float autoCloseTime = 1;
};

// After a run: shows what it has paid into a pass. Stamps fly into the level bar, which fills. Any press skips the show.
class UI_Win_ShowBattlePass final : public HubWindow<KeshShowBattlePassParam> {
public:
    static std::shared_ptr<UI_Win_ShowBattlePass> Instance();
    // Opens it for all passes that have gained, one after the other.
    static void ShowEachPass();

    // Shows one pass. If that hasn't gained, it is done with it inside the call.
    void RefreshBattlePass(BattlePassData* pass);
    void AbortPlayAndComplete();
    // Calls `onClose`, unless that has been done for this pass.
    void ContinueSettlement();

    bool TryHandleConfirm() override { return TryHandleCancelAction(); }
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
    BattlePassData shown_;  // what the panel reads, so that the player's own is never set back
    Ref<ComBattlePassInstance> panel_;
    ManagedCoroutine playing_;
    bool isClosingSettlement_ = false;
};

}  // namespace tallivar
