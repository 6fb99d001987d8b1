#pragma once

#include <string_view>

namespace tallivar {

// What the game tells all minds through `GraphEvents::Raise`, and what "@result" then is.
inline constexpr std::string_view OnExtraHPRecoverEvent = "OnExtraHPRecoverEvent";            // whose shield is back
inline constexpr std::string_view OnMoleDamageCountEvent = "OnMoleDamageCountEvent";          // the mole that bolts
inline constexpr std::string_view OnTotalAddBuffEvent = "OnTotalAddBuffEvent";                // the id of a buff that an entity brought
inline constexpr std::string_view OnHeroAddExtraAtkBuffEvent = "OnHeroAddExtraAtkBuffEvent";  // a hero

inline constexpr std::string_view allAIEvents[] = {OnExtraHPRecoverEvent, OnMoleDamageCountEvent, OnTotalAddBuffEvent,
                                                   OnHeroAddExtraAtkBuffEvent};

}  // namespace tallivar
