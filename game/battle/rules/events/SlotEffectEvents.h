// Events on the global event centre by which rules ask the battle view to play an effect, given by name, on the slot of an enhancement or
// special attack.
#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/Framework/events/EventKey.h"

namespace tallivar {

class BaseEnhanceTemplate;
class HAtkSkillBase;

inline constexpr EventKey<Ref<BaseEnhanceTemplate>, std::string> ENHANCESLOT_PLAY_FX{"ENHANCESLOT_PLAY_FX"};
inline constexpr EventKey<Ref<HAtkSkillBase>, std::string> HATKBUTTON_PLAY_FX{"HATKBUTTON_PLAY_FX"};

}  // namespace tallivar
