#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/ui/battle/hud/KeshBattleParam.h"

namespace tallivar {

class BuffManager;

// The view during a run. It shows the hero's state, opens the options and status windows, and reports the hero's buffs to the achievements
// and to other parts of the interface.
class UI_View_Battle : public KeshExtendView<KeshBattleParam>, public IBattleView, public IUpdateable {
public:
    static std::shared_ptr<UI_View_Battle> Instance();

    KeshBattleParam* BattleViewParam() const override { return ViewParam().Get(); }

    // Connects the view to the current hero instead of the previous one.
    void InitView();

    // The number of the hero's coins, which some passive skills use and which aren't shown to the player. Negative values are ignored
    int CurrentCoinNum() const { return coinNum_; }
    void SetCurrentCoinNum(int count);
    Event<int, int> OnCoinNumChange;  // old and new value, raised before the change

    bool StopIfNotRunning() const override { return true; }
    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnResume() override { ViewParam()->BindTouchControls(); }
    void OnClosing() override;

    void RelayBuffsOf(BuffManager& buffs);
    void ReadShortcuts();
    void OpenStatus() const;

    std::vector<Subscription> bindings_;
    double nextCutsceneTipTime_ = 0;
    int coinNum_ = 0;
};

}  // namespace tallivar
