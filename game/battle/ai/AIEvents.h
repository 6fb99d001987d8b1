#pragma once

#include <string_view>

namespace tallivar {

// Events that the game raises for all AIs with `GraphEvents::Raise`. The comments behind them describe the event's data, which the AIs read
// as "@result".
inline constexpr std::string_view OnExtraHPRecoverEvent = "OnExtraHPRecoverEvent";            // the character whose shield has recovered
inline constexpr std::string_view OnMoleDamageCountEvent = "OnMoleDamageCountEvent";          // the mole that flees
inline constexpr std::string_view OnTotalAddBuffEvent = "OnTotalAddBuffEvent";                // id of a buff added by an entity
inline constexpr std::string_view OnHeroAddExtraAtkBuffEvent = "OnHeroAddExtraAtkBuffEvent";  // a hero

inline constexpr std::string_view allAIEvents[] = {OnExtraHPRecoverEvent, OnMoleDamageCountEvent, OnTotalAddBuffEvent,
                                                   OnHeroAddExtraAtkBuffEvent};

}  // namespace tallivar
