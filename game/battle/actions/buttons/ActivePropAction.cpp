/*
 * Turns a button press into the use of the prop at activePropIndex, provided that the prop exists,
 * passes its buff check and isn't cooling down.
 */
#include "game/battle/actions/buttons/ActivePropAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/common/Lists.h"
#include "game/config/enums/MessageType.h"

namespace tallivar {

void ActivePropAction::Describe(Fields<ActivePropAction>& f) {
    f.Base<ButtonAction>();
    f("activePropIndex", &ActivePropAction::activePropIndex);
}
REGISTER(ActivePropAction);

bool ActivePropAction::DownAction(float) {
    const ActivePropManager* props = Total()->activePropManager.Get();
    const ActivePropManager::Prop prop = props ? GetValueFromArray(props->ActivePropList(), activePropIndex) : nullptr;
    // Tested before the cooldown, so a prop that fails here doesn't reach RefusePress, even if it
    // is also cooling down.
    if (!prop || !prop->CheckCanUseByBuff(true)) return false;
    if (prop->IsCD()) {
        RefusePress(Ref(prop.get()), MessageType::CommonInCD);
        // False tells the caller that the press did nothing, although the player was shown a
        // reason.
        return false;
    }
    prop->UseProp();
    return true;
}

}  // namespace tallivar
