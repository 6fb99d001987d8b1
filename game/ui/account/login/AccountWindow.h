#pragma once

#include "engine/core/Math.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/services/panels/RowFocus.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

// A window of the account that belongs to the game's own window manager. It takes keys and pad without a pause, and cancel closes it.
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
