// Passive skills that react to the owner's attack windows, critical hits and kills.

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/common/RandomValues.h"

namespace tallivar {

// Reacts to the start or end of an attack window. It doesn't listen to any event, so it only acts if other code calls `React`.
class AttackCheckHandleSkillAbility : public Reaction<DamageBattleComponent&> {
public:
    // The rate is still described as a setting, although the reactions below don't read it.
    static void Describe(Fields<AttackCheckHandleSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("extraDamageRate", &AttackCheckHandleSkillAbility::extraDamageRate);
    }

    float extraDamageRate = 0;  // not used
};

// The damage component is ignored: entities appear at the owner, not at the attack volume. The
// moment depends entirely on who calls `React`.
class AttackCheckStartReleaseEntityAbility : public AttackCheckHandleSkillAbility, public EnhanceFed {
    void Act(DamageBattleComponent&) override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(AttackCheckStartReleaseEntityAbility);

// Behaves exactly like its base. The separate registered type lets data and callers tell the end
// of a window from its start.
class AttackCheckEndReleaseEntityAbility : public AttackCheckStartReleaseEntityAbility {};
REGISTER(AttackCheckEndReleaseEntityAbility);

class AttackCheckStartReleaseMultiEntityAbility : public AttackCheckHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<AttackCheckStartReleaseMultiEntityAbility>& f) {
        f.Base<AttackCheckHandleSkillAbility>();
        f("entityNum", &AttackCheckStartReleaseMultiEntityAbility::entityNum);
    }
    // Reads the number at each reaction, so a changed value applies from the next window.
    void Act(DamageBattleComponent&) override { ReleaseEntitiesAtOwner(*this, entityNum.FinalValue()); }

    IntNumeric entityNum;
};
REGISTER(AttackCheckStartReleaseMultiEntityAbility);

// Inherits the setting and the action unchanged, and exists so that the end of a window has its
// own registered type.
class AttackCheckEndReleaseMultiEntityAbility : public AttackCheckStartReleaseMultiEntityAbility {};
REGISTER(AttackCheckEndReleaseMultiEntityAbility);

// Reacts to critical hits by the owner, with a certain probability.
class AtkCritSkillAbility : public Reaction<BeHurtInfo&> {
public:
    static void Describe(Fields<AtkCritSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("probability", &AtkCritSkillAbility::probability);
    }
    // Listens after the damage is done, so the hit can no longer be amended by this reaction.
    void Prepare() override { Listen(Hub().onDamageOver, Reacting()); }
    // The roll happens only for critical hits. With 50, a roll of 49.9 passes and one of 50
    // doesn't; with 0, no roll can pass.
    bool Check(BeHurtInfo& hit) override { return hit.IsCrit() && Range(0.f, 100.f) < probability.FinalValue(); }

    FloatNumeric probability{50};  // percent
};

class AtkCritPassiveStateSkillAbility : public AtkCritSkillAbility {
public:
    static void Describe(Fields<AtkCritPassiveStateSkillAbility>& f) {
        f.Base<AtkCritSkillAbility>();
        f("passiveStateType", &AtkCritPassiveStateSkillAbility::passiveStateType);
        f("effectTime", &AtkCritPassiveStateSkillAbility::effectTime);
        f("keepTime", &AtkCritPassiveStateSkillAbility::keepTime);
    }
    // The target is passed on without a test, and only `effectTime` sets the duration.
    void Act(BeHurtInfo& hit) override { EnterPassiveState(hit.target.Get(), passiveStateType, effectTime.FinalValue()); }

    PassiveStateType passiveStateType = PassiveStateType::Fear;
    FloatNumeric effectTime{3};
    FloatNumeric keepTime{3};  // not used
};
REGISTER(AtkCritPassiveStateSkillAbility);

class AtkCritToDivisionSkillAbility : public AtkCritSkillAbility {
    // The target is tested before the base check, so no roll is made for a missing or dead one. A
    // critical hit that kills therefore doesn't divide its target.
    bool Check(BeHurtInfo& hit) override { return hit.target && !hit.target->IsDead() && AtkCritSkillAbility::Check(hit); }
    // Hands over the hit's damage together with the target; `Check` has ensured that the target
    // exists.
    void Act(BeHurtInfo& hit) override { Divide(hit.target.Get(), hit.damage.Get()); }
};
REGISTER(AtkCritToDivisionSkillAbility);

// Reacts to kills by the owner, with a certain probability.
class AttackDeadSkillAbility : public Reaction<BeHurtInfo&> {
public:
    static void Describe(Fields<AttackDeadSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("targetTags", &AttackDeadSkillAbility::targetTags);
        f("probability", &AttackDeadSkillAbility::probability);
    }
    void Prepare() override { Listen(Hub().onDamageDead, Reacting()); }
    // An empty tag list matches nothing, so the skill stays silent until at least one tag is
    // configured. This differs from `DamageOverFields`, where a separate flag turns the filter on.
    // The chance is rolled last, after the target and tag have passed.
    bool Check(BeHurtInfo& hit) override {
        return hit.target && std::ranges::count(targetTags, hit.target->GetObject().Tag()) > 0 &&
               Range(0.f, 100.f) < probability.FinalValue();
    }

    std::vector<std::string> targetTags;  // tags of scene objects
    FloatNumeric probability{50};         // percent
};

class AtkDeadReleaseEntityAbility : public AttackDeadSkillAbility {
    // Uses the place of the hit rather than the owner's position.
    void Act(BeHurtInfo& hit) override { ReleaseEntity(*this, CentreOfHitBody(hit)); }
};
REGISTER(AtkDeadReleaseEntityAbility);

}  // namespace tallivar
