// Passive skills that modify a knock-back, or react when the character crashes into something. They don't listen to any event, and only act
// if other code calls `React`.

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/ImpactAction.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/common/Logger.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

class EnemyBeRepelledHandleSkillAbility : public Reaction<BeRepelledAction&>, public EnhanceFed {};

// An enhancement value is a share added to 1, so 0.5 gives a rate of 1.5 and a distance of 4
// becomes 6. Until a value arrives the rate is 1, which leaves the distance as it is.
class RepelMaxDistanceAbility : public EnemyBeRepelledHandleSkillAbility {
    void Act(BeRepelledAction& repelled) override { repelled.ChangeRepelDistance(repelled.RepelDistance() * rate_); }
    void TakeEnhanceValue(float value) override { rate_ = 1 + value; }

    float rate_ = 1;
};
REGISTER(RepelMaxDistanceAbility);

class RepelReboundAbility : public EnemyBeRepelledHandleSkillAbility {
    void Act(BeRepelledAction& repelled) override { repelled.ReboundCount += rebounds_; }
    // The value replaces the default of 1 instead of adding to it. It is rounded to a whole
    // number, so 2.6 gives three more rebounds and 0.4 gives none.
    void TakeEnhanceValue(float value) override { rebounds_ = RoundToInt(value); }

    int rebounds_ = 1;
};
REGISTER(RepelReboundAbility);

class EnemyImpactHandleSkillAbility : public Reaction<ImpactAction&> {};

class EnemyImpactReleaseEntityAbility : public EnemyImpactHandleSkillAbility, public EnhanceFed {
    // The entity appears where the crashing character is, not at the position of what it hit.
    void Act(ImpactAction& impact) override { ReleaseEntity(*this, impact.Total()->Position()); }
};
REGISTER(EnemyImpactReleaseEntityAbility);

class ImpactDivisionAbility : public EnemyImpactHandleSkillAbility {
    void Act(ImpactAction& impact) override { Divide(impact.Total(), impact.damage.Get()); }
};
REGISTER(ImpactDivisionAbility);

// Also knocks back the enemy that the character has crashed into.
class ImpactInfectAbility : public EnemyImpactHandleSkillAbility {
    void Act(ImpactAction& impact) override {
        const CharacterTotalController* struck =
            impact.impactBattleObjectTrigger ? impact.impactBattleObjectTrigger->ownerTotal.Get() : nullptr;
        // A crash without a trigger, or into something that doesn't carry the enemy tag, passes
        // nothing on.
        if (!struck || struck->GetObject().Tag() != TallivarGameConfigSetting::instance()->enemyTag) return;
        // `next` is the knock-back that gets started on the struck enemy, while `first` belongs to
        // the crashing character and is only read.
        auto* next = ActionOf<BeRepelledAction>(struck);
        const auto* first = ActionOf<BeRepelledAction>(impact.Total());
        if (!next || !first) return;
        // The struck enemy is given the full distance of the first knock-back, so a crash at
        // distance 3 passes on 3. The damage source is the one stored in the impact, and the
        // direction comes from the impact normal instead of the first character's heading.
        next->EnterBeRepelled(impact.preRepelDamageSource.Get(), first->RepelDistance(), total.Get(), impact.ImpactNormalDir);
        if (Logger* logger = Logger::Instance()) {
            // "{0} was knocked back by a crash that {1} had caused."
            logger->Log(Format("名称为：{0}的单位被来自:{1}的撞击击退了", impact.Total()->ObjectName(), total->ObjectName()));
        }
    }
};
REGISTER(ImpactInfectAbility);

}  // namespace tallivar
