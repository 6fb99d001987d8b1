/*
 * Passes valid entries into the volume on to validEnterEvent, through a listener that OnCreated
 * adds to OnValidCommonEnter.
 */
#include "game/spare/battle/hit/volumes/EventsTrigger.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

REGISTER(EventsTrigger);

void EventsTrigger::Describe(Fields<EventsTrigger>& f) {
    f.Base<BattleObjectTrigger>();
    f("validEnterEvent", &EventsTrigger::validEnterEvent);
}

void EventsTrigger::OnCreated() { OnValidCommonEnter.Add(this, &EventsTrigger::Relay); }

}  // namespace tallivar
