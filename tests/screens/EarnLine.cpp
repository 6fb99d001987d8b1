// The script line "earn HERO".
#include "engine/core/script/Script.h"
#include "game/meta/collection/agents/AgentManager.h"

namespace tallivar {
namespace {

void EarnHero(Script& script) {
    const std::string name = script.Word();
    if (name != "odo" && name != "wick") script.Fail("expected odo or wick");
    AgentManager::Instance()->UnlockAgent(name == "odo" ? 2 : 3);
}
SCRIPT_LINE("earn", EarnHero);

}  // namespace
}  // namespace tallivar
