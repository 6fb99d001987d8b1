#pragma once

#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"

namespace tallivar {

class ActivePropBase;

// Puts a prop into its owner's bar, for as long as the enhancement stays.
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
