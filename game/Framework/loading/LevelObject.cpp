/*
 * Registers the two level components, and deactivates the object in `fakeObj`, if one is set, on
 * creation.
 */
#include "game/Framework/loading/LevelObject.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void LevelObject::Describe(Fields<LevelObject>& f) { f("fakeObj", &LevelObject::fakeObj); }
REGISTER(LevelObject);
REGISTER(MainSceneLevelObject);

void LevelObject::OnCreated() {
    if (fakeObj) fakeObj->SetActive(false);
}

}  // namespace tallivar
