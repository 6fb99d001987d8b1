#include <string>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "game/common/Phone.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// One entry of a row of keys: it letters its cap with what its actions are bound to, "W S", on the device in the player's hands.
// Phones show none.
class KeyHint : public Component {
public:
    Ref<Label> cap;
    std::vector<InputActionId> actions;
    // Where one name says it better than a list of directions: "D-pad".
    std::string padText;

    void OnEnabled() override {
        PromptsChanged().Add(this, &KeyHint::Letter);
        Letter();
    }
    void OnDisabled() override { PromptsChanged().Remove(this, &KeyHint::Letter); }
    void OnStarted() override { GetObject().SetActive(!isPhone); }

    static void Describe(Fields<KeyHint>& f) {
        f("cap", &KeyHint::cap);
        f("actions", &KeyHint::actions);
        f("padText", &KeyHint::padText);
    }

private:
    void Letter() {
        const InputPromptDeviceType device = InputPromptService::CurrentDeviceType();
        if (device == InputPromptDeviceType::Gamepad && !padText.empty()) return SetText(cap, padText);

        std::string keys;
        for (const InputActionId action : actions) keys.append(keys.empty() ? "" : " ").append(ShortPromptText(0, action, device));
        SetText(cap, keys);
    }
};
REGISTER(KeyHint);

}  // namespace tallivar
