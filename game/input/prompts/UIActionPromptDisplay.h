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

// Shows the key or button that an action is on, and follows device and bindings while it is enabled. The part "action_key" is one.
class UIActionPromptDisplay : public Component {
public:
    enum class DeviceDisplayMode { CurrentPromptDevice, KeyboardOnly, GamepadOnly };
    // Whatever the mode, the text steps in for a picture that is missing.
    enum class DisplayMode { TextOnly, PreferImage, ImageOnly, TextAndImage };

    // A picture for "Keyboard_Space", "Gamepad_A", "Space" or "Keyboard_Dodge". Letter case doesn't count, nor what stands between words.
    struct SpriteMapping {
        static void Describe(Fields<SpriteMapping>& f);

        std::string key;
        AssetRef<Sprite> sprite;
    };

    static void Describe(Fields<UIActionPromptDisplay>& f);

    // What it shows
    int playerIndex = 0;
    InputActionId actionId = InputActionId::None;
    bool usePromptAliasActionId = false;
    DeviceDisplayMode deviceDisplayMode = DeviceDisplayMode::CurrentPromptDevice;

    // When. The linked objects come and go with it
    bool showOnKeyboardMouse = true, showOnGamepad = true, hideWhenBindingEmpty = true;
    std::vector<Ref<SceneObject>> linkedObjects;

    // Where. What isn't named may be looked for at and below it; if both are missing, a label may be made
    Ref<Label> textTarget;
    Ref<Picture> imageTarget;
    bool autoFindTextTarget = true, autoFindImageTarget = false, autoCreateTextTarget = true;

    // How. Without pictures of its own it takes the game's paper keys
    DisplayMode displayMode = DisplayMode::TextOnly;
    std::string emptyText = "-";
    bool forceUppercase = false;
    std::vector<SpriteMapping> spriteMappings;

    // Call this after changing any of that.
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
