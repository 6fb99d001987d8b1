#pragma once

#include "game/presentation/effects/FXBase.h"

namespace tallivar {

// A picture that stays until the effect is ended, and can be tinted. It keeps the scale of its template.
class TextureFX : public FXBase {
public:
    void ControlColor(Colour colour) override;

private:
    void OnRelease(const Request& request) override;
    void OnReleaseOver() override;

    bool isTinted_ = false;
};

}  // namespace tallivar
