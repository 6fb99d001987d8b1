#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/places/Rect.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Hides its objects, which name keys, while the player uses a finger, and those for the gamepad with all other devices too. A label that
// makes room for a key moves over when that is gone.
class KeyHints final : public Component {
public:
    static void Describe(Fields<KeyHints>& f) {
        f("objects", &KeyHints::objects_);
        f("padObjects", &KeyHints::padObjects_);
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
        if (label_) label_->SetAnchoredPosition(labelPlace_ + Vec2(finger ? labelMoves_ : 0, 0));
    }

private:
    std::vector<Ref<SceneObject>> objects_, padObjects_;
    Ref<Rect> label_;
    Vec2 labelPlace_;
    float labelMoves_ = 0;  // to the right
};
REGISTER(KeyHints);

}  // namespace tallivar
