/*
 * Keeps the enabled wind zones in a roster and adds up their directions times their strengths;
 * where a zone stands doesn't matter, and opposite winds of equal strength cancel each other out.
 */
#include "engine/render/effects/WindZone.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void WindZone::Describe(Fields<WindZone>& f) { f("strength", &WindZone::strength); }
REGISTER(WindZone);

Vec3 WindZone::Acceleration() {
    Vec3 sum;
    for (const WindZone* zone : The<Roster<WindZone>>().All()) sum += zone->GetObject().Forward() * zone->strength;
    return sum;
}

void WindZone::OnEnabled() { The<Roster<WindZone>>().Add(*this); }

void WindZone::OnDisabled() { The<Roster<WindZone>>().Remove(*this); }

}  // namespace tallivar
