#include "tools/tables/rules/HouseRules.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "engine/core/Folders.h"
#include "engine/core/FunctionRef.h"
#include "engine/core/text/Format.h"
#include "game/common/Lists.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "tools/tables/TableCheck.h"

namespace tallivar {
namespace {

constexpr int firstEnemy = 20000, lastEnemy = 29999;
constexpr float secondsLostAtTheEnd = 2;

AuttributeCfg::RowList Enemies(TableCheck& check) {
    AuttributeCfg::RowList enemies = check.Tables().Get<AuttributeCfg>().ConfigList();
    std::erase_if(enemies, [](const AuttributeVO* role) { return role->roleID < firstEnemy || role->roleID > lastEnemy; });
    return enemies;
}

// "20102 (Grin)"
std::string NameOfRole(TableCheck& check, const AuttributeVO& role) {
    const auto name = check.Languages().empty() ? std::nullopt : check.Languages().front()->GetText(role.roleName);
    return name ? Format("{0} ({1})", role.roleID, *name) : std::to_string(role.roleID);
}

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
    if (std::ssize(lacking) == waves) return Format("waves 1 to {0}", waves);
    return (lacking.size() == 1 ? "wave " : "waves ") + ToStringJoin(lacking, ", ");
}

// In seconds, by wave. Several plans may play the same one.
std::map<int, int> ShortestLengths(TableCheck& check) {
    std::map<int, int> shortestLength;
    for (const BattlePlanVO* plan : check.Sound<BattlePlanCfg>()) {
        for (std::size_t stage = 0; stage < plan->waveStageToID.size(); ++stage) {
            const List<int>& waves = plan->waveStageToID[stage];
            const List<int>& lengths = plan->waveStageToTime[stage];
            for (std::size_t i = 0; i < std::min(waves.size(), lengths.size()); ++i) {
                int& shortest = shortestLength.try_emplace(waves[i], lengths[i]).first->second;
                shortest = std::min(shortest, lengths[i]);
            }
        }
    }
    return shortestLength;
}

void EveryDifficultyHasAPlan(TableCheck& check) {
    for (const BattleHardLevelVO* level : check.Sound<BattleHardLevelCfg>()) {
        if (level->planID.empty()) check.Say<BattleHardLevelCfg>(level, "planID", "is empty, so a run of this difficulty can't start");
    }
}

void EveryWaveRowIsPlayed(TableCheck& check) {
    if (check.Sound<BattlePlanCfg>().size() != check.Whole<BattlePlanCfg>().ConfigList().size()) return;
    std::map<int, int> knownWaves = ShortestLengths(check);
    for (const BattleWaveVO* row : check.Sound<BattleWaveCfg>()) {
        const bool isUnknown = knownWaves.try_emplace(row->wave).second;
        if (isUnknown) check.Say<BattleWaveCfg>(row, "wave", Format("no plan of BattlePlan.csv plays wave {0}", row->wave));
    }
}

void NoWaveRowComesTooLate(TableCheck& check) {
    const std::map<int, int> shortestLength = ShortestLengths(check);
    for (const BattleWaveVO* row : check.Sound<BattleWaveCfg>()) {
        const auto length = shortestLength.find(row->wave);
        if (length == shortestLength.end() || row->time < static_cast<float>(length->second) - secondsLostAtTheEnd) continue;
        check.Say<BattleWaveCfg>(row, "time",
                                 Format("wave {0} ends after {1} s, and who comes in its last {2} s or later is lost", row->wave,
                                        length->second, secondsLostAtTheEnd));
    }
}

// The lists by stage leave out what is 0.
void NoStageReadsItsNeighboursReward(TableCheck& check) {
    for (const BattlePlanVO* plan : check.Sound<BattlePlanCfg>()) {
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
        const List<std::string>* roomsByStage[] = {&plan->waveMapName1, &plan->waveMapName2, &plan->waveMapName3};
        for (std::size_t stage = 0; stage < std::size(roomsByStage); ++stage) {
            const auto complain = [&](std::string what) { check.Say<BattlePlanCfg>(plan, Format("waveMapName{0}", stage + 1), what); };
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
        const std::string waves =
            WavesWithout(WavesOfTheLongestRun(check), [&](int wave) { return drops.GetRewardData(enemy->roleID, wave); });
        if (waves.empty()) continue;
        check.Say<RewardDataCfg>(
            Format("no row for {0} in {1}: it would drop nothing, not even experience", NameOfRole(check, *enemy), waves));
    }
}

// A difficulty that isn't shown is played by its own plan alone. Null for any other.
const BattlePlanVO* OnlyPlanOf(TableCheck& check, const BattleHardLevelVO& level) {
    return level.isShow || level.planID.empty() ? nullptr : check.Whole<BattlePlanCfg>().GetData(level.planID[0]);
}

void EveryEnemyGrows(TableCheck& check) {
    const waveToAttributeCfg& growth = check.Whole<waveToAttributeCfg>();
    for (const AuttributeVO* enemy : Enemies(check)) {
        for (const BattleHardLevelVO* level : check.Sound<BattleHardLevelCfg>()) {
            const auto hasRow = [&](int wave) {
                return growth.HasData(waveToAttributeVO{level->difficultyLevel, wave, enemy->roleID}.Key());
            };
            const BattlePlanVO* plan = OnlyPlanOf(check, *level);
            if (plan && !hasRow(1)) continue;
            const size_t planned = plan ? plan->waveIDStage1.size() + plan->waveIDStage2.size() + plan->waveIDStage3.size() : 0;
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
        const int tideCount = plan ? 1 + !plan->waveIDStage2.empty() + !plan->waveIDStage3.empty() : BattlePlanVO::stageCount;
        for (int tide = 1; tide <= tideCount; ++tide) {
            const SurviveTideCfg::RowList* steps = tides.DiffAndTideIndexToVoListDictionary.Find(level->difficultyLevel, tide);
            if (!steps) {
                check.Say<SurviveTideCfg>(Format("no rows for tide {0} of difficulty {1}", tide, level->difficultyLevel));
            } else if (const auto early = std::ranges::is_sorted_until(*steps, {}, &SurviveTideVO::time); early != steps->end()) {
                check.Say<SurviveTideCfg>(*early, "time", "comes before the step above it: a tide's rows stand in order of time");
            }
        }
    }
}

template <class Cfg, class Row>
void SayIfWeightless(TableCheck& check, const std::vector<const Row*>& pool) {
    const bool hasWeight = std::ranges::any_of(pool, [](const Row* row) { return row->weight > 0; });
    if (!hasWeight) check.Say<Cfg>(pool.front(), "weight", Format("all weights of {0} are 0, so they decide nothing", pool.front()->id));
}

void EveryPoolHasWeights(TableCheck& check) {
    const PrefabNameRandomPoolCfg& creatures = check.Whole<PrefabNameRandomPoolCfg>();
    const RandomTagDataCfg& draws = check.Whole<RandomTagDataCfg>();
    std::set<std::string> pools;
    for (const PrefabNameRandomPoolVO* row : creatures.ConfigList()) {
        if (pools.insert(row->id).second) SayIfWeightless<PrefabNameRandomPoolCfg>(check, creatures.GetPoolItems(row->id));
    }
    std::set<int> rules;
    for (const RandomTagDataVO* row : draws.ConfigList()) {
        if (rules.insert(row->id).second) SayIfWeightless<RandomTagDataCfg>(check, draws.GetTagDataById(row->id));
    }
}

void EveryCreatureHasATemplate(TableCheck& check) {
    const std::filesystem::path folder = ContentFolder() / "templates" / "creatures";
    if (!std::filesystem::is_directory(folder)) return;
    for (const PrefabNameRandomPoolVO* row : check.Sound<PrefabNameRandomPoolCfg>()) {
        if (std::filesystem::exists(folder / (row->prefabName + ".json"))) continue;
        check.Say<PrefabNameRandomPoolCfg>(row, "prefabName", Format("there is no templates/creatures/{0}.json", row->prefabName));
    }
}

}  // namespace

std::span<const HouseRule> RunRules() {
    static constexpr HouseRule rules[] = {
        EveryDifficultyHasAPlan,         EveryPoolHasWeights,       EveryWaveRowIsPlayed,     NoWaveRowComesTooLate,
        NoStageReadsItsNeighboursReward, EveryStageHasARoom,        EveryEnemyDropsSomething, EveryEnemyGrows,
        EveryTideExistsInOrderOfTime,    EveryCreatureHasATemplate,
    };
    return rules;
}

}  // namespace tallivar
