#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/tethers/ScissorSkillEntity.h"

namespace tallivar {

namespace {

// Lets characters that touch the volume pick up the ScissorSkillEntity above it.
class ScissorRecoveryBattleComponent final : public BattleComponentBase {
public:
    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(BattleObjectTrigger& other) override {
        if (ScissorSkillEntity* scissor = GetObject().InParents<ScissorSkillEntity>())
            scissor->CheckStatusToRecovery(other.ownerTotal.Get());
    }
};
REGISTER(ScissorRecoveryBattleComponent);

}  // namespace

}  // namespace tallivar
