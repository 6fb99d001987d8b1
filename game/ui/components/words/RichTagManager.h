#pragma once

#include <string>
#include <string_view>

#include "game/Framework/boot/Singleton.h"

namespace tallivar {

// Replaces the game's own tags by the markup that labels understand: <InputActionId=Dodge> by the key for dodging, and the tags in
// content/settings/RichTagSettings.json by their replacements. Upper and lower case are the same. Other tags, and tags with an empty
// replacement, aren't changed.
class RichTagManager : public Singleton<RichTagManager> {
public:
    struct Tag {
        std::string_view key, value;
    };

    std::string CovertText(std::string_view text) const;
    // Whether the text contains key prompts, so that the result of `CovertText` depends on the player's device and key bindings.
    bool HasPrompts(std::string_view text) const;

    // Splits "<color=red>" into "color" and "red", and "</b>" into "/b" and an empty value.
    static Tag GetTagKeyAndValue(std::string_view tagText);
};

}  // namespace tallivar
