/*
 * Fulfils the achievement with the given number, once the player is logged in.
 */
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {
namespace {

// achieve ID
void Achieve(Script& script) {
    // The cast cuts a fraction off and doesn't round, so 7.9 means 7.
    const int id = static_cast<int>(script.Number());
    script.PlayUntil([] { return PlayerManager::Instance()->IsLogin(); }, "the start-up");
    AchievementManager& achievements = *AchievementManager::Instance();
    const AchievementDefinition* definition = achievements.GetDefinition(id);
    // The definition is dereferenced below, so an unknown number has to end the line here.
    if (!definition) script.Fail(Format("there is no achievement {0}", id));
    achievements.Fulfil(*definition);
}
SCRIPT_LINE("achieve", Achieve);

}  // namespace
}  // namespace tallivar
