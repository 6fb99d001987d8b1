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

// Shows the key or button for an action. Updated when the device or a binding changes, while the component is enabled. The part
// "action_key" contains one.
class UIActionPromptDisplay : public Component {
public:
    enum class DeviceDisplayMode { CurrentPromptDevice, KeyboardOnly, GamepadOnly };
    // In every mode, the text is shown if there is no picture.
    enum class DisplayMode { TextOnly, PreferImage, ImageOnly, TextAndImage };

    // A picture for a key such as "Keyboard_Space", "Gamepad_A", "Space" or "Keyboard_Dodge". Case and the separators between words don't
    // matter.
    struct SpriteMapping {
        static void Describe(Fields<SpriteMapping>& f);

        std::string key;
        AssetRef<Sprite> sprite;
    };

    static void Describe(Fields<UIActionPromptDisplay>& f);

    // The action and device
    int playerIndex = 0;
    InputActionId actionId = InputActionId::None;
    bool usePromptAliasActionId = false;
    DeviceDisplayMode deviceDisplayMode = DeviceDisplayMode::CurrentPromptDevice;

    // The conditions for showing it. The linked objects are shown and hidden with it
    bool showOnKeyboardMouse = true, showOnGamepad = true, hideWhenBindingEmpty = true;
    std::vector<Ref<SceneObject>> linkedObjects;

    // The controls that show it. Missing ones can be searched at and below the object. If both are missing, a label can be created
    Ref<Label> textTarget;
    Ref<Picture> imageTarget;
    bool autoFindTextTarget = true, autoFindImageTarget = false, autoCreateTextTarget = true;

    // The appearance. Without own pictures, the game's standard ones are used
    DisplayMode displayMode = DisplayMode::TextOnly;
    std::string emptyText = "-";
    bool forceUppercase = false;
    std::vector<SpriteMapping> spriteMappings;

    // Must be called after changing any of these values.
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
