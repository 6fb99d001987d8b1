#pragma once

#include <limits>
#include <string>

#include "engine/core/Colour.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class CharacterTotalController;
struct BeHealedInfo;
struct BeHurtInfo;

// What is seen and heard when a hurt body is hit or healed. The component is at or below the body's object. It defines the body's materials
// and its colour flash.
class BodyExtra : public Component {
public:
    static void Describe(Fields<BodyExtra>& f);

    std::string fxPair;
    std::string audioId;

    Colour flashColour;
    float flashIntensity = 5;  // strength of the flash: 1 shows the drawing, 5 only the colour
    int flashFrames = 0;       // duration of the flash, in 1/64 s
    Curve flashCurve;

protected:
    void Flash(CharacterTotalController& total) const;
    // Plays the sound, and the contact effect that is the same for all bodies.
    void ShowContact(const CharacterTotalController& total, std::string_view sound, Vec3 position) const;
};

// What is seen and heard when a hurt body is hit. Without an `audioId` it plays the `beDamageAudioId` of its BattleObjectManager.
class BeDamagedExtra final : public BodyExtra {
public:
    static void Describe(Fields<BeDamagedExtra>& f);

    std::string hitMaterialID;
    int parameterInt = 1;  // value of the state machine parameter "Hurt" when the character flinches

    // Returns whether a hit may show effects and play sounds now. Critical and deadly hits always may. Of others in quick succession, only
    // the first one may.
    bool TakeTurnToShow(const BeHurtInfo& info);
    void ShowHit(const BeHurtInfo& info, bool withContact) const;

private:
    void Flinch(const BeHurtInfo& info) const;

    double lastShown_ = -std::numeric_limits<double>::infinity();
};

// What is seen and heard when a hurt body is healed.
class BeHealedExtra final : public BodyExtra {
public:
    static void Describe(Fields<BeHealedExtra>& f);

    std::string healMaterialID;

    void ShowHeal(CharacterTotalController& total, Vec3 position) const;
};

}  // namespace tallivar
