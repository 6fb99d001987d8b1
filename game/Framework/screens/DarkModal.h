#pragma once

#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

// The dark backdrop below the topmost modal window. It swallows the clicks that miss the window, and tells of them.
class DarkModal : public KeshComponent {
public:
    static constexpr EventKey<> CLICK_MODAL{"CLICK_MODAL"};

    void SetAlpha(float alpha) { alpha_ = alpha; }

private:
    float alpha_ = 0;
};

}  // namespace tallivar
