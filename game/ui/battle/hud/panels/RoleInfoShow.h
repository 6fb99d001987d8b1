#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterStatus;
class Label;
class Picture;

// Shows the hero's portrait and health. The number changes at once, the bar gradually, and lost health stays visible for a moment as a pale
// bar.
class RoleInfoShow final : public Component {
public:
    static constexpr float LostHoldSeconds = 0.4f;

    static void Describe(Fields<RoleInfoShow>& f);

    float changeSpeed = 10;
    Ref<Picture> image_HPShow, image_HPLost, image_RoleIcon;
    Ref<Label> txt_HPShow;

    void InitShow(const CharacterStatus& status);
    // Update the displayed health. Both must be called in every frame
    void SetHPNum(const CharacterStatus& status);
    void UpdateHPShow(float deltaTime);

    // Shows the hero's health as 0 until `ClearForceShowDeadHP` is called, whatever it really is
    void ForceShowPlayerDeadHP(const CharacterStatus& status);
    void ClearForceShowDeadHP() { isForceShowDeadHP_ = false; }

private:
    float Share() const { return static_cast<float>(hp_) / static_cast<float>(maxHP_); }

    int hp_ = 0, maxHP_ = 1;
    float lostHold_ = 0;
    bool isForceShowDeadHP_ = false;
};

}  // namespace tallivar
