// Two components that are only used by templates.
#include "engine/core/fields/Fields.h"
#include "game/input/receivers/InputReceiver.h"

namespace tallivar {
namespace {

// Enables the hero's input in every frame, even during talks and cutscenes. Only for scenes without these.
class InputControllerForUI : public Component {
public:
    void OnFrame() override { ReceiverBase::SetInputEnable(true); }
};
REGISTER(InputControllerForUI);

// Stores which receiver belongs to which motor. It has no other function.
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
