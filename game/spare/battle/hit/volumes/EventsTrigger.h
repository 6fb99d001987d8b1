#pragma once

#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

// A volume with an event that templates can use, for example to start a cutscene.
class EventsTrigger final : public BattleObjectTrigger {
public:
    static void Describe(Fields<EventsTrigger>& f);

    Event<Collider&> validEnterEvent;

    void OnCreated() override;

private:
    void Relay(Collider& entering) { validEnterEvent.Raise(entering); }
};

}  // namespace tallivar
