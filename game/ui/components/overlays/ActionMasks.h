// Full-screen overlays that run an action: transitions after they have disappeared again, and UI_Top_ButtonMask when it is clicked.
#pragma once

#include <functional>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class Button;

struct MaskActionUIParam : IUIParam {
    std::function<void()> buttonAction;
};
struct KeshButtonMaskUIParam : MaskActionUIParam {};
struct KeshSnowflakeCloseMaskUIParam : MaskActionUIParam {};
struct KeshTeleportInUIParam : MaskActionUIParam {};
struct KeshTeleportOutUIParam : MaskActionUIParam {};

// A transition to another place. When it has disappeared again, it runs the action that was passed when it was last opened.
template <class Self, class Argument>
class TransitionMask : public Overlay<Self> {
protected:
    void OnShowing(const UIParam& param) override {
        const auto argument = ParamAs<Argument>(param);
        onButtonAction_ = argument ? argument->buttonAction : nullptr;
    }
    void OnClosed() override {
        if (const auto action = std::exchange(onButtonAction_, nullptr)) action();
    }

private:
    std::function<void()> onButtonAction_;
};

class UI_Top_TeleportOutMask : public TransitionMask<UI_Top_TeleportOutMask, KeshTeleportOutUIParam> {};
class UI_Top_TeleportInMask : public TransitionMask<UI_Top_TeleportInMask, KeshTeleportInUIParam> {};

// The transition at the end of a run. After its action, if any, it takes the player back to the hub.
class UI_Top_SnowflakeCloseMask : public TransitionMask<UI_Top_SnowflakeCloseMask, KeshSnowflakeCloseMaskUIParam> {
private:
    void OnClosed() override;
};

class KeshButtonMaskParam : public KeshViewParam {
public:
    Ref<Button> button_Click;

    static void Describe(Fields<KeshButtonMaskParam>& f);
};

// Waits for a click anywhere or for the confirm action, runs its own action and closes.
class UI_Top_ButtonMask : public Overlay<UI_Top_ButtonMask, KeshButtonMaskParam>, public IUIInputControl {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosed() override { argument_ = nullptr; }
    void GoOn();

    std::shared_ptr<KeshButtonMaskUIParam> argument_;
};

}  // namespace tallivar
