#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tallivar {

class Sprite;
enum class InputActionId;
enum class InputPromptDeviceType;

// Creates the markup for sprites in a text. A set is a folder in content/art, by default "icon".
class TextSpriteHelper {
public:
    // Return the markup for a sprite, or nothing if there is no such sprite
    static std::optional<std::string> TrySpriteGet(std::string_view set, std::string_view spriteName);
    static std::optional<std::string> TrySpriteGet(const Sprite& sprite);

    // Return the markup for a sprite. If there is no such sprite, they return readable text instead: "[7]", or the name
    static std::string SpriteGet(int index);
    static std::string SpriteGet(std::string_view spriteName);
    static std::string SpriteGet(std::string_view set, std::string_view spriteName);
};

// The key or button of an action as markup with its icon, or its short name if there is no icon.
std::string DrawnPrompt(int playerIndex, InputActionId action, InputPromptDeviceType device);

}  // namespace tallivar
