#pragma once

#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "engine/text/Markup.h"

namespace tallivar {

// The colours and pictures that a label's markup can use: The<TextSprites>(). A set of pictures is a folder in content/art.
class TextSprites final : public MarkupNames {
public:
    static constexpr std::string_view defaultSet = "icon";

    // Whether a set contains a picture, for code that writes markup. A picture can also be given by its number in the default set, which is
    // sorted by file name.
    bool Has(std::string_view set, std::string_view name) const;
    int DefaultCount() const;

    std::optional<Colour> FindColour(std::string_view name) override;
    std::optional<InlineSprite> FindSprite(std::string_view set, std::string_view name, int number) override;
    const Sprite& SpriteOf(InlineSprite sprite) const { return *sprites_[sprite.handle]; }

private:
    std::vector<AssetRef<Sprite>> sprites_;
};

}  // namespace tallivar
