/*
 * Judges the tables against each other and against the game's settings and files, for mistakes
 * that no single cell shows. Each rule gets its tables from the TableCheck and hands its
 * complaints back to it through Say; it returns nothing. The helpers at the top answer questions
 * that several rules share, such as which roles are enemies or how many waves a run can have. Some
 * rules pass over a missing row in silence because another rule reports it. One array at the end
 * gathers the rules, and HouseRules() hands it out.
 */
#include "tools/tables/HouseRules.h"

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <map>
#include <numeric>
#include <set>

#include "engine/core/Folders.h"
#include "engine/core/fields/JsonFields.h"
#include "game/common/Lists.h"
#include "game/common/text/Text.h"
#include "game/config/rows/NoticeTables.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "tools/tables/TableCheck.h"

namespace tallivar {
namespace {

// Both ends belong to the range.
constexpr int firstEnemy = 20000, lastEnemy = 29999;
// Used for difficulties that have no single plan of their own to count the stages of.
constexpr int tidesInARun = 3;
constexpr float secondsLostAtTheEnd = 2;

// Small questions

// The numbers in "{0}" and "{1:0.0}".
std::set<int> PlacesIn(std::string_view text) {
    std::set<int> places;
    for (std::size_t open = text.find('{'); open != std::string_view::npos; open = text.find('{', open + 1)) {
        // Without a digit after the brace, end is open + 1 and nothing is taken, so "{name}" is no
        // place. Digits that run to the end of the text, as in "{12", don't count either. As the
        // result is a set, a translation may repeat its places or change their order.
        const std::size_t end = text.find_first_not_of("0123456789", open + 1);
        if (end > open + 1 && end != std::string_view::npos) places.insert(ToInt32(text.substr(open + 1, end - open - 1)));
    }
    return places;
}

AuttributeCfg::RowList Enemies(TableCheck& check) {
    // A copy, so that erasing the other roles leaves the table's own list as it is.
    AuttributeCfg::RowList enemies = check.Tables().Get<AuttributeCfg>().ConfigList();
    std::erase_if(enemies, [](const AuttributeVO* role) { return role->roleID < firstEnemy || role->roleID > lastEnemy; });
    return enemies;
}

// "20102 (Grin)"
std::string NameOfRole(TableCheck& check, const AuttributeVO& role) {
    // The name comes from the first language. Without a language or a text, the number alone must
    // do.
    const auto name = check.Languages().empty() ? std::nullopt : check.Languages().front()->GetText(role.roleName);
    return name ? Format("{0} ({1})", role.roleID, *name) : std::to_string(role.roleID);
}

// Adds up the waves of all three stages of each plan and takes the largest sum: stages of 5, 5 and
// 10 waves make 20. Without any plan it is 0, and WavesWithout then finds nothing lacking.
int WavesOfTheLongestRun(TableCheck& check) {
    std::size_t most = 0;
    for (const BattlePlanVO* plan : check.Sound<BattlePlanCfg>()) {
        most = std::max(most, plan->waveIDStage1.size() + plan->waveIDStage2.size() + plan->waveIDStage3.size());
    }
    return static_cast<int>(most);
}

// "wave 7", "waves 7, 8", "waves 1 to 12"; empty if all have a row.
std::string WavesWithout(int waves, FunctionRef<bool(int wave)> hasRow) {
    std::vector<int> lacking;
    for (int wave = 1; wave <= waves; ++wave) {
        if (!hasRow(wave)) lacking.push_back(wave);
    }
    if (lacking.empty()) return "";
    // A range is written only if every wave is lacking. If 3, 4 and 5 of 5 waves lack a row, they
    // are listed one by one.
    if (std::ssize(lacking) == waves) return Format("waves 1 to {0}", waves);
    return (lacking.size() == 1 ? "wave " : "waves ") + ToStringJoin(lacking, ", ");
}

// Works for any row with these two columns; here, enhancements and skills. Both must hold: no
// condition to meet and no price to pay.
bool IsFree(const auto& row) { return row.unlockCondition.IsEmpty() && row.handbookUnlockCostNum == 0; }

// Both filters must accept the same row. Two rows that satisfy one filter each don't help, since a
// slot and a draw narrow the choice together.
bool FindsSomethingAtFirst(TableCheck& check, const TagFilter& slot, const TagFilter& draw) {
    return std::ranges::any_of(check.Whole<RandomStuffDataCfg>().ConfigList(), [&](const RandomStuffDataVO* stuff) {
        const EnhanceTemplateVO* enhance = check.Whole<EnhanceTemplateCfg>().GetData(stuff->enhanceID);
        // Stuff without a row in the enhancement table has nothing that could lock it, so it
        // counts as open. A weight or a maximum of 0 rules a row out.
        const bool canBeDrawn = stuff->Weight > 0 && stuff->maxCount > 0 && (!enhance || IsFree(*enhance));
        return canBeDrawn && slot.Evaluate(stuff->tags) && draw.Evaluate(stuff->tags);
    });
}

// Flattens a filter into the tags it names, whatever their logic: one that wants a and not b gives
// a and b. A tag named twice appears twice, and a filter of no known kind gives an empty list.
std::vector<std::string> TagsIn(const TagFilter& filter) {
    if (const auto* literal = filter.As<TagLiteral>()) return {literal->tag};
    if (const auto* negation = filter.As<TagNegation>()) return TagsIn(negation->inner);
    std::vector<std::string> tags;
    if (const auto* group = filter.As<TagFilterGroup>()) {
        for (const TagFilter& member : group->filters) std::ranges::move(TagsIn(member), std::back_inserter(tags));
    }
    return tags;
}

// Files

// An edit in a file with a misspelt name would pass every other rule, and never reach the game.
void EveryFileIsRead(TableCheck& check) {
    check.Whole<LanguageCfg>();
    for (const std::string& path : check.Tables().Files().Paths()) {
        // A file counts as read if one of the tables claims its path. The files in KeyValueDefine
        // are let through without that question.
        const bool isRead = std::ranges::any_of(check.AllTables(), [&](const BaseConfig* table) { return table->IsSameFile(path); });
        if (isRead || path.starts_with("Config/KeyValueDefine/")) continue;
        check.Say({path.substr(path.find('/') + 1), 0, "", "the game reads no table of this name; letter case counts"});
    }
}

// Words

void CompareLanguages(TableCheck& check, const LocalizationCfg& texts, const LocalizationCfg& others, bool judgePlaces) {
    // Looks in one direction only: ids that others has and texts lacks don't show up here, so the
    // caller needs a second call with the two swapped.
    for (const BaseConfig::StoredRow& stored : texts.Rows()) {
        // The key comes from this very table, so its text is taken without asking whether there is
        // one.
        const std::string_view text = *texts.GetText(stored.key);
        const std::optional<std::string_view> other = others.GetText(stored.key);
        // If ids of either table are damaged, the one that seems to be missing may just be
        // unreadable, so nothing is said.
        if (!other && !check.IsDamaged(others, "id") && !check.IsDamaged(texts, "id")) {
            check.Say({texts.Name(), stored.line, "id", Format("\"{0}\" is missing in {1}.csv", stored.key, others.Name())});
        } else if (judgePlaces && other && !other->empty() && !text.empty() && PlacesIn(text) != PlacesIn(*other)) {
            check.Say({texts.Name(), stored.line, "text", Format("its places in braces differ from those in {0}.csv", others.Name())});
        }
    }
}

void AllLanguagesHaveTheSameIdsAndPlaces(TableCheck& check) {
    // The first language is the measure for the others. With three languages there are four
    // comparisons: 0 with 1, 1 with 0, 0 with 2 and 2 with 0. Places are judged only on the way
    // back, so a difference is told once, at the row of the other language.
    for (std::size_t i = 1; i < check.Languages().size(); ++i) {
        CompareLanguages(check, *check.Languages()[0], *check.Languages()[i], false);
        CompareLanguages(check, *check.Languages()[i], *check.Languages()[0], true);
    }
}

// Covers the empty texts that CompareLanguages leaves out when it compares places.
void NoTextIsEmpty(TableCheck& check) {
    for (const auto& texts : check.Languages()) {
        for (const BaseConfig::StoredRow& stored : texts->Rows()) {
            if (texts->GetText(stored.key)->empty()) check.Say({texts->Name(), stored.line, "text", "is empty"});
        }
    }
}

// The key of a row is the member's name. Rows that belong to no member go unnoticed here.
template <class Cfg, class Enum>
void EveryMemberHasItsRow(TableCheck& check) {
    for (const EnumName& member : EnumNames<Enum>) {
        if (!check.Whole<Cfg>().HasData(member.name)) check.Say<Cfg>(Format("no row for {0}", member.name));
    }
}

// Here one row serves the whole enum, found by the enum's name, with a list of texts. Only their
// number is compared with that of the members, not their order. A new member therefore needs a new
// text in that row.
template <class Enum>
void EveryMemberHasAText(TableCheck& check) {
    const EnumToLocalizationVO* row = check.Whole<EnumToLocalizationCfg>().GetData(NameOf<Enum>());
    const std::size_t members = std::size(EnumNames<Enum>);
    if (!row) return check.Say<EnumToLocalizationCfg>(Format("no row for {0}", NameOf<Enum>()));
    if (row->textList.size() != members) {
        check.Say<EnumToLocalizationCfg>(row, "text", Format("has {0} texts for {1} members", row->textList.size(), members));
    }
}

// The run

// In seconds, by wave. Several plans may play the same one.
std::map<int, int> ShortestLengths(TableCheck& check) {
    // If one plan plays wave 5 for 30 seconds and another for 20, the map holds 20, because a
    // wave's rows must fit into the shortest time it is ever given.
    std::map<int, int> shortestLength;
    for (const BattlePlanVO* plan : check.Sound<BattlePlanCfg>()) {
        for (std::size_t stage = 0; stage < plan->waveStageToID.size(); ++stage) {
            const List<int>& waves = plan->waveStageToID[stage];
            // Read with the same index as the waves, so there must be a list of lengths for each
            // stage.
            const List<int>& lengths = plan->waveStageToTime[stage];
            // Stops at the shorter list: a wave without a length doesn't get into the map.
            for (std::size_t i = 0; i < std::min(waves.size(), lengths.size()); ++i) {
                // try_emplace stores the length if the wave is new and otherwise leaves the
                // earlier one alone; either way the reference leads to what is stored, and the
                // next line lowers it if need be.
                int& shortest = shortestLength.try_emplace(waves[i], lengths[i]).first->second;
                shortest = std::min(shortest, lengths[i]);
            }
        }
    }
    return shortestLength;
}

void EveryWaveRowIsPlayed(TableCheck& check) {
    // If some plans are left out of the sound ones, a wave that seems unplayed may belong to one
    // of those, so the rule stays silent.
    if (check.Sound<BattlePlanCfg>().size() != check.Whole<BattlePlanCfg>().ConfigList().size()) return;
    std::map<int, int> knownWaves = ShortestLengths(check);
    for (const BattleWaveVO* row : check.Sound<BattleWaveCfg>()) {
        // Adds the unknown wave to the map as well, so that ten rows of the same wave bring one
        // complaint instead of ten.
        const bool isUnknown = knownWaves.try_emplace(row->wave).second;
        if (isUnknown) check.Say<BattleWaveCfg>(row, "wave", Format("no plan of BattlePlan.csv plays wave {0}", row->wave));
    }
}

void NoWaveRowComesTooLate(TableCheck& check) {
    const std::map<int, int> shortestLength = ShortestLengths(check);
    for (const BattleWaveVO* row : check.Sound<BattleWaveCfg>()) {
        const auto length = shortestLength.find(row->wave);
        // With a shortest length of 20 seconds the limit is 18: a row at 17.5 passes, one at 18
        // doesn't. Waves that no plan plays are the business of EveryWaveRowIsPlayed.
        if (length == shortestLength.end() || row->time < static_cast<float>(length->second) - secondsLostAtTheEnd) continue;
        check.Say<BattleWaveCfg>(row, "time",
                                 Format("wave {0} ends after {1} s, and who comes in its last {2} s or later is lost", row->wave,
                                        length->second, secondsLostAtTheEnd));
    }
}

// The lists by stage leave out what is 0.
void NoStageReadsItsNeighboursReward(TableCheck& check) {
    for (const BattlePlanVO* plan : check.Sound<BattlePlanCfg>()) {
        // With rewards 5, 0 and 7 the list becomes 5, 7, and the second stage would find 7 in its
        // place. Without a third stage there is no later reward that could move up.
        if (plan->waveIDStage3.empty()) continue;
        const auto complain = [&](const char* column) {
            check.Say<BattlePlanCfg>(plan, column, "is missing, so this stage would take that of the next");
        };
        if (plan->waveBossRewardID2 == 0) complain("waveBossRewardID2");
        if (plan->waveRewardID2 == 0) complain("waveRewardID2");
    }
}

void EveryStageHasARoom(TableCheck& check) {
    for (const BattlePlanVO* plan : check.Sound<BattlePlanCfg>()) {
        // The index is the stage counted from 0, as in waveStageToID, while the column names count
        // from 1.
        const List<std::string>* roomsByStage[] = {&plan->waveMapName1, &plan->waveMapName2, &plan->waveMapName3};
        for (std::size_t stage = 0; stage < std::size(roomsByStage); ++stage) {
            const auto complain = [&](std::string what) { check.Say<BattlePlanCfg>(plan, Format("waveMapName{0}", stage + 1), what); };
            // A stage without waves needs no room. Rooms that are named must have their file in
            // any case, even for such a stage.
            if (roomsByStage[stage]->empty() && !plan->waveStageToID[stage].empty()) complain("the stage has waves, but no room");
            for (const std::string& room : *roomsByStage[stage]) {
                const std::string file = "templates/rooms/" + room + ".json";
                if (!std::filesystem::exists(ContentFolder() / file)) complain("there is no " + file);
            }
        }
    }
}

void EveryEnemyDropsSomething(TableCheck& check) {
    const RewardDataCfg& drops = check.Whole<RewardDataCfg>();
    for (const AuttributeVO* enemy : Enemies(check)) {
        // Asks for each wave up to the length of the longest run, whether or not the enemy comes
        // in it, and puts all that lack a row into one complaint for each enemy.
        const std::string waves =
            WavesWithout(WavesOfTheLongestRun(check), [&](int wave) { return drops.GetRewardData(enemy->roleID, wave); });
        if (waves.empty()) continue;
        check.Say<RewardDataCfg>(
            Format("no row for {0} in {1}: it would drop nothing, not even experience", NameOfRole(check, *enemy), waves));
    }
}

// A difficulty that isn't shown is played by its own plan alone. Null for any other.
const BattlePlanVO* OnlyPlanOf(TableCheck& check, const BattleHardLevelVO& level) {
    // The test for an empty list must come before planID[0] is read. If the plan itself has no row
    // the result is null too, and callers then treat the difficulty like one that is shown.
    return level.isShow || level.planID.empty() ? nullptr : check.Whole<BattlePlanCfg>().GetData(level.planID[0]);
}

void EveryEnemyGrows(TableCheck& check) {
    const waveToAttributeCfg& growth = check.Whole<waveToAttributeCfg>();
    for (const AuttributeVO* enemy : Enemies(check)) {
        for (const BattleHardLevelVO* level : check.Sound<BattleHardLevelCfg>()) {
            const auto hasRow = [&](int wave) {
                // The key is made of difficulty, wave and role. A temporary row is built just to
                // have it put together in the table's own way.
                return growth.HasData(waveToAttributeVO{level->difficultyLevel, wave, enemy->roleID}.Key());
            };
            const BattlePlanVO* plan = OnlyPlanOf(check, *level);
            // In a difficulty with a plan of its own, an enemy without a row for wave 1 is taken
            // as one that doesn't appear there. If it has rows for waves 1 to 5 of 8, though,
            // waves 6, 7 and 8 are reported.
            if (plan && !hasRow(1)) continue;
            const size_t planned = plan ? plan->waveIDStage1.size() + plan->waveIDStage2.size() + plan->waveIDStage3.size() : 0;
            // A single plan sets its own number of waves; other difficulties must be ready for the
            // longest run.
            const std::string waves = WavesWithout(plan ? static_cast<int>(planned) : WavesOfTheLongestRun(check), hasRow);
            if (waves.empty()) continue;
            check.Say<waveToAttributeCfg>(Format("no row for {0} in {1} of difficulty {2}: it wouldn't grow as the others do",
                                                 NameOfRole(check, *enemy), waves, level->difficultyLevel));
        }
    }
}

void EveryTideExistsInOrderOfTime(TableCheck& check) {
    const SurviveTideCfg& tides = check.Whole<SurviveTideCfg>();
    for (const BattleHardLevelVO* level : check.Sound<BattleHardLevelCfg>()) {
        const BattlePlanVO* plan = OnlyPlanOf(check, *level);
        // Each comparison adds 0 or 1, so a plan with waves in its first two stages has 1 + 1 + 0
        // = 2 tides.
        const int tideCount = plan ? 1 + !plan->waveIDStage2.empty() + !plan->waveIDStage3.empty() : tidesInARun;
        for (int tide = 1; tide <= tideCount; ++tide) {
            const SurviveTideCfg::RowList* steps = tides.DiffAndTideIndexToVoListDictionary.Find(level->difficultyLevel, tide);
            if (!steps) {
                check.Say<SurviveTideCfg>(Format("no rows for tide {0} of difficulty {1}", tide, level->difficultyLevel));
            } else if (const auto early = std::ranges::is_sorted_until(*steps, {}, &SurviveTideVO::time); early != steps->end()) {
                // Points at the first row that is earlier than the one above it: with times 10,
                // 30, 20 that is the row with 20. Equal times pass, and each tide gets one
                // complaint at most.
                check.Say<SurviveTideCfg>(*early, "time", "comes before the step above it: a tide's rows stand in order of time");
            }
        }
    }
}

void EveryCreatureHasATemplate(TableCheck& check) {
    const std::filesystem::path folder = ContentFolder() / "templates" / "creatures";
    // Without the folder each row would be reported, so the rule doesn't apply then.
    if (!std::filesystem::is_directory(folder)) return;
    for (const PrefabNameRandomPoolVO* row : check.Sound<PrefabNameRandomPoolCfg>()) {
        if (std::filesystem::exists(folder / (row->prefabName + ".json"))) continue;
        check.Say<PrefabNameRandomPoolCfg>(row, "prefabName", Format("there is no templates/creatures/{0}.json", row->prefabName));
    }
}

// The shop

void ShopLevelsHaveNoGaps(TableCheck& check) {
    const ShopRefreshDataCfg& shop = check.Whole<ShopRefreshDataCfg>();
    // As many rows as there are must fill the levels from 0 on: rows 0, 1 and 3 are three, so
    // level 2 is found missing. The maximum with 1 makes an empty table ask for level 0. Only the
    // first gap is told.
    for (int level = 0; level < std::max<int>(std::ssize(shop.ConfigList()), 1); ++level) {
        if (shop.GetData(level)) continue;
        return check.Say<ShopRefreshDataCfg>(Format("no row for level {0}: levels run from 0 without gaps", level));
    }
}

void DrawsAskForTagsThatExist(TableCheck& check) {
    const RandomStuffDataCfg& stuff = check.Whole<RandomStuffDataCfg>();
    for (const RandomTagDataVO* draw : check.Sound<RandomTagDataCfg>()) {
        // Tags that a filter excludes are looked up as well: one that nothing has would exclude
        // nothing.
        for (const std::string& tag : TagsIn(draw->tagFilters)) {
            if (!stuff.GetSmallestCandidateListByTags({&tag, 1}).empty()) continue;
            check.Say<RandomTagDataCfg>(draw, "tags", Format("nothing in RandomStuffData.csv has the tag {0}", tag));
        }
    }
}

void EverySlotFindsSomething(TableCheck& check) {
    // Pairs of slot filter and draw filter that were already judged. Shop levels often repeat
    // them, and each pair is then reported only at the first level that has it.
    std::set<std::pair<std::string, std::string>> asked;
    for (const ShopRefreshDataVO* shop : check.Sound<ShopRefreshDataCfg>()) {
        for (const RandomTagDataVO* draw : check.Sound<RandomTagDataCfg>()) {
            // Several draws can share an id, and the shop's tagRule picks all of them. Each one
            // must find something in each slot.
            if (draw->id != shop->tagRule) continue;
            for (const ShopRefreshDataVO::ShopSlotRule& rule : shop->slotRules) {
                const std::string slot = rule.tagFilter.ToString();
                // The weight is tested first, so that a draw that never comes up isn't entered in
                // the set, where it would hide a later one with the same tags.
                if (draw->weight <= 0 || !asked.emplace(slot, draw->tags).second) continue;
                if (FindsSomethingAtFirst(check, rule.tagFilter, draw->tagFilters)) continue;
                check.Say<ShopRefreshDataCfg>(shop, "slotRule",
                                              Format("nothing that is open from the start is both {0} and {1}", slot, draw->tags));
            }
        }
    }
}

Json SettingsOfTheGame(std::string_view name) {
    // Read from the game's content folder, even if the tables under check come from another one. A
    // missing file counts as an empty object.
    const TableFiles settings = TableFiles().PutFolder(ContentFolder() / "settings", "settings");
    return Json::Parse(settings.Read(Format("settings/{0}", name)).value_or("{}"));
}

// The tutorial gives 3 tokens for the bun and the first module, and then 10 for all four offers.
void TheTutorialsTokensPayExactly(TableCheck& check) {
    std::vector<int> offers = FromJson<std::vector<int>>(SettingsOfTheGame("TutorialDataManager")["firstOffers"]);
    // Must be added last: below, front() is the first module and back() is the bun. It also means
    // that the list is never empty.
    offers.push_back(TallivarGameConfigSetting().randomPoolCallBackID);

    std::vector<int> prices;
    for (const int id : offers) {
        const RandomStuffDataVO* stuff = check.Whole<RandomStuffDataCfg>().GetData(id);
        const EnhanceTemplateVO* enhance = stuff ? check.Whole<EnhanceTemplateCfg>().GetData(stuff->enhanceID) : nullptr;
        // An offer without a row costs 0, which leaves it to the sums below to show that something
        // is wrong.
        prices.push_back(enhance ? enhance->buyCost : 0);
    }
    const auto hold = [&](int price, int tokens, const char* what) {
        if (price != tokens) check.Say<EnhanceTemplateCfg>(Format("{0} cost {1}, but the tutorial gives {2} tokens", what, price, tokens));
    };
    // Prices of 2, 4, 3 and 1 pass both tests: 2 + 1 = 3 for the first step, and 10 for all.
    hold(prices.front() + prices.back(), 3, "the tutorial's first module and its bun");
    hold(std::accumulate(prices.begin(), prices.end(), 0), 10, "the tutorial's four offers");
}

// Between runs

// The windows that show these hand over something to do on "yes", which a passing tip would drop.
void QuestionsCanBeAnswered(TableCheck& check) {
    using enum MessageType;
    for (const MessageType type :
         {GameExit, ManageAccountTips, FodderShortageTips, NeedPurchaseBattlePassTips, PurchaseBattlePassLevelTips}) {
        const MessageVO* row = check.Whole<MessageCfg>().GetData(type);
        // A message without a row is already reported by EveryMemberHasItsRow.
        if (row && row->showType != MessageShowType::Box)
            check.Say<MessageCfg>(row, "showType", "must be Box: the game waits for an answer");
    }
}

void TheFirstHeroAndSkillAreFree(TableCheck& check) {
    const AgentCfg::RowList& heroes = check.Whole<AgentCfg>().ConfigList();
    if (heroes.empty()) return check.Say<AgentCfg>("there is no hero");
    // The order of rows matters here: whoever stands first in the table is the first hero.
    const AgentVO* hero = heroes.front();
    if (!hero->unlockCondition.IsEmpty()) check.Say<AgentCfg>(hero, "unlockCondition", "the first hero must be free, or nobody can begin");
    if (hero->skillIDs.empty()) return check.Say<AgentCfg>(hero, "skillIDs", "the first hero needs a skill");

    const AgentSkillVO* skill = check.Whole<AgentSkillCfg>().GetData(hero->skillIDs.front());
    // Only the price and the condition are judged here; a skill id that leads to no row is passed
    // over.
    if (!skill || IsFree(*skill)) return;
    // Names the column to change. If both the condition and the price are in the way, the
    // condition is named first.
    check.Say<AgentSkillCfg>(skill, skill->unlockCondition.IsEmpty() ? "handbookUnlockCostNum" : "unlockCondition",
                             "the first hero's first skill must be free");
}

void TalentsHaveAnAffixAndAPriceForEachLevel(TableCheck& check) {
    for (const TalentVO* talent : check.Sound<TalentCfg>()) {
        // Lists longer than maxLv are fine; only shorter ones leave a level without its entry.
        const bool lacksAffixes = std::ssize(talent->affixesIDList) < talent->maxLv;
        const bool lacksPrices = std::ssize(talent->upgradeCost) < talent->maxLv;
        if (!lacksAffixes && !lacksPrices) continue;
        const char* shortList = lacksAffixes ? "affixesIDList" : "upgradeCost";
        // If both lists are too short, maxLv is the likelier mistake. With maxLv 5, five affixes
        // and three prices, the complaint goes to upgradeCost; with three of each, to maxLv.
        const char* column = lacksAffixes && lacksPrices ? "maxLv" : shortList;
        check.Say<TalentCfg>(talent, column, Format("each of the {0} levels needs an affix and a price", talent->maxLv));
    }
}

void TheHandbookShowsWhatExists(TableCheck& check) {
    for (const HandbookVO* page : check.Sound<HandbookCfg>()) {
        // Every type other than Agent is looked up among the enhancements. The result of Find is
        // used unasked, so both names must be those of known tables.
        const BaseConfig& table = *check.Tables().Find(page->type == HandbookType::Agent ? "Agent" : "EnhanceTemplate");
        if (table.Find(page->id) || check.IsDamaged(table, "id")) continue;
        check.Say<HandbookCfg>(page, "id", Format("{0}.csv has no row with id \"{1}\"", table.Name(), page->id));
    }
}

// An achievement or errand is a row, and a line in a file of content/settings that says what it counts.
template <class Cfg>
void GoalsMatchTheirRows(TableCheck& check, std::string_view file, std::string_view list) {
    // Starts with the ids of the file, and each row strikes out its own. A row that finds nothing
    // to strike has no goal, and what is left at the end has no row. The ids are numbers in the
    // file, so they are turned into text to match those of the rows.
    std::set<std::string> goals;
    // Kept in a variable, so that it outlives the loop over its items.
    const Json settings = SettingsOfTheGame(file);
    for (const Json& goal : settings[list].Items()) goals.insert(std::to_string(goal["id"].Int()));
    for (const auto* row : check.Whole<Cfg>().ConfigList()) {
        if (goals.erase(std::string(row->id)) == 0) check.Say<Cfg>(row, "id", Format("{0}.json doesn't say what it counts", file));
    }
    for (const std::string& id : goals) check.Say<Cfg>(Format("no row for {0} of {1}.json", id, file));
}

void AchievementsMatchTheirRows(TableCheck& check) {
    GoalsMatchTheirRows<AchievementCfg>(check, "AchievementDefinitionDataManager", "achievementDefinitionDatas");
}

// One that is swapped needs another to come in its place.
void ErrandsMatchTheirRowsAndSuffice(TableCheck& check) {
    GoalsMatchTheirRows<BattlePassQuestCfg>(check, "BattlePassQuestDataManager", "BattlePassQuestDatas");
    const int offered = TallivarGameConfigSetting().battlePassMaxQuestCount;
    // With 3 on offer, 3 rows are too few and 4 are enough.
    if (std::ssize(check.Whole<BattlePassQuestCfg>().ConfigList()) <= offered)
        check.Say<BattlePassQuestCfg>(Format("there must be more errands than the {0} on offer", offered));
}

// No list shows a hidden achievement, so nobody could claim it.
void HiddenAchievementsClaimThemselves(TableCheck& check) {
    for (const AchievementVO* row : check.Sound<AchievementCfg>()) {
        // Either the type or the show column is enough to hide one.
        if ((row->type == AchievementType::Hide || !row->show) && !row->autoReward)
            check.Say<AchievementCfg>(row, "autoReward", "must be 1: a hidden achievement can't be claimed by hand");
    }
}

void PassLevelsHaveNoGaps(TableCheck& check) {
    for (const BattlePassVO* pass : check.Sound<BattlePassCfg>()) {
        // Levels begin at 0, in the order in which GetLevelRewards gives them.
        int expected = 0;
        for (const BattlePassRewardVO* row : check.Whole<BattlePassRewardCfg>().GetLevelRewards(pass->id)) {
            if (row->level != expected) check.Say<BattlePassRewardCfg>(row, "level", Format("level {0} must come before it", expected));
            // Goes on from the level found, not the one expected, so a gap is told once: 0, 1, 3,
            // 4 brings a complaint at 3 and none at 4.
            expected = row->level + 1;
        }
    }
}

// Such an offer is granted without any payment.
void NoPassIsPricedInMoney(TableCheck& check) {
    for (const BattlePassVO* pass : check.Sound<BattlePassCfg>()) {
        // costID leads to the offer that sells the pass. If there is no such row, this rule has
        // nothing to judge.
        const CommodityVO* offer = check.Whole<CommodityCfg>().GetData(pass->costID);
        if (offer && offer->purchaseType == PurchaseType::Money)
            check.Say<CommodityCfg>(offer, "purchaseType", "a pass is paid with goods");
    }
}

// A rule takes part only if it stands here. The templates are listed once for each table or enum
// they are to judge, so a new enum with texts needs its own line.
constexpr HouseRule houseRules[] = {
    EveryFileIsRead,
    AllLanguagesHaveTheSameIdsAndPlaces,
    NoTextIsEmpty,
    EveryMemberHasItsRow<MessageCfg, MessageType>,
    EveryMemberHasItsRow<ReviveCfg, ReviveType>,
    EveryMemberHasItsRow<FirstTimeUnlockShowCfg, GeneralFunctionUnlockType>,
    EveryMemberHasAText<EnhanceSlotType>,
    EveryMemberHasAText<EnhanceTag>,
    EveryMemberHasAText<CharacterStatusType>,
    EveryMemberHasAText<AchievementTag>,
    EveryWaveRowIsPlayed,
    NoWaveRowComesTooLate,
    NoStageReadsItsNeighboursReward,
    EveryStageHasARoom,
    EveryEnemyDropsSomething,
    EveryEnemyGrows,
    EveryTideExistsInOrderOfTime,
    EveryCreatureHasATemplate,
    ShopLevelsHaveNoGaps,
    DrawsAskForTagsThatExist,
    EverySlotFindsSomething,
    TheTutorialsTokensPayExactly,
    QuestionsCanBeAnswered,
    TheFirstHeroAndSkillAreFree,
    TalentsHaveAnAffixAndAPriceForEachLevel,
    TheHandbookShowsWhatExists,
    AchievementsMatchTheirRows,
    ErrandsMatchTheirRowsAndSuffice,
    HiddenAchievementsClaimThemselves,
    PassLevelsHaveNoGaps,
    NoPassIsPricedInMoney,
};

}  // namespace

// The array lasts as long as the program, so the span may be kept.
std::span<const HouseRule> HouseRules() { return houseRules; }

}  // namespace tallivar
