#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Hides its objects, which name keys, while the player uses a finger, and those for the gamepad with all other devices too.
class KeyHints final : public Component {
public:
    static void Describe(Fields<KeyHints>& f) {
        f("objects", &KeyHints::objects_);
        f("padObjects", &KeyHints::padObjects_);
    }

    void OnEnabled() override { OnLate(); }
    void OnLate() override {
        const bool finger = InputPromptService::LastHandWasFinger();
        const bool pad = !finger && InputPromptService::CurrentDeviceType() == InputPromptDeviceType::Gamepad;
        for (const Ref<SceneObject>& object : objects_) object->SetActive(!finger);
        for (const Ref<SceneObject>& object : padObjects_) object->SetActive(pad);
    }

private:
    std::vector<Ref<SceneObject>> objects_, padObjects_;
};
REGISTER(KeyHints);

}  // namespace tallivar
