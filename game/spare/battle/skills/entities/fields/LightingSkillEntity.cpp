/*
 * Takes its damage from an enhancement: `GetEnhanceInfo` copies the current value into the damage
 * component, and `ReleaseEnter` connects that component to the entity's trigger.
 */
#include "engine/core/fields/Fields.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/entities/SkillEntity.h"

namespace tallivar {
namespace {

// An electric field that deals the value of its ability's enhancement as damage.
class LightingSkillEntity final : public SkillEntity, public IEntityEnhanceAssociation {
public:
    static void Describe(Fields<LightingSkillEntity>& f) {
        f.Base<SkillEntity>();
        f("damage", &LightingSkillEntity::damage_);
    }

    void ReleaseEnter() override {
        // The component is connected before the base class starts the release.
        if (damage_ && validTrigger) damage_->Init(*validTrigger);
        SkillEntity::ReleaseEnter();
    }

    void GetEnhanceInfo(BaseEnhanceTemplate* enhance) override {
        // This is a copy, so a later change of the enhancement needs another call to take effect.
        if (damage_ && enhance) damage_->damageValue = enhance->CurrentValue();
    }

private:
    Ref<ValueDamageBattleComponent> damage_;
};
REGISTER(LightingSkillEntity);

}  // namespace
}  // namespace tallivar
