// The passives of a character that is hit.

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/battle/ai/AIEvents.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/feedback/BodyExtra.h"
#include "game/battle/passives/PassiveActs.h"
#include "game/battle/passives/Reaction.h"
#include "game/common/Logger.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/spawning/VSMoleController.h"

namespace tallivar {

// Acts once a hit on the owner is over.
class BeDamagedOverHandleSkillAbility : public Reaction<BeHurtInfo&> {
    void Prepare() override { Listen(Hub().onBeDamagedOver, Reacting()); }
    Pays Payment() const override { return Pays::AfterCheck; }
};

class BeDamagedEnterStunAbility : public BeDamagedOverHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedEnterStunAbility>& f) {
        f.Base<SkillAbility>();
        f("IsActive", &BeDamagedEnterStunAbility::stuns);
    }
    void Act(BeHurtInfo&) override {
        if (!stuns) return;
        EnterPassiveState(total.Get(), PassiveStateType::Shock, 2, true);
        if (Logger* logger = Logger::Instance()) logger->Log("因为受击导致了进入眩晕状态: 2 秒");  // Stunned by a hit, for 2 s.
    }

    bool stuns = false;
};
REGISTER(BeDamagedEnterStunAbility);

class BeDamagedOverReleaseEntityAbility : public BeDamagedOverHandleSkillAbility, public EnhanceFed {
    void Act(BeHurtInfo&) override { ReleaseEntitiesAtOwner(*this); }
};
REGISTER(BeDamagedOverReleaseEntityAbility);

class BeDamagedOverReleaseMultiEntityAbility : public BeDamagedOverHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<BeDamagedOverReleaseMultiEntityAbility>& f) {
        f.Base<SkillAbility>();
        f("entityNum", &BeDamagedOverReleaseMultiEntityAbility::entityNum);
    }
    void Act(BeHurtInfo&) override { ReleaseEntitiesAtOwner(*this, entityNum.FinalValue()); }

    IntNumeric entityNum;
};
REGISTER(BeDamagedOverReleaseMultiEntityAbility);

// In a fan about the right of the owner's common point, mirrored with it.
class BeDamagedOverReleaseFireEntityAbility : public BeDamagedOverReleaseMultiEntityAbility {
public:
    using Self = BeDamagedOverReleaseFireEntityAbility;
    static void Describe(Fields<Self>& f) {
        f.Base<BeDamagedOverReleaseMultiEntityAbility>();
        f("startAngle", &Self::startAngle);
        f("endAngle", &Self::endAngle);
        f("distance", &Self::distance);
    }
    void Act(BeHurtInfo&) override {
        const int count = entityNum.FinalValue();
        const Vec3 right = total->pointManager->CommonPoint().Right();
        ReleaseEntities(*this, count, [&](int index) {
            const float share = count == 1 ? 0.5f : static_cast<float>(index) / static_cast<float>(count - 1);
            const float angle = Lerp(startAngle.FinalValue(), endAngle.FinalValue(), share);
            return total->Position() + RotateAroundYAxis(right, right.x < 0 ? -angle : angle) * distance.FinalValue();
        });
    }

    FloatNumeric startAngle, endAngle, distance{0.5f};
};
REGISTER(BeDamagedOverReleaseFireEntityAbility);

class BeDamagedOverReleaseElectricEntityAbility : public BeDamagedOverReleaseFireEntityAbility {
public:
    BeDamagedOverReleaseElectricEntityAbility() { distance.SetBaseValue(3); }
};
REGISTER(BeDamagedOverReleaseElectricEntityAbility);

// It rolls, and nothing comes of it.
class BeDamagedOverAttackerOutSoul : public BeDamagedOverHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedOverAttackerOutSoul>& f) {
        f.Base<SkillAbility>();
        f("outSoulChance", &BeDamagedOverAttackerOutSoul::outSoulChance);
        f("RepelDis", &BeDamagedOverAttackerOutSoul::RepelDis);
    }
    void Act(BeHurtInfo&) override { RollPercent(outSoulChance); }

    float outSoulChance = 0;
    FloatNumeric RepelDis;
};
REGISTER(BeDamagedOverAttackerOutSoul);

// Changes a hit on the owner before it costs health. Lower priorities come first.
class BeDamagedAmendHandleSkillAbility : public Reaction<BeHurtInfo&> {
protected:
    void Prepare() override { Listen(Hub().onBeDamagedAmending, Priority(), Reacting()); }
    Pays Payment() const override { return Pays::AfterCheck; }
    virtual int Priority() const { return 0; }
};

// No hit takes more than so much.
class BeDamagedAmendFixedNumHandleSkillAbility : public BeDamagedAmendHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedAmendFixedNumHandleSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("fixedNum", &BeDamagedAmendFixedNumHandleSkillAbility::fixedNum);
    }
    int Priority() const override { return -99; }
    bool Check(BeHurtInfo& hit) override { return hit.damageInfo.FinalDamage() > static_cast<float>(fixedNum.FinalValue()); }
    void Act(BeHurtInfo& hit) override { hit.damageInfo.CoverFinalDamage(static_cast<float>(fixedNum.FinalValue())); }

    IntNumeric fixedNum{1};
};
REGISTER(BeDamagedAmendFixedNumHandleSkillAbility);

// The same for coins, and the hit shows nothing.
class BeDamagedAmendFixedNumUseCoinSkillAbility : public BeDamagedAmendFixedNumHandleSkillAbility, public EnhanceFed {
public:
    static void Describe(Fields<BeDamagedAmendFixedNumUseCoinSkillAbility>& f) {
        f.Base<BeDamagedAmendFixedNumHandleSkillAbility>();
        f("singleCoins", &BeDamagedAmendFixedNumUseCoinSkillAbility::singleCoins);
    }
    bool Check(BeHurtInfo& hit) override {
        return BattleViewCoinNum() >= singleCoins.FinalValue() && BeDamagedAmendFixedNumHandleSkillAbility::Check(hit);
    }
    void Act(BeHurtInfo& hit) override {
        SetBattleViewCoinNum(BattleViewCoinNum() - singleCoins.FinalValue());
        hit.type = HurtType::NoHurt;
        BeDamagedAmendFixedNumHandleSkillAbility::Act(hit);
    }
    void TakeEnhanceValue(float value) override { singleCoins.SetBaseValue(static_cast<int>(value)); }

    IntNumeric singleCoins{50};
};
REGISTER(BeDamagedAmendFixedNumUseCoinSkillAbility);

class BeDamagedBackAmendSkillAbility : public BeDamagedAmendHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedBackAmendSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("beDamagedRate", &BeDamagedBackAmendSkillAbility::beDamagedRate);
    }
    bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) < 0; }
    void Act(BeHurtInfo& hit) override { AddToRate(hit, beDamagedRate); }

    float beDamagedRate = 0.03f;
};
REGISTER(BeDamagedBackAmendSkillAbility);

class BeDamagedFrontAmendSkillAbility : public BeDamagedBackAmendSkillAbility {
    bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) >= 0; }
};
REGISTER(BeDamagedFrontAmendSkillAbility);

class BeDamagedBackReduceCoinNumSkillAbility : public BeDamagedAmendHandleSkillAbility {
public:
    static void Describe(Fields<BeDamagedBackReduceCoinNumSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("reduceCoinRate", &BeDamagedBackReduceCoinNumSkillAbility::reduceCoinRate);
    }
    bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) < 0; }
    void Act(BeHurtInfo&) override {
        const int change = static_cast<int>(reduceCoinRate * static_cast<float>(BattleViewCoinNum()));
        if (Logger* logger = Logger::Instance())
            logger->Log(Format("背面受击变动了: {0} 的游戏币", change));  // A hit from behind changed the coins.
        SetBattleViewCoinNum(BattleViewCoinNum() + change);
    }

    float reduceCoinRate = 0;  // negative takes coins away
};
REGISTER(BeDamagedBackReduceCoinNumSkillAbility);

// The thief: each hit shakes experience out of it and ruffles it, and after enough damage it bolts.
class MoleBeDamageSkillAbility : public BeDamagedAmendHandleSkillAbility {
    static constexpr int runAwayBuffID = 201;

    int Priority() const override { return 9999; }
    void Prepare() override {
        countDamage_ = 0;
        BeDamagedAmendHandleSkillAbility::Prepare();
    }
    void Act(BeHurtInfo& hit) override {
        const float damage = hit.damageInfo.FinalDamage();
        if (damage == 0 || hit.oriHp == 0) return;
        DropExperience(hit, Clamp01(damage / hit.oriHp));
        Ruffle();
        countDamage_ += static_cast<int>(damage);
        if (countDamage_ >= TallivarGameConfigSetting::instance()->moleRunawayDamage) Bolt();
    }

    static void DropExperience(const BeHurtInfo& hit, float share) {
        if (Logger* logger = Logger::Instance()) {
            // The damage, the health before it, and the share of the experience that drops.
            logger->Log(
                Format("当前受到伤害为{0},原始的血量为{1},掉落的经验百分比为{2}%", hit.damageInfo.CurrentDamage(), hit.oriHp, share));
        }
        const BattleSession* run = VSBattleManager::CurrentSession();
        if (!run) return;
        const int drop = static_cast<int>(share * static_cast<float>(run->Mole->expStorageValue));
        run->Mole->expStorageValue -= drop;
        run->Mole->AddExpDrop(drop);
    }
    // It shakes off every other buff, and can't be ruffled in flight.
    void Ruffle() const {
        const int ruffledID = TallivarGameConfigSetting::instance()->MoleBeDamageAddBuffID;
        BuffManager& buffs = *total->buffManager;
        buffs.ClearBuff([&](const BuffEntity& buff) { return buff.buffID != runAwayBuffID && buff.buffID != ruffledID; });
        if (buffs.HasBuffEntity(runAwayBuffID)) return;
        if (StateMachine* machine = total->Animator()) machine->SetInt(BaseParameters::HurtID, 1);
        buffs.AddBuff(ruffledID, total.Get());
    }
    void Bolt() {
        countDamage_ = 0;
        if (Logger* logger = Logger::Instance()) logger->Log("鼹鼠开始逃跑");  // The mole starts to run.
        GraphEvents::Raise(OnMoleDamageCountEvent, GraphValue(total.Get()));
        total->buffManager->AddBuff(runAwayBuffID, total.Get());
    }

    int countDamage_ = 0;
};
REGISTER(MoleBeDamageSkillAbility);

struct SkillBeHurtInfo {
    static void Describe(Fields<SkillBeHurtInfo>& f) {
        f("key", &SkillBeHurtInfo::key);
        f("randomValue", &SkillBeHurtInfo::randomValue);
    }

    std::string key;  // of a hurt body
    std::vector<int> randomValue;
};

// Lets a body flinch in one of several ways, by chance.
class BeHurtRandomParaValueSkillAbility : public ListeningPassive {
public:
    static void Describe(Fields<BeHurtRandomParaValueSkillAbility>& f) {
        f.Base<SkillAbility>();
        f("beHurtArr", &BeHurtRandomParaValueSkillAbility::beHurtArr);
    }

private:
    void Prepare() override {
        for (const SkillBeHurtInfo& info : beHurtArr) {
            const BattleBeDamagedObject* body = Hub().FindBodyObject(info.key);
            if (!body || !body->beDamaged || info.randomValue.empty()) continue;
            Listen(body->beDamaged->onHurting, [this, values = info.randomValue](DamageBattleComponent&, BeDamagedBattleComponent& hurt) {
                if (AreSkillsEnabled() && hurt.beDamagedExtra) hurt.beDamagedExtra->parameterInt = GetRandomValueFromList(values);
            });
        }
    }

    std::vector<SkillBeHurtInfo> beHurtArr;
};
REGISTER(BeHurtRandomParaValueSkillAbility);

}  // namespace tallivar
