#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/battle/actions/Actions.h"

namespace tallivar {

// A button that writes an integer into the character's state machine: 1 when pressed, 2 while held, 3 when released. 1 and 2 go back to 0
// after two physics steps, while 3 may stay. A value named "<parameter>Press" holds the seconds since the press.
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

// A button for a value of any name.
class ExtraAction final : public ParameterAction {
public:
    static void Describe(Fields<ExtraAction>& f);

    std::string parameter;
    std::string_view ParameterStr() const override { return parameter; }
};

}  // namespace tallivar
