#include "game/battle/character/motion/GroundSmoothComponent.h"

#include "engine/core/fields/Fields.h"
#include "game/common/Marks.h"

namespace tallivar {

void GroundSmoothComponent::Describe(Fields<GroundSmoothComponent>& f) {
    f("fxPairID", &GroundSmoothComponent::fxPairID);
    f("audioMaterialID", &GroundSmoothComponent::audioMaterialID).Mark(AudioMaterialId);
    f("smoothValue", &GroundSmoothComponent::smoothValue);
}
REGISTER(GroundSmoothComponent);

}  // namespace tallivar
