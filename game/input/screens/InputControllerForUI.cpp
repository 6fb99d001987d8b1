#include "engine/core/fields/Fields.h"
#include "game/input/receivers/ReceiverBase.h"

namespace tallivar {
namespace {

// Switches the hero's input on in every frame, also during talks and cutscenes: only for a scene that has neither.
class InputControllerForUI : public Component {
public:
    void OnFrame() override { ReceiverBase::SetInputEnable(true); }
};
REGISTER(InputControllerForUI);

}  // namespace
}  // namespace tallivar
