#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/presentation/sound/AudioCustomData.h"

namespace tallivar {

// A contact of an attack or a heal with a body or a wall: its position, and what selects its sound and effects.
struct Meeting {
    Vec3 position;
    std::string_view material;  // material of the touched body or wall; selects the sound, together with `atkMaterialID`
    std::string_view fxPair;    // key in `FXPairConfigSetting` of what was touched; selects an effect with each of `SourceExtra::fxPairs`
    Vec3 scale{1};              // scale of the effects
};

// What is seen and heard when an attack or a heal reaches a character: sound, effects and a camera shake.
class SourceExtra : public Component {
public:
    static void Describe(Fields<SourceExtra>& f);

    std::string atkMaterialID;
    std::vector<std::string> fxPairs;
    AudioCustomData audioData{.needCustom = true, .setPos = true};  // unless a template says otherwise, a contact is heard where it happens

    bool HasImpulse() const { return impulse > 0; }
    float impulse = 0;
    float blurTime = 0;  // duration of the motion blur with each camera shake, in seconds

    // Plays the sound and the effects of a contact with a body or a wall, and shakes the camera.
    void Show(const Meeting& meeting);
    // Plays the sound and the effects of a contact, without shaking the camera.
    void ShowContact(const Meeting& meeting);
    // Shakes the camera. Does nothing if the player has turned that off, or if another hit has just shaken the camera.
    void Impulse(Vec3 position) const { Impulse(position, impulse); }

protected:
    void Impulse(Vec3 position, float strength) const;
};

// What is seen and heard when a `HealingBattleComponent` heals a character.
class HealExtra final : public SourceExtra {};

}  // namespace tallivar
