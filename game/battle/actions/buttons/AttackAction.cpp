/*
 * Describes the parameter field in addition to those of ButtonAction, and registers the class.
 */
#include "game/battle/actions/buttons/AttackAction.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void AttackAction::Describe(Fields<AttackAction>& f) {
    f.Base<ButtonAction>();
    f("parameter", &AttackAction::parameter);
}
REGISTER(AttackAction);

}  // namespace tallivar
