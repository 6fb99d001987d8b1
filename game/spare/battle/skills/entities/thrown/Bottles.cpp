/*
 * Defines two thrown entities, the first of which adds nothing to its base class. The other loads
 * a second entity in Init. Its operation ReleaseBurnPoolEntity plays the impact effect, takes the
 * loaded entity out and hands it to a battle coroutine, which releases it after a delay. From then
 * on the coroutine needs nothing from the bottle.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/animation/figures/Tracks.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "engine/physics/Collider.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/assets/Loan.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/entities/ImpactEffect.h"
#include "game/battle/skills/entities/SecondEntity.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/thrown/ThrownSkillEntity.h"
#include "game/common/Marks.h"
#include "game/config/settings/BattleSettings.h"
#include "game/presentation/effects/FXBase.h"

namespace tallivar {
namespace {

class SingleBurnBottleSkillEntity final : public ThrownSkillEntity {};
REGISTER(SingleBurnBottleSkillEntity);

// Breaks where it lands and plays an effect. Halfway through the effect, a burning pool is released there.
class BurnBottleSkillEntity final : public ThrownSkillEntity {
public:
    static void Describe(Fields<BurnBottleSkillEntity>& f) {
        f.Base<ThrownSkillEntity>();
        f("fxPair", &BurnBottleSkillEntity::fxPair_);
        f("burnPoolEntityID", &BurnBottleSkillEntity::burnPoolEntityID_).Mark(SkillEntityId);
        f.Operation("ReleaseBurnPoolEntity", &BurnBottleSkillEntity::ReleaseBurnPoolEntity);
    }

    void Init(SkillAbility* owner, bool needCopyTag) override {
        ThrownSkillEntity::Init(owner, needCopyTag);
        poolEntity_.Load(burnPoolEntityID_, *this);
    }

private:
    void ReleaseBurnPoolEntity(Ref<Collider> hit) {
        const auto* pair = FXPairConfigSetting::instance()->GetPairInfo(fxPair_, "", true);
        const FXBase* effect = pair ? ReleaseImpactEffect(pair->obj, *this, hit.Get()) : nullptr;
        // Checked before Take, so that without an effect the pool entity stays in poolEntity_.
        if (!effect) return;

        // Taken out of the bottle, because that returns to its pool long before the fire starts.
        const Loan<SkillEntityBase> pool = poolEntity_.Take();
        if (!pool) return;
        // The place is fixed now, while the bottle is still here. Ignite later releases the pool
        // from the pool's own object.
        pool->GetObject().SetPosition(GetObject().Position());
        // An effect animation of 1.2 s gives a delay of 0.6 s.
        CoroutineManager::instance()->StartManagedCoroutine(Ignite(pool, Caster()), AnimationLength(*effect) / 2,
                                                            ManagedCoroutineGroup::Battle);
    }

    static float AnimationLength(const FXBase& effect) {
        // Only track 0 of the first figure found counts. Without a figure or a playing track the
        // length is 0, so the pool is released without a delay.
        auto* figure = effect.GetObject().InChildren<Figure>();
        const TrackEntry* playing = figure ? figure->GetTracks().Current(0) : nullptr;
        return playing ? playing->Animation().length : 0;
    }

    // Both parameters are taken by value, because the coroutine runs after its caller has
    // returned. References to the caller's locals would dangle by then.
    static Routine Ignite(Loan<SkillEntityBase> pool, Ref<CharacterTotalController> caster) {
        if (pool) pool->ReleaseFrom(caster.Get(), pool->GetObject());
        co_return;
    }

    void Clear() override {
        poolEntity_.GiveBack();
        ThrownSkillEntity::Clear();
    }

    std::string fxPair_, burnPoolEntityID_;
    SecondEntity poolEntity_;
};
REGISTER(BurnBottleSkillEntity);

}  // namespace
}  // namespace tallivar
