#pragma once

#include <string>
#include <string_view>

#include "engine/core/scene/Component.h"

namespace tallivar {

// Plays animations on a state machine that has a flag for each of them.
class CharacterAnimation final : public Component {
public:
    void PlayAnimation(std::string_view paramName);
    // Returns whether an animation whose name begins with "attack" was ever played. It never becomes false again.
    bool IsAttack() const { return isAttack_; }

private:
    std::string currentAnim_ = "idle";
    bool isAttack_ = false;
};

}  // namespace tallivar
