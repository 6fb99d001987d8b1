#pragma once

#include <memory>

#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/ticks/IUpdateable.h"

namespace tallivar {

class Button;
class Slip;
class TouchUIStickImage;
class Walker;

class KeshOutSideParam : public KeshViewParam {
public:
    static void Describe(Fields<KeshOutSideParam>& f);

    Ref<TouchUIStickImage> stickImage;
    Ref<Button> pauseButton;  // the gear
    Ref<Slip> slip;
};

// What lies over the harbour square: the stick, the gear, the row of keys, and the slip. It leaves the controls to the hero.
class UI_View_OutSide final : public KeshExtendView<KeshOutSideParam>, public IUpdateable {
public:
    static std::shared_ptr<UI_View_OutSide> Instance();

    // The hero whom it serves. It may be told before its template is there.
    void SetInputReceiver(Ref<Walker> hero);

    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowed() override;
    void OnResume() override { BindTouchControls(); }
    void OnClosing() override;

    void BindTouchControls() const;
    void BindSlip() const;

    Ref<Walker> hero_;
};

}  // namespace tallivar
