#pragma once

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/config/enums/BattleMessageTriggerType.h"

namespace tallivar {

// Posted on the global event centre at moments for which there may be a message.
inline constexpr EventKey<BattleMessageTriggerType> TRIGGER_BATTLEMESSAGE{"TRIGGER_BATTLEMESSAGE"};

inline void TriggerBattleMessage(BattleMessageTriggerType type) { Visitor::EventCenter()->PostEvent(TRIGGER_BATTLEMESSAGE, type); }

}  // namespace tallivar
