// On the global centre: a rule asks the battle view to play an effect, by its name, on the slot that shows this thing.
#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/Framework/events/EventKey.h"

namespace tallivar {

class BaseEnhanceTemplate;
class HAtkSkillBase;

inline constexpr EventKey<Ref<BaseEnhanceTemplate>, std::string> ENHANCESLOT_PLAY_FX{"ENHANCESLOT_PLAY_FX"};
inline constexpr EventKey<Ref<HAtkSkillBase>, std::string> HATKBUTTON_PLAY_FX{"HATKBUTTON_PLAY_FX"};

// A special attack or a prop was pressed and can't be used now.
inline constexpr EventKey<RefBase> PRESS_REFUSED{"PRESS_REFUSED"};

}  // namespace tallivar
