#pragma once

#include "engine/core/Math.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/services/panels/RowFocus.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

// Base of the account's windows in the game's own window manager. They support keys and gamepad without pausing the game, and are closed by
// the cancel action.
template <class Param = KeshWindowParam>
class AccountWindow : public KeshExtendWindow<Param>, public IUIInputControl, public UIInputPolicy {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }
    bool TryHandleCancelAction() override {
        this->CloseSelf();
        return true;
    }
    bool TryHandleNavigation(Vec2 direction) override { return MoveFocusByRows(*this->Asset(), direction); }
};

}  // namespace tallivar
