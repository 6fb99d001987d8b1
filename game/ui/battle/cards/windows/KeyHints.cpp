#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Hides its objects, which name keys, while the player uses a finger.
class KeyHints final : public Component {
public:
    static void Describe(Fields<KeyHints>& f) { f("objects", &KeyHints::objects_); }

    void OnEnabled() override { OnLate(); }
    void OnLate() override {
        for (const Ref<SceneObject>& object : objects_) object->SetActive(!InputPromptService::LastHandWasFinger());
    }

private:
    std::vector<Ref<SceneObject>> objects_;
};
REGISTER(KeyHints);

}  // namespace tallivar
