/*
 * Clones the configured prop when the enhancement takes effect, hands it to the owner's
 * ActivePropManager, and removes it again when the effect ends. prop_ remembers which prop it was.
 */
#include "game/battle/skills/props/EnhanceTemplateEffect_AddActiveProp.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/battle/skills/props/ActivePropDataManager.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {

void EnhanceTemplateEffect_AddActiveProp::Describe(Fields<EnhanceTemplateEffect_AddActiveProp>& f) {
    f.Base<EnhanceTemplateEffectBase>();
    f("activePropID", &EnhanceTemplateEffect_AddActiveProp::activePropID).Mark(PrototypeIn, "props");
}
REGISTER(EnhanceTemplateEffect_AddActiveProp);

void EnhanceTemplateEffect_AddActiveProp::OnEffect() {
    const std::shared_ptr<ActivePropBase> prop = ActivePropDataManager::instance()->GetActivePropByID(activePropID);
    if (!prop || !Owner().activePropManager) return;
    // Set before AddActiveProp, which calls the prop's Init.
    prop->SetEnhance(dynamic_cast<AddEffectEnhanceTemplate*>(Enhance()));
    prop_ = prop.get();
    Owner().activePropManager->AddActiveProp(prop);
}

void EnhanceTemplateEffect_AddActiveProp::OnDisableEffect() {
    // If the list was full or the prop has been detached since, it isn't found there, and nothing
    // is disposed.
    if (Total() && Total()->activePropManager) Total()->activePropManager->RemoveActiveProp(prop_.Get());
}

}  // namespace tallivar
