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

// The taking side of the feedback of a hit or a heal, on a hurt body or below it: what it is made of, and how it flashes.
class BodyExtra : public Component {
public:
    static void Describe(Fields<BodyExtra>& f);

    std::string fxPair;
    std::string audioId;

    Colour flashColour;
    float flashIntensity = 5;  // 1 is the drawing, 5 a flat shape
    int flashFrames = 0;       // of 1/64 s
    Curve flashCurve;

protected:
    void Flash(CharacterTotalController& total) const;
    // Its own sound, and the effect that every body shows.
    void ShowContact(const CharacterTotalController& total, std::string_view sound, Vec3 position) const;
};

// How a body takes a hit. Without a sound of its own it has the `beDamageAudioId` of its hub.
class BeDamagedExtra final : public BodyExtra {
public:
    static void Describe(Fields<BeDamagedExtra>& f);

    std::string hitMaterialID;
    int parameterInt = 1;  // what a flinch writes into "Hurt"

    // Whether a hit may show its effects and sounds now. Plain hits that follow each other closely show only the first.
    bool TakeTurnToShow(const BeHurtInfo& info);
    void ShowHit(const BeHurtInfo& info, bool withContact) const;

private:
    void Flinch(const BeHurtInfo& info) const;

    double lastShown_ = -std::numeric_limits<double>::infinity();
};

// How a body takes a heal.
class BeHealedExtra final : public BodyExtra {
public:
    static void Describe(Fields<BeHealedExtra>& f);

    std::string healMaterialID;

    void ShowHeal(CharacterTotalController& total, Vec3 position) const;
};

}  // namespace tallivar
