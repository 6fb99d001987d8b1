// Passive skills that modify the owner's hits, and one that reacts to the start of an attack.

#include "game/spare/battle/passives/offence/AttackAmendingSkillAbility.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Sensors.h"
#include "game/battle/actions/states/AttackStateBehaviour.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/senses/RayController.h"
#include "game/battle/character/senses/SteerableDetections.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/skills/SkillManager.h"

namespace tallivar {

// Shared by skills that inherit these settings beside their main base. Each of them must name this
// struct as a second base in its own description, or the settings won't be described.
void DamageOverFields::Describe(Fields<DamageOverFields>& f) {
    f("checkBeDamagedTag", &DamageOverFields::checkBeDamagedTag);
    f("beDamagedTags", &DamageOverFields::beDamagedTags);
    f("extraDamageRate", &DamageOverFields::extraDamageRate);
}

void DamageOverHandleSkillAbility::Describe(Fields<DamageOverHandleSkillAbility>& f) {
    f.Base<SkillAbility>();
    f.Base<DamageOverFields>();
}

// `Check` decides about the bonus here and about the reaction after the hit. An override that
// rolls a chance could therefore grant one without the other, so its answer should stay the same
// for the same hit.
void DamageOverHandleSkillAbility::Prepare() {
    Listen(Hub().onDamageOver, Reacting());
    Listen(Hub().onDamageAmending, 0, [this](BeHurtInfo& hit) {
        // The bonus calls `Check` directly instead of going through the reaction.
        if (Check(hit)) AddToRate(hit, extraDamageRate);
    });
}

// Adds a fixed rate to whatever hit it is given. The direction of the blow isn't tested here, so
// that choice belongs to the caller of `Act`.
class AttackBackAmendSkillAbility : public AttackAmendingSkillAbility {
public:
    static void Describe(Fields<AttackBackAmendSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("damageRate", &AttackBackAmendSkillAbility::damageRate);
    }
    void Act(BeHurtInfo& hit) override { AddToRate(hit, damageRate); }

    // Added to the damage factor: a factor of 1 becomes 1.03.
    float damageRate = 0.03f;
};
REGISTER(AttackBackAmendSkillAbility);

// Shares the behaviour and the described field of its base and differs only in the default rate.
class AttackFrontAmendSkillAbility : public AttackBackAmendSkillAbility {
public:
    // Assigned in the body because a constructor can't initialise an inherited member in its own
    // initialiser list.
    AttackFrontAmendSkillAbility() { damageRate = 0.3f; }
};
REGISTER(AttackFrontAmendSkillAbility);

class AttackAddTumbleFrameAbility : public AttackAmendingSkillAbility {
public:
    static void Describe(Fields<AttackAddTumbleFrameAbility>& f) {
        f.Base<SkillAbility>();
        f("addTime", &AttackAddTumbleFrameAbility::addTime);
    }
    // Converts seconds to whole frames and drops the fraction: at 30 frames per second, 0.25
    // seconds is 7.5 and adds 7. It adds to the existing value, so several such skills can stack
    // on one hit.
    void Act(BeHurtInfo& hit) override { hit.beDamagedExtraFrame += static_cast<int>(addTime * CharacterTotalExtra::secondFrameCount); }

    float addTime = 0;
};
REGISTER(AttackAddTumbleFrameAbility);

class AttackBackSkillAbility : public AttackAmendingSkillAbility {
public:
    static void Describe(Fields<AttackBackSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("releaseProbability", &AttackBackSkillAbility::releaseProbability);
        f("releaseAbilityID", &AttackBackSkillAbility::releaseAbilityID);
    }
    // Aims the released skill at the character that was hit. No chance is rolled, so each call
    // requests the release.
    void Act(BeHurtInfo& hit) override { ReleaseOwnSkill(*total, releaseAbilityID, hit.target.Get()); }

    FloatNumeric releaseProbability;  // not used
    std::string releaseAbilityID;
};
REGISTER(AttackBackSkillAbility);

class AttackTypeAmendAbility : public AttackAmendingSkillAbility {
public:
    static void Describe(Fields<AttackTypeAmendAbility>& f) {
        f.Base<SkillAbility>();
        f("changeRate", &AttackTypeAmendAbility::changeRate);
    }
    // Leaves the hit as it is.
    void Act(BeHurtInfo&) override {}

    float changeRate = 0;  // not used
};
REGISTER(AttackTypeAmendAbility);

class AtkUhdCritSkillAbility : public AttackAmendingSkillAbility {
    void Act(BeHurtInfo& hit) override { ForceCrit(hit); }
};
REGISTER(AtkUhdCritSkillAbility);

// Returns the first entry whose `selfTag` the target has, or null.
template <class Info>
const Info* InfoForTarget(const std::vector<Info>& infos, const BeHurtInfo& hit) {
    // A hit without a target matches no entry. Callers rely on this: a non-null result proves that
    // `hit.target` can be used.
    const auto found = std::ranges::find_if(infos, [&](const Info& info) { return hit.target && hit.target->HasTag(info.selfTag); });
    // The pointer refers into the caller's list, so it must not be kept beyond a change to that
    // list. If a target has several of the tags, the order of the list decides.
    return found == infos.end() ? nullptr : &*found;
}

struct PctInfo {
    static void Describe(Fields<PctInfo>& f) {
        f("selfTag", &PctInfo::selfTag);
        f("pct", &PctInfo::pct);
    }

    EntityTag selfTag{};
    FloatNumeric pct;  // share of the maximum health
};

class AttackAmendPctHPAbility : public AttackAmendingSkillAbility {
public:
    static void Describe(Fields<AttackAmendPctHPAbility>& f) {
        f.Base<SkillAbility>();
        f("pctInfos", &AttackAmendPctHPAbility::pctInfos);
    }
    // Sets the final damage from the target's health instead of adding to a rate. A maximum of
    // 1000 and a share of 0.1 give 100, whatever the target's current health is.
    void Act(BeHurtInfo& hit) override {
        // No separate test of the target is needed, since an entry is found only if there is one.
        if (const PctInfo* info = InfoForTarget(pctInfos, hit))
            hit.damageInfo.CoverFinalDamage(hit.target->status->MaxHP() * info->pct.FinalValue());
    }

    std::vector<PctInfo> pctInfos;
};
REGISTER(AttackAmendPctHPAbility);

struct AddDamageRateInfo {
    static void Describe(Fields<AddDamageRateInfo>& f) {
        f("selfTag", &AddDamageRateInfo::selfTag);
        f("addDamageRate", &AddDamageRateInfo::addDamageRate);
    }

    EntityTag selfTag{};
    float addDamageRate = 0;
};

// Unlike the health-based skill, this one adds to the damage factor, and its rate can be replaced
// by an enhancement.
class AttackAmendSelfTagAbility : public AttackAmendingSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<AttackAmendSelfTagAbility>& f) {
        f.Base<SkillAbility>();
        f("addDamageRateInfos", &AttackAmendSelfTagAbility::addDamageRateInfos);
    }
    void Act(BeHurtInfo& hit) override {
        if (const AddDamageRateInfo* info = InfoForTarget(addDamageRateInfos, hit)) AddToRate(hit, info->addDamageRate);
    }
    void TakeEnhanceValue(float value) override {
        // Overwrites every entry with the same rate, so differences between the configured tags
        // disappear once an enhancement value arrives.
        for (AddDamageRateInfo& info : addDamageRateInfos) info.addDamageRate = value;
    }

    std::vector<AddDamageRateInfo> addDamageRateInfos;
};
REGISTER(AttackAmendSelfTagAbility);

// Reacts to an attack state of the owner. It doesn't listen to any event, so it only acts if other code calls `React`.
class AttackHandleSkillAbility : public Reaction<AttackStateBehaviour&> {};

// Searches for characters in a box that is slightly larger than the attack's first volume.
class AttackStartRaycastAbility : public AttackHandleSkillAbility {
public:
    static void Describe(Fields<AttackStartRaycastAbility>& f) {
        f.Base<SkillAbility>();
        f("detectionRange3DToCustom", &AttackStartRaycastAbility::detectionRange3DToCustom);
    }
    // Final, so that subclasses supply only `ActOnDetections` and can't skip the search. Only the
    // first entry of the attack is considered, and an attack without a volume there does nothing.
    void Act(AttackStateBehaviour& attack) final {
        const BattleDamageObject* volume = attack.battleArr.empty() ? nullptr : attack.battleArr.front().battleObject;
        if (!volume) return;
        const Shape& blow = volume->battleTrigger->GetCollier()->GetShape();
        RangeSensor& sensor = detectionRange3DToCustom->Need<RangeSensor>();
        // Always a box, whatever kind of shape the blow has. Each dimension grows by 40 percent,
        // so a size of 2 becomes 2.8.
        sensor.SetShape({.kind = ShapeKind::Box, .size = blow.size * 1.4f});
        // The new shape is given no centre, so the offset of the blow is applied by moving the
        // sensor's object instead.
        sensor.GetObject().SetLocalPosition(blow.centre);
        // Must follow the new size and position, so that the search uses this attack's box, and
        // must precede reading the signals.
        sensor.Pulse();
        ActOnDetections(detectionRange3DToCustom->SignalList());
    }

protected:
    // Called after every completed search, so the list may be empty and implementations must cope
    // with that.
    virtual void ActOnDetections(std::span<const SensorSignal> detections) = 0;

    // Without senses or a configured range, nothing is registered or started. The controller is
    // remembered so that `Unprepare` removes the entry from the same list.
    void Prepare() override {
        senses_ = total->rayController;
        if (!senses_ || !detectionRange3DToCustom) return;
        senses_->detectionList.push_back(detectionRange3DToCustom);
        detectionRange3DToCustom->Init(senses_.Get());
        detectionRange3DToCustom->StartDetection(total->Motor());
    }
    void Unprepare() override {
        // Erasing by value does no harm if the range was never added, as happens after an early
        // return from `Prepare`.
        if (senses_) std::erase(senses_->detectionList, detectionRange3DToCustom.Get());
    }

private:
    Ref<DetectionRange3DToCustom> detectionRange3DToCustom;
    Ref<RayController> senses_;
};

class AttackStartRaidAbility : public AttackStartRaycastAbility {
public:
    static void Describe(Fields<AttackStartRaidAbility>& f) {
        f.Base<AttackStartRaycastAbility>();
        f("raidKey", &AttackStartRaidAbility::raidKey);
    }
    // Ignores the detections, so the skill is requested even if the search found nobody.
    void ActOnDetections(std::span<const SensorSignal>) override {
        // Skills must be enabled before the manager is asked, the same order as in the other
        // skills that release by id.
        if (AreSkillsEnabled()) total->skillManager->ReleaseSkill(total->skillManager->GetSkillAbility(raidKey));
    }

    std::string raidKey;
};
REGISTER(AttackStartRaidAbility);

}  // namespace tallivar
