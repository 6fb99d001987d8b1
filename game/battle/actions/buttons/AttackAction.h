/*
 * Ties an attack button to a state machine parameter; one enum value supplies both the parameter's
 * name and the attack number.
 */
#pragma once

#include "game/battle/actions/buttons/ActionParameters.h"
#include "game/battle/actions/buttons/ParameterAction.h"

namespace tallivar {

// One of the character's four attack buttons.
class AttackAction : public ParameterAction {
public:
    static void Describe(Fields<AttackAction>& f);

    ActionParameters parameter = ActionParameters::Action1;

    std::string_view ParameterStr() const override { return NameOfMember(parameter); }
    // Enum values count from 0 and attack numbers from 1, so Action3 gives 3.
    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Attack, .attackNumber = static_cast<int>(parameter) + 1}; }
};

}  // namespace tallivar
