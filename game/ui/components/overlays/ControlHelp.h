// Overlays that explain the controls.
#pragma once

#include "game/Framework/screens/IUIInputControl.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class Button;
class LocalizationLabel;

class KeshOperateIntroduceParam : public KeshViewParam {
public:
    Ref<Button> button_Click;

    static void Describe(Fields<KeshOperateIntroduceParam>& f);
};

// Shows new players the touch controls, and then opens the introduction window. The run is paused meanwhile.
class UI_Top_OperateIntroduce : public Overlay<UI_Top_OperateIntroduce, KeshOperateIntroduceParam>, public IUIInputControl {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void GoOn();
};

class KeshControlParam : public KeshViewParam {
public:
    Ref<Button> touchCloseButton;
    Ref<LocalizationLabel> deviceTitle;

    static void Describe(Fields<KeshControlParam>& f);
};

// Shows the touch controls and the keys of the current device. It is closed by its own button.
class UI_Top_Control : public Overlay<UI_Top_Control, KeshControlParam>, public IUIInputControl {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void RefreshPromptUi();
};

}  // namespace tallivar
