#pragma once

#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

// Tests in a run without enemies, with a hero who doesn't shoot.
class FeedbackTest : public RunTest {
protected:
    FeedbackTest() {
        Begin();
        Hero().castProjectileManager->OpenCantAutoAttack();
    }

    static TallivarEffectManager& Effects() { return *Ref(TallivarEffectManager::CurrentInstance()); }
};

}  // namespace tallivar
