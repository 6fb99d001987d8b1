/*
 * Two portals that act as soon as they are used and call `onComplete` before Interact returns, so
 * the character's search isn't held up by a window or a room change.
 */
#include "game/world/interaction/Portals.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/world/Needs.h"
#include "game/world/hub/FerryDeparture.h"
#include "game/world/scenes/ISceneMapInitter.h"

namespace tallivar {

void StartBattlePortal::Interact(SceneObject&, std::function<void()> onComplete) {
    if (Interactable() && !FerryDeparture::IsInProgress()) {
        Log::Info("开始战斗");  // starting a battle
        OpenLevelChoiceWindow();
    }
    if (onComplete) onComplete();
}
REGISTER(StartBattlePortal);

void TeleporalNextMapPortal::Interact(SceneObject&, std::function<void()> onComplete) {
    Log::Info("传送到下一个房间");  // teleporting to the next room
    if (const BattleSession* run = VSBattleManager::CurrentSession()) {
        // The loop runs over a copy, so a death that changes `totalList` can't disturb it. Each
        // loan is tested because its enemy may be gone by then.
        for (const Loan<CharacterTotalController>& enemy : std::vector(run->Total->totalList)) {
            if (enemy) enemy->status->SetHP(0);
        }
    }
    // The room changes even if no run is in progress, as long as there is a map.
    if (ISceneMapInitter* map = VSBattleManager::sceneMapInitter()) map->SwitchNextRoom(map->CurrentPos() + 1);
    if (onComplete) onComplete();
}
REGISTER(TeleporalNextMapPortal);

}  // namespace tallivar
