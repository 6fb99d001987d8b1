// The script lines "earn HERO" and "earn everything".
#include "engine/core/script/Script.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/PlayerManager.h"
#include "game/state/progress/UnlockManager.h"
#include "game/state/saving/GameManager.h"

namespace tallivar {
namespace {

// AddToken has no guard, so each run of this line calls it five more times.
void OpenEverything() {
    for (const int hero : {2, 3}) AgentManager::Instance()->UnlockAgent(hero);
    for (int function = 0; function < 4; ++function) PlayerManager::Instance()->AddUnlockedFunction(GeneralFunctionUnlockType{function});
    // The flag is looked at first, so a game that is already unlocked doesn't go through
    // SetGlobalUnlock again.
    if (!UnlockManager::Instance()->globalUnlock) GameManager::instance()->SetGlobalUnlock();
    for (int times = 0; times < 5; ++times) GameManager::instance()->AddToken();
}

void Earn(Script& script) {
    const std::string name = script.Word();
    // Nothing is unlocked before the login is done, even if this is the first line of a script.
    script.PlayUntil([] { return PlayerManager::Instance()->IsLogin(); }, "the start-up");
    if (name == "everything") return OpenEverything();
    if (name != "odo" && name != "wick") script.Fail("expected odo, wick or everything");
    // Anything but odo would mean hero 3 here, so the check above has to stop other names.
    AgentManager::Instance()->UnlockAgent(name == "odo" ? 2 : 3);
}
SCRIPT_LINE("earn", Earn);

}  // namespace
}  // namespace tallivar
