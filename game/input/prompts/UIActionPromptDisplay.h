#pragma once

#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

class Label;
class Picture;
class Sprite;
struct InputPromptDescriptor;

// Shows the player which key or button an action has. It is updated when the device or a binding changes, while the component is enabled.
// The interface's part "action_key" contains one.
class UIActionPromptDisplay : public Component {
public:
    enum class DeviceDisplayMode { CurrentPromptDevice, KeyboardOnly, GamepadOnly };
    // Whether the key is shown as text, as a picture or as both. A key without a picture is shown as text in every mode, so `ImageOnly`
    // works like `PreferImage`.
    enum class DisplayMode { TextOnly, PreferImage, ImageOnly, TextAndImage };

    // A picture for a key. The key's name can be "Keyboard_Space", "Gamepad_A", "Space" or, by its action, "Keyboard_Dodge". Upper and
    // lower case and the separators between words don't matter.
    struct SpriteMapping {
        static void Describe(Fields<SpriteMapping>& f);

        std::string key;
        AssetRef<Sprite> sprite;
    };

    static void Describe(Fields<UIActionPromptDisplay>& f);

    // Whose key is shown, for which action, and on which device
    int playerIndex = 0;
    InputActionId actionId = InputActionId::None;
    bool usePromptAliasActionId = false;
    DeviceDisplayMode deviceDisplayMode = DeviceDisplayMode::CurrentPromptDevice;

    // When the key is shown. The linked objects are shown and hidden together with it
    bool showOnKeyboardMouse = true, showOnGamepad = true, hideWhenBindingEmpty = true;
    std::vector<Ref<SceneObject>> linkedObjects;

    // The controls that show the text and the picture. Missing ones can be searched at and below the object. If both are missing, a label
    // can be created
    Ref<Label> textTarget;
    Ref<Picture> imageTarget;
    // The blank key that the text stands on, if there is one. It is only visible together with the text.
    Ref<SceneObject> textCap;
    bool autoFindTextTarget = true, autoFindImageTarget = false, autoCreateTextTarget = true;

    // How the key is shown. Without pictures of its own, the component uses the game's standard ones
    DisplayMode displayMode = DisplayMode::TextOnly;
    std::string emptyText = "-";
    bool forceUppercase = false;
    std::vector<SpriteMapping> spriteMappings;

    // Updates the text and the picture. Must be called after changing any of the values above.
    void RefreshPrompt();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ResolveTargets();
    InputPromptDescriptor Prompt() const;
    std::string TextOf(const InputPromptDescriptor& prompt) const;
    AssetRef<Sprite> PictureOf(const InputPromptDescriptor& prompt) const;
};
ENUM_NAMES(UIActionPromptDisplay::DeviceDisplayMode, CurrentPromptDevice, KeyboardOnly, GamepadOnly);
ENUM_NAMES(UIActionPromptDisplay::DisplayMode, TextOnly, PreferImage, ImageOnly, TextAndImage);

}  // namespace tallivar
