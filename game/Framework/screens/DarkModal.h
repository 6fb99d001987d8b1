#pragma once

#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// The dark backdrop below the topmost modal window: a group with a child "Image". It receives the clicks outside the window and reports
// them.
class DarkModal : public KeshComponent {
public:
    static constexpr EventKey<> CLICK_MODAL{"CLICK_MODAL"};

    void SetAlpha(float alpha);

private:
    void OnInitialize() override;
    void OnClick() { DispatchEvent(CLICK_MODAL); }
};

}  // namespace tallivar
