#pragma once

#include "game/battle/actions/Actions.h"
#include "game/common/Numerics.h"

namespace tallivar {

// Pulls nearby pickups to the character.
class AdsorbCoinItemAction final : public ActionBase {
public:
    static void Describe(Fields<AdsorbCoinItemAction>& f);

    FloatNumeric adsorbRadius{2.5f};
    FloatNumeric adsorbSpeed{6};

    void UpdateAction(float dt) override;

protected:
    void Init() override { needUpdate_ = true; }
};

}  // namespace tallivar
