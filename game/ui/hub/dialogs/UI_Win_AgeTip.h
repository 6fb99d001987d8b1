#pragma once

#include <functional>
#include <memory>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class Button;
class Scrollbar;

struct AgeTipUIParam : IUIParam {};

class KeshAgeTipParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshAgeTipParam>& f);

    Ref<Scrollbar> scrollBar;
    Ref<Button> confirmButton;
};

// Shows the age rating of the game and the reasons. It is opened by the sign in the corner of the menu.
class UI_Win_AgeTip : public KeshExtendWindow<KeshAgeTipParam>, public IUIInputControl, public UIInputPolicy {
public:
    static std::shared_ptr<UI_Win_AgeTip> Instance();
    static void Show();

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

    // Confirm and cancel both close the window
    bool TryHandleConfirm() override { return Dismiss(); }
    bool TryHandleCancelAction() override { return Dismiss(); }

    // An action that the code which opens the window can store here until it has closed. The window itself doesn't call it.
    std::function<void()> onConfirmAction;

private:
    void OnInitialize() override;
    void OnClosed() override { onConfirmAction = nullptr; }
    bool Dismiss();
};

}  // namespace tallivar
