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

// Keeps hands off while a request is under way, and says so if that takes long. Opened again, it starts to count afresh.
class UI_Top_NetworkMask : public Overlay<UI_Top_NetworkMask, KeshNetworkMaskParam> {
public:
    static constexpr float showWaitMaskTime = 3;  // real seconds

private:
    void OnShowing(const UIParam& param) override;
    void OnClosing() override { switching_.Stop(); }
    Routine SwitchToTimeoutState(UIController& state);

    RoutineHandle switching_;
};

}  // namespace tallivar
