/*
 * Finds the portrait by going through the configured agents until one has the same status id as
 * the current hero.
 */
#include "game/ui/battle/controls/HeroAgent.h"

#include "engine/core/fields/Asset.h"
#include "engine/render/Sprite.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/state/progress/goods/SpriteManager.h"

namespace tallivar {

AssetRef<Sprite> HeroPortrait() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    for (const AgentVO* agent : AgentCfg::Instance().ConfigList()) {
        // Without a hero no agent can match, so the loop ends and null is returned, as it is for a
        // hero without an agent row.
        if (hero && agent->statusID == hero->status->statusID) return SpriteManager::Instance()->GetSprite(agent->icon);
    }
    return nullptr;
}

}  // namespace tallivar
