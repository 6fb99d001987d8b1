#pragma once

#include <string>
#include <string_view>

#include "engine/core/scene/Component.h"

namespace tallivar {

// Switches between the animations of a machine that has one flag for each.
class CharacterAnimation final : public Component {
public:
    void PlayAnimation(std::string_view paramName);
    // True from the first animation whose name begins with "attack".
    bool IsAttack() const { return isAttack_; }

private:
    std::string currentAnim_ = "idle";
    bool isAttack_ = false;
};

}  // namespace tallivar
