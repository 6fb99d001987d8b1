#include <string>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/LayoutGroups.h"
#include "game/common/Phone.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/components/words/TextSpriteHelper.h"

namespace tallivar {

// Shows the keys of one or more actions on the current device, such as "W S", on a picture of a key. Gamepad buttons have pictures of their
// own. Hidden on phones.
class KeyHint : public Component {
public:
    Ref<Label> cap;
    std::vector<InputActionId> actions;
    // Replaces the list of buttons on gamepads, such as "D-pad" instead of four directions.
    std::string padText;

    void OnCreated() override {
        if (const Row* row = Plate().Get<Row>()) padding_ = row->Padding();
    }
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
        if (device == InputPromptDeviceType::Gamepad && !padText.empty()) return Show(padText, false);

        const bool isDrawn = device == InputPromptDeviceType::Gamepad;
        std::string keys;
        for (const InputActionId action : actions) {
            if (!keys.empty()) keys += ' ';
            keys += isDrawn ? DrawnPrompt(0, action, device) : ShortPromptText(0, action, device);
        }
        Show(isDrawn ? Format("<size=140%>{0}</size>", keys) : keys, isDrawn);
    }

    void Show(std::string_view keys, bool isDrawn) {
        cap->SetMarkup(isDrawn);
        SetText(cap, keys);
        if (Picture* paper = Plate().Get<Picture>()) paper->SetEnabled(!isDrawn);
        if (Row* row = Plate().Get<Row>()) row->SetPadding(isDrawn ? Vec4(0) : padding_);
    }
    SceneObject& Plate() const { return *cap->GetObject().Parent(); }

    Vec4 padding_{0};  // around letters
};
REGISTER(KeyHint);

}  // namespace tallivar
