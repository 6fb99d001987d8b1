#pragma once

#include "game/Framework/ticks/IUpdateable.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class ComSelector;

// Shows players with a gamepad which element has the focus. On desktops it is always open, above all other overlays.
class UI_Top_UISelector : public Overlay<UI_Top_UISelector>, public IUpdateable {
public:
    // Whether this device uses the frame around the focus. False on phones.
    static bool ShouldShowSelector();
    static void EnsureOpened();
    void HideSelector();

    void HandleUpdate(float deltaTime) override;

private:
    void OnInitialize() override;
    void OnShowed() override;
    void OnClosed() override;
    void OnDestroy() override { OnClosed(); }
    void StayOnTop() const;

    Ref<ComSelector> selector_;
};

}  // namespace tallivar
