/*
 * Defines what four kinds of props do when used: add a buff, add a buff and release a skill, raid
 * a distant enemy, or throw a bouncing projectile that turns weak enemies into loot. Each kind
 * puts its effect into Act and builds on ActivePropBase for the rest. The projectile outlives the
 * call of Act, and its hits come back later through OnHit.
 */
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EntityTag.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/kinds/BounceProjectile.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/abilities/tethers/RaidSkillAbility.h"
#include "game/battle/skills/props/ActivePropBase.h"
#include "game/common/Marks.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/enums/MessageType.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/settings/Prototypes.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/RewardData.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/world/loaders/ProjectileLoadManager.h"

namespace tallivar {
namespace {

// Gives the owner a buff.
class ActiveProp_Dodge : public ActivePropBase {
public:
    static void Describe(Fields<ActiveProp_Dodge>& f) {
        f.Base<ActivePropBase>();
        f("buffID", &ActiveProp_Dodge::buffID_).Mark(PrototypeIn, "buffs");
    }

protected:
    void Act() override {
        if (total->buffManager) total->buffManager->AddBuff(buffID_, total.Get());
    }

private:
    int buffID_ = 0;
};
REGISTER(ActiveProp_Dodge);

// Gives the owner a buff, and releases one of its skills.
class ActiveProp_ReleaseSkill final : public ActiveProp_Dodge {
public:
    static void Describe(Fields<ActiveProp_ReleaseSkill>& f) {
        f.Base<ActiveProp_Dodge>();
        f("skillID", &ActiveProp_ReleaseSkill::skillID_);
    }

private:
    void Act() override {
        // The buff comes first, so it is already added when the skill is released.
        ActiveProp_Dodge::Act();
        if (total->buffManager && total->skillManager) total->skillManager->ReleaseSkill(total->skillManager->FindSkillAbilty(skillID_));
    }

    std::string skillID_;
};
REGISTER(ActiveProp_ReleaseSkill);

// Starts a raid on the farthest enemy in front of the owner.
class ActiveProp_Raid final : public ActivePropBase {
    void Act() override {
        auto* const raid = total->skillManager ? dynamic_cast<RaidSkillAbility*>(total->skillManager->FindSkillAbilty("Raid")) : nullptr;
        if (!raid) return;
        // Assigned even if no enemy was found, so that the ability doesn't keep the target of an
        // earlier raid.
        raid->TargetTotal = SelectEnemy(raid->maxRange);
        if (raid->TargetTotal) total->skillManager->ReleaseSkill(raid);
    }

    // Goes through the enemies in range and keeps the farthest living one in front, or returns
    // null if there is none. If two are equally far away, the first one stays.
    CharacterTotalController* SelectEnemy(float range) const {
        const Vec3 place = total->Position();
        CharacterTotalController* farthest = nullptr;
        float farthestDistance = 0;
        for (auto* enemy : FindTotalManager::Instance()->QueryTargetsRecycle(TargetQuery::Radius(EntityTag::Enemy, place, range))) {
            const Vec3 way = enemy->Position() - place;
            const float distance = glm::length(way);
            // The product is positive only if the enemy is on the side that the owner faces. With
            // a range of 10 and enemies 3 and 6 ahead and 8 behind, the one at 6 is chosen. An
            // enemy with exactly the owner's x is skipped.
            if (enemy->IsDead() || way.x * total->Facing() <= 0 || distance > range || distance <= farthestDistance) continue;
            farthest = enemy;
            farthestDistance = distance;
        }
        return farthest;
    }
};
REGISTER(ActiveProp_Raid);

// Fires a projectile that bounces between enemies. Small enemies that it hits die and drop larger rewards.
class ActiveProp_HandofMidas final : public ActivePropBase {
public:
    static void Describe(Fields<ActiveProp_HandofMidas>& f) {
        f.Base<ActivePropBase>();
        f("projectileID", &ActiveProp_HandofMidas::projectileID_).Mark(ProjectileId);
        f("bounceTimes", &ActiveProp_HandofMidas::bounceTimes_);
        f("bounceRange", &ActiveProp_HandofMidas::bounceRange_);
        f("bounceInterval", &ActiveProp_HandofMidas::bounceInterval_);
        f("repeatable", &ActiveProp_HandofMidas::repeatable_);
        f("attackRate", &ActiveProp_HandofMidas::attackRate_);
        f("expRate", &ActiveProp_HandofMidas::expRate_);
        f("randomPool", &ActiveProp_HandofMidas::randomPool_);
        f("num", &ActiveProp_HandofMidas::num_);
    }

    // Without a target, a throw would only cost the cooldown.
    bool CheckCanUseByBuff(bool showTip) const override {
        if (!ActivePropBase::CheckCanUseByBuff(showTip)) return false;
        // Searches around the owner with the same range that Act gives the projectile for its
        // bounces. Dead enemies don't count as targets.
        TargetQuery inReach = TargetQuery::Radius(EntityTag::Enemy, total->Position(), bounceRange_);
        inReach.onlyLiving = true;
        const bool hasTarget = !FindTotalManager::Instance()->QueryTargetsRecycle(inReach)->empty();
        if (!hasTarget && showTip) RefusePress(Ref(this), MessageType::CurrentUnavailable);
        return hasTarget;
    }

private:
    void Act() override {
        auto* const coin = dynamic_cast<BounceProjectile*>(ProjectileLoadManager::CreateAssetProjectileBase(projectileID_, total.Get()));
        if (!coin) return;
        coin->FromEnhanceTemplate = FromEnhance();
        coin->Init(*total);
        coin->maxBounceCount = bounceTimes_;
        coin->repeatable = repeatable_;
        coin->bounceInterval = bounceInterval_;
        coin->bounceRange = bounceRange_;
        // The damage is fixed at the throw: with an attackRate_ of 1.5 and an attack of 40, it is
        // 60. Later changes of the owner's attack don't reach this value.
        coin->SetDamageValue(attackRate_ * total->status->FinalValue(CharacterStatusType::attackValue));
        // Each throw starts anew, so that its own first hit restarts the cooldown. The flag
        // belongs to the prop, not to the projectile.
        hasDamaged_ = false;
        // The callback has to be added before StartBounce, so that no hit is missed.
        coin->onDamageOverCallBack.Add(this, &ActiveProp_HandofMidas::OnHit);
        coin->StartBounce(total.Get());
    }

    void OnHit(CharacterTotalController& target) {
        // Only the first hit after a throw gets through, as `exchange` returns the former value.
        // With a single charge and a cooldown of 20, a throw at 100 that first hits at 102 makes
        // the prop ready at 122, not 120.
        if (!std::exchange(hasDamaged_, true)) charges_.RestartCooldown();
        BattleSession* const run = VSBattleManager::CurrentSession();
        // Other enemies only take the damage of the hit. Outside a run there are no rewards to
        // create.
        if (!run || !target.HasTag(EntityTag::LowLevel)) return;

        if (!target.IsDead()) ReportKill(target);  // a killing blow reports itself
        // Kills the target without its usual drops, since the enlarged ones are created below. The
        // check of IsDead above has to come before this call, or the kill would never be reported
        // there.
        run->Reward->ForceKillNoReward(target);
        ++run->Data->killCount;  // only its own drops are replaced
        std::vector<RewardData> rewards = run->Reward->GetTotalDeadRewardDataList(target);
        // The cast cuts off fractions: with an expRate_ of 1.5, an amount of 3 becomes 4, and an
        // amount of 1 stays 1.
        for (RewardData& reward : rewards) reward.intNum = static_cast<int>(expRate_ * reward.intNum);
        // Added after the scaling, so expRate_ doesn't change their amount of 1. With a num_ of 0
        // there are none.
        for (int module = 0; module < num_; ++module) rewards.emplace_back(RewardInfoType::EnhanceModule, randomPool_, 1);
        run->Reward->CreateRewardObjectAt(rewards, target);
    }

    std::string projectileID_;
    int bounceTimes_ = 0;
    float bounceRange_ = 0, bounceInterval_ = 0;
    bool repeatable_ = false;
    float attackRate_ = 0;  // the damage of each hit, as a multiple of the owner's attack
    float expRate_ = 1;
    int randomPool_ = 0, num_ = 0;  // pool and number of the modules that are dropped in addition

    bool hasDamaged_ = false;
};
REGISTER(ActiveProp_HandofMidas);

}  // namespace
}  // namespace tallivar
