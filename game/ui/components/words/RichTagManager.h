#pragma once

#include <string>
#include <string_view>

#include "game/Framework/boot/Singleton.h"

namespace tallivar {

// Turns the game's own tags into the markup that labels read: <InputActionId=Dodge> into the key that dodges, and those of
// content/settings/RichTagSettings.json into what stands there. Letter case doesn't count; all other tags stay as they are, and so does
// one whose replacement is empty.
class RichTagManager : public Singleton<RichTagManager> {
public:
    struct Tag {
        std::string_view key, value;
    };

    std::string CovertText(std::string_view text) const;
    // Whether the result depends on the player's device and bindings.
    bool HasPrompts(std::string_view text) const;

    // "<color=red>" is "color" and "red", "</b>" is "/b" and nothing.
    static Tag GetTagKeyAndValue(std::string_view tagText);
};

}  // namespace tallivar
