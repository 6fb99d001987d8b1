/*
 * Shows two radii either by scaling two objects or by sizing and filling one sign. `useCustom`
 * picks the way, and with it which references have to be set, both for updating and for showing or
 * hiding.
 */
#include "game/spare/presentation/signs/RoundRangeShow.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/GroundSign.h"

namespace tallivar {

void RoundRangeShow::Describe(Fields<RoundRangeShow>& f) {
    f("useCustom", &RoundRangeShow::useCustom);
    f("MaxRangeShow", &RoundRangeShow::MaxRangeShow);
    f("maxRangeGO", &RoundRangeShow::maxRangeGO);
    f("currentRangeGO", &RoundRangeShow::currentRangeGO);
}
REGISTER(RoundRangeShow);

void RoundRangeShow::UpdateRange(float maxRangeRadius, float currentRangeRadius) {
    // Returns before the sizes are touched. A later radius above 0 sets the sizes but doesn't
    // switch the objects on again, which takes `Show`.
    if (currentRangeRadius == 0) return Hide();
    if (useCustom) {
        maxRangeGO->SetLocalScale({maxRangeRadius, maxRangeRadius, 0});
        currentRangeGO->SetLocalScale({currentRangeRadius, currentRangeRadius, 0});
    } else {
        MaxRangeShow->radius = maxRangeRadius;
        // The fill is the current radius as a share of the maximum: 4 of 10 metres gives 0.4.
        MaxRangeShow->fill = InverseLerp(0, maxRangeRadius, currentRangeRadius);
    }
}

void RoundRangeShow::SetShown(bool shown) {
    if (!useCustom) return MaxRangeShow->GetObject().SetActive(shown);
    maxRangeGO->SetActive(shown);
    currentRangeGO->SetActive(shown);
}

}  // namespace tallivar
