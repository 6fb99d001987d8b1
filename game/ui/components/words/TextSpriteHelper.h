#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tallivar {

class Sprite;

// The markup that puts a drawing among the letters. A set is a folder of content/art; the default one is "icon".
class TextSpriteHelper {
public:
    // None if there is no such drawing
    static std::optional<std::string> TrySpriteGet(std::string_view set, std::string_view spriteName);
    static std::optional<std::string> TrySpriteGet(const Sprite& sprite);

    // Then these answer something to read instead: "[7]", or the name
    static std::string SpriteGet(int index);
    static std::string SpriteGet(std::string_view spriteName);
    static std::string SpriteGet(std::string_view set, std::string_view spriteName);
};

}  // namespace tallivar
