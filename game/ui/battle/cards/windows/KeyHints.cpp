#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/places/Rect.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Hides objects that show keys while the player uses touch, and shows those for fingers instead. Objects for gamepads are also hidden on
// all other devices. A label beside a key is moved when the key is hidden.
class KeyHints final : public Component {
public:
    static void Describe(Fields<KeyHints>& f) {
        f("objects", &KeyHints::objects_);
        f("padObjects", &KeyHints::padObjects_);
        f("fingerObjects", &KeyHints::fingerObjects_);
        f("label", &KeyHints::label_);
        f("labelMoves", &KeyHints::labelMoves_);
    }

    void OnCreated() override {
        if (label_) labelPlace_ = label_->AnchoredPosition();
    }

    void OnEnabled() override { OnLate(); }
    void OnLate() override {
        const bool finger = InputPromptService::LastHandWasFinger();
        const bool pad = !finger && InputPromptService::UsesGamepad();
        for (const Ref<SceneObject>& object : objects_) object->SetActive(!finger);
        for (const Ref<SceneObject>& object : padObjects_) object->SetActive(pad);
        for (const Ref<SceneObject>& object : fingerObjects_) object->SetActive(finger);
        if (label_) label_->SetAnchoredPosition(labelPlace_ + Vec2(finger ? labelMoves_ : 0, 0));
    }

private:
    std::vector<Ref<SceneObject>> objects_, padObjects_, fingerObjects_;
    Ref<Rect> label_;
    Vec2 labelPlace_;
    float labelMoves_ = 0;  // distance to the right
};
REGISTER(KeyHints);

}  // namespace tallivar
