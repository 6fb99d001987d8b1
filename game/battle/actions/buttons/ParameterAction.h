#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// A button that sets an integer parameter of the character's state machine: 1 when pressed, 2 while held, 3 when released. Two physics
// steps after the last 1 or 2 it is reset to 0. A 3 that is written after that stays until the next press. Another parameter with the name
// "<parameter>Press" contains the seconds since the press.
class ParameterAction : public ButtonAction {
public:
    virtual std::string_view ParameterStr() const = 0;

    void FixedUpdateAction(float dt) override;
    void ResetAction() override { CloseParameter(); }

protected:
    bool DownAction(float dt) override;
    bool PressAction(float dt) override;
    bool UpAction(float dt) override;
    void CloseParameter();

private:
    bool Write(int value);
    void StartCountdown();
    std::uint32_t HeldTimeName();

    int ticksLeft_ = 0;
    std::uint32_t heldTimeName_ = 0;
};

// A button that sets the state machine parameter with the name in `parameter`.
class ExtraAction final : public ParameterAction {
public:
    static void Describe(Fields<ExtraAction>& f);

    std::string parameter;
    std::string_view ParameterStr() const override { return parameter; }
};

}  // namespace tallivar
