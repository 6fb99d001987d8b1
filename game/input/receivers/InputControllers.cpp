// Two components that only templates name.
#include "engine/core/fields/Fields.h"
#include "game/input/receivers/InputReceiver.h"

namespace tallivar {
namespace {

// Switches the hero's input on in every frame, also during talks and cutscenes: only for a scene that has neither.
class InputControllerForUI : public Component {
public:
    void OnFrame() override { ReceiverBase::SetInputEnable(true); }
};
REGISTER(InputControllerForUI);

// Notes which receiver belongs to which motor. It does nothing with them.
struct InputControllerForRound : Component {
    static void Describe(Fields<InputControllerForRound>& f) {
        f("motor", &InputControllerForRound::motor);
        f("receiver", &InputControllerForRound::receiver);
        f("isUIInput", &InputControllerForRound::isUIInput);
    }

    Ref<Component> motor;
    Ref<InputReceiver> receiver;
    bool isUIInput = false;
};
REGISTER(InputControllerForRound);

}  // namespace
}  // namespace tallivar
