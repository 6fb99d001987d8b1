#pragma once

#include <string>

#include "game/battle/actions/buttons/ActionParameters.h"
#include "game/battle/actions/buttons/KeepsEarlyPress.h"
#include "game/battle/actions/buttons/ParameterAction.h"

namespace tallivar {

// The button of the character's special attack. It only has an effect while the character is idle or attacking.
class HAttackAction final : public KeepsEarlyPress<ParameterAction> {
public:
    static void Describe(Fields<HAttackAction>& f);

    ActionParameters parameter = ActionParameters::Action2;
    std::string chargeParameter = "Charge";  // state machine parameter for the charge, from 0 to `HAtkValueManager::MaxChargeCount`

    std::string_view ParameterStr() const override { return NameOfMember(parameter); }
    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Attack, .attackNumber = static_cast<int>(parameter) + 1}; }
    void ResetAction() override;

protected:
    PressResult TryDown(float dt) override;
    bool PressAction(float dt) override;
    bool UpAction(float dt) override;

private:
    bool isDown_ = false;
};

}  // namespace tallivar
