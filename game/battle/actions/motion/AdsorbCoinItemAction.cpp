#include "game/battle/actions/motion/AdsorbCoinItemAction.h"

#include "engine/core/fields/Fields.h"
#include "game/world/pickups/Absorbers.h"

namespace tallivar {

void AdsorbCoinItemAction::Describe(Fields<AdsorbCoinItemAction>& f) {
    f("adsorbRadius", &AdsorbCoinItemAction::adsorbRadius);
    f("adsorbSpeed", &AdsorbCoinItemAction::adsorbSpeed);
}
REGISTER(AdsorbCoinItemAction);

void AdsorbCoinItemAction::UpdateAction(float dt) {
    if (dt > 0 && CanAct()) PullPickups(GetObject(), adsorbRadius.FinalValue(), adsorbSpeed.FinalValue(), PickupFilter::All, Total());
}

}  // namespace tallivar
