// Enhancement effects that give buffs to their owner, on activation and again at each level.

#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/shared/ModifyOperation.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {

// Gives each listed buff once per call of OnEffect, so an id that is listed twice is added twice,
// and removed twice as well.
class EnhanceTemplateEffect_AddBuff : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_AddBuff>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("buffID", &EnhanceTemplateEffect_AddBuff::buffID).Mark(PrototypeIn, "buffs");
        f("disabledRemoveBuff", &EnhanceTemplateEffect_AddBuff::disabledRemoveBuff);
    }

private:
    void OnEffect() override {
        for (const int id : buffID) Owner().buffManager->AddBuff(id, Total(), Enhance());
    }
    void OnLevelUP() override { OnEffect(); }
    void OnDisableEffect() override {
        if (disabledRemoveBuff) return;
        // Takes back as many layers as there were calls. An effect activated at level 1 and raised
        // to 3 has added its buffs three times, so 3 layers are removed. With
        // `IsLevelUpNeedEffect` it wasn't notified of the further levels, so there is only 1.
        for (const int id : buffID) Owner().buffManager->RemoveBuffLayer(id, IsLevelUpNeedEffect ? 1 : Level());
    }

    std::vector<int> buffID;
    // If true, the buffs stay after deactivation.
    bool disabledRemoveBuff = false;
};
REGISTER(EnhanceTemplateEffect_AddBuff);

struct BuffLayerInfo {
    // `layer` matters even if a global variable sets the number to add, because deactivation
    // removes `layer` layers.
    int buffID = 0, layer = 0;
    bool useGlobalParameter = false;  // the number of layers is read from a global variable
    std::string globalParameterName;

    static void Describe(Fields<BuffLayerInfo>& f) {
        f("useGlobalParameter", &BuffLayerInfo::useGlobalParameter);
        f("buffID", &BuffLayerInfo::buffID).Mark(PrototypeIn, "buffs");
        f("layer", &BuffLayerInfo::layer);
        f("globalParameterName", &BuffLayerInfo::globalParameterName);
    }
};

// On deactivation the authored number of layers is removed once, even if more were added.
class EnhanceTemplateEffect_AddBuffWithLayer : public EnhanceTemplateEffectBase {
public:
    static void Describe(Fields<EnhanceTemplateEffect_AddBuffWithLayer>& f) {
        f.Base<EnhanceTemplateEffectBase>();
        f("buffAddData", &EnhanceTemplateEffect_AddBuffWithLayer::buffAddData);
        f("disabledRemoveBuff", &EnhanceTemplateEffect_AddBuffWithLayer::disabledRemoveBuff);
    }

private:
    void OnEffect() override {
        for (const BuffLayerInfo& info : buffAddData) {
            // The global variable is read again at each activation and level, so the number added
            // can differ between calls.
            const int layers = info.useGlobalParameter ? WholeNumberIn(GlobalVariable(info.globalParameterName)) : info.layer;
            Owner().buffManager->AddBuffLayer(info.buffID, layers, Total(), Enhance());
        }
    }
    void OnLevelUP() override { OnEffect(); }
    void OnDisableEffect() override {
        if (disabledRemoveBuff) return;
        // With a `layer` of 2, an effect that was activated at level 1 and raised to 3 has added 6
        // layers, and 2 are removed here.
        for (const BuffLayerInfo& info : buffAddData) Owner().buffManager->RemoveBuffLayer(info.buffID, info.layer);
    }

    std::vector<BuffLayerInfo> buffAddData;
    bool disabledRemoveBuff = false;
};
REGISTER(EnhanceTemplateEffect_AddBuffWithLayer);

}  // namespace tallivar
