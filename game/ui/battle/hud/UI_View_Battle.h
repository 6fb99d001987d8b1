#pragma once

#include <memory>

#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

class Button;
class Label;
class Picture;
class TouchUIStickImage;

class KeshBattleParam : public KeshViewParam {
public:
    static void Describe(Fields<KeshBattleParam>& f);

    Ref<SceneObject> hud;  // all but the transition
    Ref<SceneObject> wavePanel;
    Ref<Label> waveText, timeText;
    Ref<Picture> healthFill;
    Ref<Label> healthText;
    Ref<TouchUIStickImage> stickImage;
    Ref<Button> pauseButton;
    Ref<SceneObject> switchTrans;  // covers the change of rooms
};

// What lies over a fight: the wave, its clock, the hero's health, the stick and the gear.
class UI_View_Battle final : public KeshExtendView<KeshBattleParam>, public IUpdateable {
public:
    static std::shared_ptr<UI_View_Battle> Instance();

    // Coins that some passives spend, and that nothing shows. A count below 0 is ignored
    int CurrentCoinNum() const { return coinNum_; }
    void SetCurrentCoinNum(int count) { coinNum_ = count < 0 ? coinNum_ : count; }

    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnResume() override { BindTouchControls(); }
    void OnClosing() override;

    void BindTouchControls() const;
    void ShowHealth() const;

    int coinNum_ = 0;
};

}  // namespace tallivar
