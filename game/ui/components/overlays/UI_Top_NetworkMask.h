#pragma once

#include "engine/core/time/Routine.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class UIController;

class KeshNetworkMaskParam : public KeshViewParam {
public:
    Ref<UIController> ctrlState;  // page 0: waiting, page 1: it takes long

    static void Describe(Fields<KeshNetworkMaskParam>& f);
};

// Blocks input during a request, and shows a message if the request takes long. Opening the overlay again restarts the time.
class UI_Top_NetworkMask : public Overlay<UI_Top_NetworkMask, KeshNetworkMaskParam> {
public:
    static constexpr float showWaitMaskTime = 3;  // seconds of unscaled time until the message appears

private:
    void OnShowing(const UIParam& param) override;
    void OnClosing() override { switching_.Stop(); }
    Routine SwitchToTimeoutState(UIController& state);

    RoutineHandle switching_;
};

}  // namespace tallivar
