#pragma once

#include <string_view>

namespace tallivar {

// Events that the game raises for all AIs with `GraphEvents::Raise`. The AIs read the data of an event as "@result".

// Raised when a broken shield is full again. The data is the character with the shield.
inline constexpr std::string_view OnExtraHPRecoverEvent = "OnExtraHPRecoverEvent";
// Raised when the mole begins to flee, because it has taken enough damage. The data is the mole.
inline constexpr std::string_view OnMoleDamageCountEvent = "OnMoleDamageCountEvent";
// Raised for all AIs when a skill entity has added a buff to a character that it has hit. The data is the id of the buff.
inline constexpr std::string_view OnTotalAddBuffEvent = "OnTotalAddBuffEvent";
// An event that the game doesn't raise yet. The data is a hero.
inline constexpr std::string_view OnHeroAddExtraAtkBuffEvent = "OnHeroAddExtraAtkBuffEvent";

inline constexpr std::string_view allAIEvents[] = {OnExtraHPRecoverEvent, OnMoleDamageCountEvent, OnTotalAddBuffEvent,
                                                   OnHeroAddExtraAtkBuffEvent};

}  // namespace tallivar
