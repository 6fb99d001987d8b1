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

// What lies over a run. It binds itself to the hero, opens options and status, and tells the game of the hero's buffs.
class UI_View_Battle : public KeshExtendView<KeshBattleParam>, public IBattleView, public IUpdateable {
public:
    static std::shared_ptr<UI_View_Battle> Instance();

    KeshBattleParam* BattleViewParam() const override { return ViewParam().Get(); }

    // Binds it to the present hero, in place of all earlier bindings.
    void InitView();

    // Coins that some passives spend, and that nothing shows. A count below 0 is ignored
    int CurrentCoinNum() const { return coinNum_; }
    void SetCurrentCoinNum(int count);
    Event<int, int> OnCoinNumChange;  // old, new; before it counts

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
