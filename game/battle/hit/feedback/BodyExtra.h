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

// The feedback of a hurt body for hits and heals, at or below its object. It defines the body's materials and its flash.
class BodyExtra : public Component {
public:
    static void Describe(Fields<BodyExtra>& f);

    std::string fxPair;
    std::string audioId;

    Colour flashColour;
    float flashIntensity = 5;  // 1 shows the drawing, 5 only the colour
    int flashFrames = 0;       // in 1/64 s
    Curve flashCurve;

protected:
    void Flash(CharacterTotalController& total) const;
    // Plays the body's own sound and the effect that all bodies share.
    void ShowContact(const CharacterTotalController& total, std::string_view sound, Vec3 position) const;
};

// The feedback of a body for hits. Without its own sound it plays the `beDamageAudioId` of its BattleObjectManager.
class BeDamagedExtra final : public BodyExtra {
public:
    static void Describe(Fields<BeDamagedExtra>& f);

    std::string hitMaterialID;
    int parameterInt = 1;  // value of "Hurt" for a flinch

    // Returns whether a hit may show effects and play sounds now. Of several normal hits in quick succession, only the first one may.
    bool TakeTurnToShow(const BeHurtInfo& info);
    void ShowHit(const BeHurtInfo& info, bool withContact) const;

private:
    void Flinch(const BeHurtInfo& info) const;

    double lastShown_ = -std::numeric_limits<double>::infinity();
};

// The feedback of a body for heals.
class BeHealedExtra final : public BodyExtra {
public:
    static void Describe(Fields<BeHealedExtra>& f);

    std::string healMaterialID;

    void ShowHeal(CharacterTotalController& total, Vec3 position) const;
};

}  // namespace tallivar
