#include <map>

#include "engine/core/fields/Fields.h"
#include "game/config/binary/BinaryTypes.h"
#include "game/config/table/cells/CellText.h"
#include "game/config/unlock/UnlockContext.h"
#include "game/spare/config/editing/TableEditor.h"
#include "tests/game/config/OwnTables.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Tables = OwnTables;

template <class Row, class Value>
std::vector<Value> Each(const std::vector<const Row*>& rows, Value Row::*field) {
    std::vector<Value> values;
    for (const Row* row : rows) values.push_back(row->*field);
    return values;
}

TEST_F(Tables, FindRowsByTextNumberAndMember) {
    const TokenCfg& tokens = Load<TokenCfg>("id,name", "12,first\n7,other\n 12,second\n");
    EXPECT_EQ(tokens.GetData(12)->name, "first");
    EXPECT_EQ(tokens.GetData(" 12"), tokens.GetData(12));
    EXPECT_EQ(tokens.GetData(8), nullptr);
    EXPECT_EQ(tokens.GetData(""), nullptr);
    EXPECT_THAT(Each(tokens.ConfigList(), &TokenVO::id), ElementsAre(12, 7));
    // Keys are compared as numbers, so " 12" repeats the key 12. The first row stays, and the
    // second is left out and reported.
    EXPECT_THAT(ComplaintsOf(tokens), ElementsAre("token.csv:6: id: the key 12 stands in line 4 already"));
    EXPECT_THAT(log.errors, ElementsAre("token文件键值重复:12"));

    const auto& limits = Load<AttributeLimitRangeCfg>("attribute,max,des,desc", "agility,60,,third\n");
    ASSERT_NE(limits.GetData(CharacterStatusType::agility), nullptr);
    EXPECT_EQ(limits.GetData("19"), limits.GetData("agility"));
    EXPECT_EQ(limits.GetData(19)->describe, "third");

    const auto& pages = Load<HandbookCfg>("type,id", "Enhance,12\nAgent,12\n,3\n", 2);
    // Two key columns are joined with an underscore, and an empty type counts as 0.
    EXPECT_TRUE(pages.HasData("Enhance_12") && pages.HasData("Agent_12") && pages.HasData("0_3"));
    EXPECT_NE(Load<AchievementCfg>("id,title", "4,a\n").GetData(4), nullptr);
}

TEST_F(Tables, AMissingFileIsAnEmptyTable) {
    EXPECT_TRUE(AgentCfg::Instance().ConfigList().empty());
    EXPECT_EQ(AgentCfg::Instance().GetData(1), nullptr);
    EXPECT_THAT(log.errors, ElementsAre("csv文件不存在：Config/Agent"));
}

TEST_F(Tables, TextsCanBeReloadedAndTheFirstLanguageIsTheDefault) {
    tables.Files().Put("Config/a", FileOf("id,text", "1_1,one\n1_2,\n")).Put("Config/b", FileOf("id,text", "1_3,三\n"));
    LocalizationCfg texts;
    texts.LoadFile("Config/a");
    EXPECT_EQ(texts.GetText("1_1"), "one");
    EXPECT_EQ(texts.GetText("1_2"), "");
    // Replaces all texts of the first file. A key with an empty text gives an empty string, an
    // unknown key gives nullopt.
    texts.LoadFile("Config/b");
    EXPECT_EQ(texts.GetText("1_1"), std::nullopt);
    EXPECT_EQ(texts.GetText("1_3"), "三");

    const auto& languages = Load<LanguageCfg>("id,file,displayName", "Klingon,k\nChinese,b\nEnglish,a\n");
    EXPECT_EQ(languages.DefaultLanguage(), LanguageId::Chinese);
    EXPECT_EQ(languages.GetLanguageData(LanguageId::English).file, "a");
    EXPECT_FALSE(languages.GetLanguageData(LanguageId::None).inited);
    EXPECT_THAT(log.errors, ElementsAre("语言id配置错误：Klingon"));
}

TEST_F(Tables, SetCSVKeepsTheOldListUntilAReset) {
    TokenCfg tokens;
    tokens.LoadCSV(CSV("token", FileOf("id,name", "1,old\n")));
    tokens.SetCSV(CSV("token", FileOf("id,name", "2,new\n")));
    EXPECT_EQ(tokens.GetData(1), nullptr);
    EXPECT_EQ(tokens.GetData(2)->name, "new");
    // GetData already finds the new rows, but the list from LoadCSV still holds the old ones. The
    // two disagree here, and the old rows must stay alive for as long as the list points to them.
    EXPECT_THAT(Each(tokens.ConfigList(), &TokenVO::name), ElementsAre("old"));
}

TEST_F(Tables, PlansListTheirStages) {
    const BattlePlanVO& plan =
        *Load<BattlePlanCfg>("planID,waveIDStage1,waveIDStage2,waveBossRewardID1,waveBossRewardID3,waveMapName2", "1,1;2,3,0,12,quay\n")
             .GetData(1);
    EXPECT_THAT(plan.waveStageToID, ElementsAre(ElementsAre(1, 2), ElementsAre(3), ElementsAre()));
    // The 12 of waveBossRewardID3 stands at index 1, so a position in this list isn't a stage
    // number.
    EXPECT_THAT(plan.waveStageToBossReward, ElementsAre(0, 12));
    EXPECT_THAT(plan.waveStageToMapNameList, ElementsAre(ElementsAre(), ElementsAre("quay")));
    EXPECT_FALSE(plan.waveIDStage3.IsNil());
    EXPECT_TRUE(BattlePlanVO().waveIDStage3.IsNil());
}

TEST_F(Tables, IndexesReturnSortedRows) {
    const auto& waves = Load<BattleWaveCfg>("id,wave,time,delay", "1,7,5,2.5\n2,8,0\n3,7,2\n");
    // Sorted by time, 2 before 5. The bad delay of row 1 is reported without dropping the row.
    EXPECT_THAT(Each(waves.GetWaveItems(7), &BattleWaveVO::id), ElementsAre(3, 1));
    EXPECT_TRUE(waves.GetWaveItems(9).empty());
    EXPECT_THAT(ComplaintsOf(waves), ElementsAre("BattleWave.csv:4: delay: \"2.5\" is no whole number"));

    const auto& growth = Load<waveToAttributeCfg>("difficulty,wave,roleID,maxHP", "2,1,5,30\n1,1,5,10\n1,2,5,20\n", 3);
    EXPECT_EQ(growth.GetDataOrLastByRole(2, 1, 5)->maxHP, 30);
    // Difficulty 2 has no wave 99, so the role's last row is taken, here that of difficulty 1 and
    // wave 2. A role without rows gives null.
    EXPECT_EQ(growth.GetDataOrLastByRole(2, 99, 5)->maxHP, 20);
    EXPECT_EQ(growth.GetDataOrLastByRole(1, 1, 6), nullptr);

    const auto& rewards = Load<BattlePassRewardCfg>("id,level", "1,3\n1,1\n1,2\n", 2);
    EXPECT_THAT(Each(rewards.GetLevelRewards(1), &BattlePassRewardVO::level), ElementsAre(1, 2, 3));
    EXPECT_EQ(rewards.GetLevelReward(1, 2)->level, 2);
    EXPECT_EQ(rewards.GetLevelReward(1, 4), nullptr);
    EXPECT_EQ(rewards.GetLevelReward(1, 0), nullptr);

    const auto& tokens = Load<ShopTokenWaveToBaseValueCfg>("Wave,BaseValue", "9,4\n3,5\n");
    // Wave 7 takes the row of wave 3, the closest one not above it. No row lies at or below -1,
    // and the row of wave 9 is used.
    EXPECT_EQ(tokens.GetDataForWave(-1)->BaseValue, 4);
    EXPECT_EQ(tokens.GetDataForWave(7)->BaseValue, 5);

    const EnhanceTemplateVO& module = *Load<EnhanceTemplateCfg>("id,levelValues,levelUpValue", "1,1;2;4,0.5\n").GetData(1);
    EXPECT_EQ(module.ValueAtLevel(3), 4);
    // Beyond the list, each level adds levelUpValue to the last value: 4 + 2 * 0.5 = 5.
    EXPECT_EQ(module.ValueAtLevel(5), 5);
}

TEST_F(Tables, PoolsDrawByWeight) {
    const auto& pools = Load<PrefabNameRandomPoolCfg>("id,prefabName,weight", "p,never,0\np,often,3\np,seldom,1\nflat,a,0\nflat,b,0\n", 2);
    std::map<std::string_view, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[pools.GetRandomPrefabName("p")];
    EXPECT_EQ(drawn["never"], 0);
    // Weights 3 and 1 give 3000 of 4000 draws on average. The standard deviation is about 27, so a
    // tolerance of 150 hardly ever fails by chance.
    EXPECT_NEAR(drawn["often"], 3000, 150);
    EXPECT_TRUE(log.warnings.empty());

    // With weights of 0 throughout, the names of a pool are still drawn, but each draw logs a
    // warning.
    for (int i = 0; i < 100; ++i) ++drawn[pools.GetRandomPrefabName("flat")];
    EXPECT_TRUE(drawn["a"] > 0 && drawn["b"] > 0);
    EXPECT_EQ(log.warnings.size(), 100u);
    EXPECT_EQ(pools.GetRandomPrefabName("none"), "");
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("未找到随机池 id = none")));
}

TEST_F(Tables, CandidatesComeFromTheRarestTag) {
    const auto& stuff = Load<RandomStuffDataCfg>("id,tags", "1,fire\n2,fire;module\n3,fire\n4,food\n");
    const auto ids = [&](std::vector<std::string> tags) {
        return Each(stuff.GetSmallestCandidateListByTags(tags), &RandomStuffDataVO::id);
    };
    // fire has three rows and module has one, so the list of module is returned. A missing tag has
    // an empty list, which is the smallest; an empty tag gives all rows.
    EXPECT_THAT(ids({"fire", "module"}), ElementsAre(2));
    EXPECT_THAT(ids({"fire", "missing"}), ElementsAre());
    EXPECT_THAT(ids({""}), ElementsAre(1, 2, 3, 4));
}

TEST_F(Tables, ValueListsAreReadAndWrittenBack) {
    const RewardDataVO& drops = *Load<RewardDataCfg>("id,wave,rewardInfo", "5,1,\"糖果#(1,4)#7;经验值#20\"\n", 2).GetRewardData(5, 1);
    EXPECT_EQ(drops.rewardInfo[0].infoType, RewardInfoType::Candy);
    EXPECT_EQ(drops.rewardInfo[0].num, Vec2Int(1, 4));
    EXPECT_EQ(drops.rewardInfo[1].id, -1);
    EXPECT_EQ(CellText(ViewOf(drops.rewardInfo)), "糖果#(1,4)#7;经验值#20");

    // The short form 101#0.5 omits the middle number, which is read as 1 and written out.
    EXPECT_EQ(CellText(ViewOf(Load<CandyRandomPoolCfg>("id,chanceList", "1,101#0.5;102#2#0.25\n").GetData(1)->chanceList)),
              "101#1#0.5;102#2#0.25");
    const auto& candies = Load<CandyCfg>("id,addStatus", "1,strength#5#0\n2,Strength#5#0\n");
    EXPECT_EQ(candies.GetData(1)->infoList[0].infoType, CharacterStatusType::strength);
    EXPECT_THAT(ComplaintsOf(candies), ElementsAre(HasSubstr("Candy.csv:5: addStatus: \"Strength\"")));
}

TEST_F(Tables, InvalidFiltersAndFormulasAreFalseAndTheTableStillLoads) {
    const auto& draws = Load<RandomTagDataCfg>("id,tags", "1,(a\n2,\n", 2);
    const std::vector<std::string> tags{"a"};
    EXPECT_FALSE(draws.GetTagDataById(1)[0]->tagFilters.Evaluate(tags));
    EXPECT_TRUE(draws.GetTagDataById(2)[0]->tagFilters.Evaluate(tags));

    const auto& shop = Load<ShopRefreshDataCfg>("lv,slotRule", "0,\"a#[2,3];b#[x];c#[2];d\"\n");
    const auto& rules = shop.GetData(0)->slotRules;
    // The rule for b is dropped because [x] is no range. [2] means 2 to 2, and d has no range at
    // all.
    ASSERT_EQ(rules.size(), 3u);
    EXPECT_EQ(rules[0].range, (RangeInt{2, 3}));
    EXPECT_EQ(rules[1].range, (RangeInt{2, 2}));
    EXPECT_EQ(rules[2].range, std::nullopt);

    // The number is larger than a 32-bit int can hold, so the formula can't be read and counts as
    // false.
    const auto& heroes = Load<AgentCfg>("id,unlockCondition", "1,achievementcompletecount<99999999999\n");
    EXPECT_FALSE(heroes.GetData(1)->unlockCondition.Evaluate({}));
    for (const BaseConfig* table : std::vector<const BaseConfig*>{&draws, &shop, &heroes}) EXPECT_EQ(ComplaintsOf(*table).size(), 1u);
}

TEST_F(Tables, AnEditorWorksOnCopies) {
    const auto& heroes = Load<AgentCfg>("id,name,skillIDs", "3,<b>Hero</b>,1;2\n");
    TableEditor editor(heroes);
    ConfigEditorItem clone = editor.EditorItems()[0].Clone();
    EXPECT_EQ(clone.GetTreePath(), "/Agent/3(Hero)");
    // `data` doesn't have the row's own type, so the cast must name the row type of the edited
    // table. Changing the clone leaves `heroes` as it was.
    static_cast<AgentVO*>(clone.data.get())->skillIDs.push_back(9);
    EXPECT_EQ(clone.GetTableData().at("skillIDs"), "1;2;9");
    EXPECT_FALSE(clone.GetTableData().contains("unlockCondition"));
    EXPECT_THAT(heroes.GetData(3)->skillIDs, ElementsAre(1, 2));
    EXPECT_THAT(editor.SelectionIdList(), ElementsAre(PopUpDataCollection{"3", "3(<b>Hero</b>)"}));

    // The same calls give false in the first pass and true in the second, and a further check
    // without a new change gives false. The result thus depends on earlier checks too.
    for (const bool stillChanged : {false, true}) {
        clone.OnValueChanged();
        clone.SetModifyState(ConfigEditorItemState::Modified);
        EXPECT_EQ(clone.EndChangeCheck(), stillChanged);
    }
    EXPECT_FALSE(clone.EndChangeCheck());
}

TEST(MultiKeyDictionary, KeysDifferByTheOrderOfTheirParts) {
    MultiKeyDictionary<int, int, int> numbers;
    numbers.Add(1, 2, 12);
    numbers.Add(2, 1, 21);
    EXPECT_THROW(numbers.Add(1, 2, 0), std::invalid_argument);
    numbers.Set(2, 1, 22);
    // 12 + 22 = 34 shows that the rejected Add left the 12 alone and that Set replaced the 21.
    EXPECT_EQ(numbers.Get(1, 2) + numbers.Get(2, 1), 34);
    EXPECT_FALSE(numbers.Remove(3, 3));
    EXPECT_EQ(numbers.Find(3, 3), nullptr);
    EXPECT_EQ(numbers.Count(), 2);
}

}  // namespace
}  // namespace tallivar
