#include <string>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/Needs.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/common/Marks.h"
#include "game/common/geometry/Ground.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/spawning/VSEnemySpawnController.h"

namespace tallivar {

namespace {

// Spawns a creature where it disappears, and shows that creature in the boss bar. For the second form of a boss.
class XZCMDeadSummonTotalProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<XZCMDeadSummonTotalProjectile>& f) {
        f.Base<ProjectileBase>();
        f("roleName", &XZCMDeadSummonTotalProjectile::roleName).Mark(CreatureId);
    }

    std::string roleName;

private:
    void OnClearing(bool isBattleReset) override {
        BattleSession* run = VSBattleManager::CurrentSession();
        if (isBattleReset || !run) return;
        if (CharacterTotalController* summoned = run->Spawn->Spawn(roleName, RemoveY(GetObject().Position()))) OpenBossBar(*summoned);
    }
};
REGISTER(XZCMDeadSummonTotalProjectile);

}  // namespace

}  // namespace tallivar
