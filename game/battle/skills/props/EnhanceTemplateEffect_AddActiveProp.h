#pragma once

#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"

namespace tallivar {

class ActivePropBase;

// Gives the owner a prop as long as the enhancement is active.
class EnhanceTemplateEffect_AddActiveProp final : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_AddActiveProp>& f);

    int activePropID = 0;

    void OnEffect() override;
    void OnDisableEffect() override;

private:
    Ref<ActivePropBase> prop_;
};

}  // namespace tallivar
