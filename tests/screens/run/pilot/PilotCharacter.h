#pragma once

#include <string_view>

namespace tallivar {

// How well a pilot plays. These figures are what the game is measured by: tune the game, not them.
struct PilotCharacter {
    enum class Special { Late, WhenNear, WhenWorthIt };
    // From the left; a level for what it owns, else the best quality; the same, but loyal to its first module's series.
    enum class Shopping { FromTheLeft, Sensible, Planned };

    std::string_view name;
    float reactionTime;
    int threatsMinded;
    float stickError;  // degrees
    float dodgeChance;
    Special special;
    Shopping shopping;
    float tideSeconds, tideHealth;  // it leaves a tide after that long, or below that share of its health

    // Cheap ways to play, which the game has to punish. Whoever runs round the wall neither dodges nor uses special attack and props.
    bool standsStill = false, runsRoundTheWall = false, buysNothing = false, staysInTides = false;
};

inline constexpr PilotCharacter pilotCharacters[] = {
    {"new", 0.45f, 3, 25, 0.25f, PilotCharacter::Special::Late, PilotCharacter::Shopping::FromTheLeft, 20, 0.3f},
    {"average", 0.3f, 6, 12, 0.6f, PilotCharacter::Special::WhenNear, PilotCharacter::Shopping::Sensible, 40, 0.5f},
    {"good", 0.2f, 12, 4, 0.9f, PilotCharacter::Special::WhenWorthIt, PilotCharacter::Shopping::Planned, 45, 0.6f},
};

}  // namespace tallivar
