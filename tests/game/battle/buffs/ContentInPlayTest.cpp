#include "engine/render/Visual.h"
#include "game/battle/buffs/enhancements/EnemyEnhanceManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/skills/props/ActivePropManager.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/presentation/effects/FXBase.h"
#include "game/run/records/VSBattleParameterController.h"
#include "game/run/registries/VSFollowerController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "tests/game/battle/buffs/BuffArena.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {
namespace {

class ContentInPlay : public RunTest {
protected:
    using Stat = CharacterStatusType;

    ContentInPlay() { Begin(); }

    static EnhanceManager& Enhances() { return *Hero().enhanceManager; }
    static float Value(Stat stat) { return Hero().status->FinalValue(stat); }
    static void Join(int id) { Enhances().JoinEnhance(BuffArena::Module(id)); }

    // Describes everything that a buff or an enhancement may change.
    std::string StateOf(CharacterTotalController& who) {
        app.Step();
        std::string state;
        for (int kind = 0; kind < CharacterStatus::kindCount; ++kind)
            state += Format("{0:0.###} ", who.status->FinalValue(static_cast<Stat>(kind)));
        for (int kind = 0; kind < extraAttrTypeCount; ++kind)
            state += Format("{0:0.###} ", who.extraStatus->GetFinalFloat(static_cast<ExtraAttrType>(kind)));
        const auto isOfABuff = [](const FXBase* fx) { return fx->ID().starts_with("buff_"); };
        return state + Format("invincible {0}, free dodges {1}, rules {2}, buffs {3}, effects {4}, props {5}, followers {6}",
                              who.battleObjectManager->OpenInvincibleCount(), who.dodgeManager && who.dodgeManager->NoCost,
                              BuffArena::Rules().ActiveTriggerCount(), who.buffManager->EntityList().size(),
                              std::ranges::count_if(who.GetObject().AllInChildren<FXBase>(Inactive::Too), isOfABuff),
                              who.activePropManager ? who.activePropManager->ActivePropList().size() : 0,
                              Session().Follower->followerList().size());
    }
    // Kills and revives the hero without the game over that follows a real death.
    static void FallAndGetUp() {
        Hero().DeadHandle();
        Hero().ReviveHandle();
    }
};

TEST_F(ContentInPlay, NoBuffAndNoModuleLeavesAnythingBehind) {
    FallAndGetUp();
    BuffManager& buffs = *Hero().buffManager;
    buffs.RemoveAllBuff(10);
    const std::string before = StateOf(Hero());

    for (const auto& [id, prototype] : BuffDataManager::instance()->BuffDataDic) {
        buffs.AddBuffLayer(id, prototype->maxLayer + 1, &Hero());
        EXPECT_NE(StateOf(Hero()), before) << "buff " << id;
        FallAndGetUp();
        EXPECT_EQ(buffs.HasBuffEntity(id), prototype->isEternal && prototype->canDeadDispel) << "buff " << id;
        buffs.RemoveAllBuff(id);
        EXPECT_EQ(StateOf(Hero()), before) << "buff " << id;
    }
    for (const auto& [id, prototype] : EnhanceTemplateManager::instance()->enhanceTemplateDic) {
        if (prototype->Define()->enhanceTags.empty()) continue;  // gifts open a window
        for (int level = 0; level <= std::min(prototype->Define()->enhanceLevelLimit, 5); ++level) Join(id);
        const std::string owned = StateOf(Hero());
        FallAndGetUp();
        EXPECT_EQ(StateOf(Hero()), owned) << "a revive ends enhancement " << id;
        Enhances().RemoveEnhance(Enhances().GetEnhance(id));
        EXPECT_EQ(StateOf(Hero()), before) << "enhancement " << id;
    }
}

TEST_F(ContentInPlay, ACreaturePooledAliveReturnsWithoutItsBuffs) {
    CharacterTotalController& sigh = Spawn("sigh", 9, 4);
    const std::string before = StateOf(sigh);
    const float speed = sigh.status->FinalValue(Stat::speedValue);
    const auto& slower = EnhanceTemplateCfg::Instance().GetData(202)->levelValues;
    Play("buff 1 creatures\nbuff 2 creatures");
    EXPECT_NEAR(sigh.status->FinalValue(Stat::speedValue) / speed, 1 - slower.front(), 0.01);
    sigh.buffManager->AddBuffLayer(2, 9, &Hero());
    EXPECT_NEAR(sigh.status->FinalValue(Stat::speedValue) / speed, 1 - slower.back(), 0.01);

    Session().Total->Reset();
    for (int loans = 0; &Spawn("sigh", 9, 4) != &sigh; Session().Total->Reset()) ASSERT_LT(++loans, 100);
    EXPECT_EQ(StateOf(sigh), before);
}

TEST_F(ContentInPlay, AttributesChangeAsTheCardsSay) {
    const struct {
        int id;
        Stat stat;
        bool multiplies = false;
    } cards[] = {{101, Stat::attackValue, true},
                 {101, Stat::specialAttackValue, true},
                 {201, Stat::dodgeRate},
                 {301, Stat::attackSpeedAddition},
                 {302, Stat::critRate},
                 {401, Stat::speedValue, true},
                 {402, Stat::maxHP},
                 {403, Stat::split},
                 {1302, Stat::strength},
                 {1303, Stat::agility},
                 {1304, Stat::intellect},
                 {1305, Stat::maxHP},
                 {1306, Stat::strength},
                 {1306, Stat::agility},
                 {1306, Stat::intellect}};
    for (const auto& card : cards) {
        const EnhanceTemplateVO& row = *EnhanceTemplateCfg::Instance().GetData(card.id);
        const bool isDish = row.slotType == EnhanceSlotType::extra;
        const float before = Value(card.stat);
        Hero().status->SetHP(Hero().status->MaxHP());
        for (int level = 1; level <= (isDish ? 3 : row.enhanceLevelLimit); ++level) {
            Join(card.id);
            const float promised = isDish ? row.levelValues[0] * static_cast<float>(level) : row.ValueAtLevel(level);
            EXPECT_NEAR(card.multiplies ? Value(card.stat) / before : Value(card.stat) - before, promised, 1e-3)
                << card.id << " at " << level;
            if (card.stat == Stat::maxHP) {
                EXPECT_EQ(Hero().status->HP(), Hero().status->MaxHP()) << "new health comes filled";
            }
        }
        Enhances().ClearEnhances();
    }
    for (const int meal : {1301, 1301, 1301, 1307, 1307, 1307}) {
        Hero().status->SetHP(1);
        Join(meal);
        const float healed = Hero().status->MaxHP() * Enhances().GetEnhance(meal)->GetExpectValue(1);
        EXPECT_NEAR(Hero().status->HP(), std::min(1 + healed, Hero().status->MaxHP()), 1e-3) << meal;
    }
}

TEST_F(ContentInPlay, TwoLevelsOfShortFuseMakeAPlainHitTakeTwelve) {
    Qa("/adde 101 2");
    const CharacterTotalController& sigh = Spawn("sigh", 4, 0);
    FloatModifierCover neverCritical(0.f);
    Hero().status->GetStatusByType(Stat::critRate)->AddModifier(neverCritical);
    ASSERT_TRUE(RunUntil([&] { return sigh.status->HP() < sigh.status->MaxHP(); }));
    EXPECT_EQ(sigh.status->MaxHP() - sigh.status->HP(), 12);
}

TEST_F(ContentInPlay, AnOutlineIsNeverTheFrontmostDrawing) {
    for (const int id : {4, 10, 203, 205}) {
        Hero().buffManager->AddBuff(id, &Hero());
        app.Step();
        std::vector<Visual*> worn = Hero().GetObject().AllInChildren<Visual>();
        std::erase_if(worn, [](const Visual* visual) { return visual->layer != DrawLayer::Stage; });
        const std::string& top = (*std::ranges::max_element(worn, {}, &Visual::Order))->ObjectName();
        EXPECT_THAT(top, testing::Not(testing::HasSubstr("_Outline"))) << "buff " << id;
        Hero().buffManager->ClearBuff();
        app.Run(0.1f);
    }
}

TEST_F(ContentInPlay, EffectsThatNeedARunWork) {
    constexpr std::string_view perEnemy = R"("addAttributeType": ["luckValue"], "addAttributeValue": [1])";
    BuffArena::DefineBuff(9000, Format(R"("IsWaveLifeTime": true, "waveLifeTime": 1, "listBuffEffect": [
        {{ "is": "BuffEffectBase_AddAttributeByEnemyCount", {0} }}, {{ "is": "BuffEffectBase_AddAttributeByEnemyCountRealTime", {0} }}])",
                                       perEnemy));
    const float luck = Value(Stat::luckValue);
    Play("spawn grudge 2 9 4\nbuff 9000 hero");
    EXPECT_EQ(Value(Stat::luckValue) - luck, 4);
    Play("spawn grudge 1 -9 4\nrun 0.1s");
    EXPECT_EQ(Value(Stat::luckValue) - luck, 5) << "only one of the two follows the count";
    EXPECT_EQ(Hero().buffManager->FindBuff(9000)->CurrentTime(), 1);
    ++Session().Wave->CurrentWave;
    app.Step();
    EXPECT_EQ(Value(Stat::luckValue), luck);

    Enhances().JoinEnhance(BuffArena::WithEffects(101, R"(
        { "is": "EnhanceTemplateEffect_ModifyGlobalCritable", "isCritable": true },
        { "is": "EnhanceTemplateEffect_CreateFollowerEffect", "createFollowerName": "sigh" },
        { "is": "EnhanceTemplateEffect_SwitchFollowerCastProjectileComponent", "index": 1 },
        { "is": "EnhanceTemplateEffect_ModifyFollowerAttribute", "modifyDataList": [{ "statusType": "luckValue", "value": 2 }] })"));
    Join(101), Join(101);
    EXPECT_TRUE(Session().Parameter->GlobalDamageCritical);
    ASSERT_EQ(Session().Follower->followerList().size(), 3);
    for (const Follower& follower : Session().Follower->followerList()) EXPECT_EQ(follower.total->status->FinalValue(Stat::luckValue), 6);
    Enhances().ClearEnhances();
    EXPECT_FALSE(Session().Parameter->GlobalDamageCritical);
    EXPECT_THAT(Session().Follower->followerList(), testing::IsEmpty());
}

TEST_F(ContentInPlay, EachEnemyHasItsOwnCopyOfAnEnemyEnhancement) {
    const auto enhance = BuffArena::Module(201);
    const float evasion = EnhanceTemplateCfg::Instance().GetData(201)->ValueAtLevel(1);
    EnemyEnhanceManager::instance()->AddEnhance(enhance);
    EnemyEnhanceManager::instance()->AddEnhance(enhance);
    for (int life = 0; life < 2; ++life) {
        const CharacterTotalController &first = Spawn("sigh", 9, 4), &second = Spawn("sigh", -9, 4);
        EXPECT_EQ(first.status->FinalValue(Stat::dodgeRate), evasion);
        EXPECT_EQ(second.status->FinalValue(Stat::dodgeRate), evasion);
        Session().Total->Reset();
        EXPECT_EQ(first.status->FinalValue(Stat::dodgeRate), 0);
    }
}

}  // namespace
}  // namespace tallivar
