#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/presentation/sound/AudioCustomData.h"

namespace tallivar {

// What a blow or a heal has met, and where.
struct Meeting {
    Vec3 position;
    std::string_view material;  // with the source's material it chooses the sound
    std::string_view fxPair;    // with each of the source's keys it chooses an effect
    Vec3 scale{1};              // of the effects
};

// The giving side of the feedback of a hit or a heal: the sound and the effects where it meets something, and the camera's shake.
class SourceExtra : public Component {
public:
    static void Describe(Fields<SourceExtra>& f);

    std::string atkMaterialID;
    std::vector<std::string> fxPairs;
    AudioCustomData audioData;

    bool HasImpulse() const { return impulse > 0; }
    float impulse = 0;
    float blurTime = 0;  // seconds of motion blur with each shake

    // Sound, effects and shake of one meeting: with a body, or with a wall.
    void Show(const Meeting& meeting);
    // Sound and effects alone.
    void ShowContact(const Meeting& meeting);
    // Shakes the camera, unless the player has switched that off or a hit has just done so.
    void Impulse(Vec3 position) const { Impulse(position, impulse); }

protected:
    void Impulse(Vec3 position, float strength) const;
};

// The feedback of a `HealingBattleComponent`.
class HealExtra final : public SourceExtra {};

}  // namespace tallivar
