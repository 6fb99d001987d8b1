/*
 * Connects actions to their manager and character, and sends button input either to a temporary
 * handler or to the action's own function.
 */
#include "game/battle/actions/Actions.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void ActionBase::Init(ActionManager& manager) {
    manager_ = manager;
    total_ = manager.total;
    // Comes last, so that an override can already use Manager() and Total().
    Init();
}

bool ActionBase::CanAct() const { return manager_ && total_ && manager_->enable; }

void ButtonAction::Describe(Fields<ButtonAction>& f) { f("ignoreManageEnable", &ButtonAction::ignoreManageEnable); }

bool ButtonAction::Handle(const TempHandler& temporary, bool (ButtonAction::*own)(float), float dt) {
    // The flag only waives the manager's enable switch; a manager and a character are still
    // required.
    if (!CanAct() && !(ignoreManageEnable && Manager() && Total())) return false;
    // A copy, because a handler may remove itself.
    return temporary ? TempHandler(temporary)(dt) : (this->*own)(dt);
}

}  // namespace tallivar
