/*
 * Ties the columns of the tables for battle plans, waves, difficulties and enemy pools to the
 * fields of their rows, and builds the indexes by which they are looked up. A difficulty names a
 * plan, a plan names the waves of its three stages, and a wave names the pool from which its enemy
 * prefab is drawn. OnRow fills the indexes with pointers to the rows, so they depend on the order
 * of reading wherever that order isn't replaced by sorting. Lookups that find nothing return null
 * or an empty name, except where a fallback row is given.
 */
#include "game/config/rows/battle/WaveTables.h"

#include <algorithm>

#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/common/Lists.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {
namespace {

// Always includes the first stage, and the later ones only if they have a value.
template <class T>
List<T> FirstAndGiven(const T& first, const T& second, const T& third) {
    // Gaps close up: the values 5, 0 and 7 give a list of 5 and 7, so an index in the result isn't
    // necessarily the number of the stage.
    List<T> stages{first};
    if (second != T{}) stages.push_back(second);
    if (third != T{}) stages.push_back(third);
    return stages;
}

// One weight above 0 is enough. An empty pool has none, so the answer is false.
bool HasWeights(const PrefabNameRandomPoolCfg::RowList& pool) {
    return std::ranges::any_of(pool, [](const PrefabNameRandomPoolVO* row) { return row->weight > 0; });
}

}  // namespace

void BattlePlanVO::Describe(Fields<BattlePlanVO>& f) {
    f("planID", &BattlePlanVO::planID);
    // Points to the `wave` column of BattleWave and not to its `id`, because a wave consists of
    // all rows with the same wave number.
    f("waveIDStage1", &BattlePlanVO::waveIDStage1).Mark(cell::RowOf, "BattleWave.wave");
    f("waveIDStage2", &BattlePlanVO::waveIDStage2).Mark(cell::RowOf, "BattleWave.wave");
    f("waveIDStage3", &BattlePlanVO::waveIDStage3).Mark(cell::RowOf, "BattleWave.wave");
    // Times and waves of a stage are paired by index, so each list of times must have the length
    // of its list of waves.
    f("waveStageToWaveTime1", &BattlePlanVO::waveStageToWaveTime1).Mark(cell::AsLongAs, "waveIDStage1");
    f("waveStageToWaveTime2", &BattlePlanVO::waveStageToWaveTime2).Mark(cell::AsLongAs, "waveIDStage2");
    f("waveStageToWaveTime3", &BattlePlanVO::waveStageToWaveTime3).Mark(cell::AsLongAs, "waveIDStage3");
    f("waveBossRewardID1", &BattlePlanVO::waveBossRewardID1).Mark(cell::RowOf, "RandomTagData").Mark(cell::MayLack);
    f("waveBossRewardID2", &BattlePlanVO::waveBossRewardID2).Mark(cell::RowOf, "RandomTagData").Mark(cell::MayLack);
    f("waveBossRewardID3", &BattlePlanVO::waveBossRewardID3).Mark(cell::RowOf, "RandomTagData").Mark(cell::MayLack);
    f("waveRewardID1", &BattlePlanVO::waveRewardID1).Mark(cell::RowOf, "RandomTagData").Mark(cell::MayLack);
    f("waveRewardID2", &BattlePlanVO::waveRewardID2).Mark(cell::RowOf, "RandomTagData").Mark(cell::MayLack);
    f("waveRewardID3", &BattlePlanVO::waveRewardID3).Mark(cell::RowOf, "RandomTagData").Mark(cell::MayLack);
    f("waveMapName1", &BattlePlanVO::waveMapName1);
    f("waveMapName2", &BattlePlanVO::waveMapName2);
    f("waveMapName3", &BattlePlanVO::waveMapName3);
    // This and the following fields have no columns; FromCells gathers them from the numbered
    // columns above.
    f("waveStageToID", &BattlePlanVO::waveStageToID).Mark(cell::NoColumn);
    f("waveStageToTime", &BattlePlanVO::waveStageToTime).Mark(cell::NoColumn);
    f("waveStageToMapNameList", &BattlePlanVO::waveStageToMapNameList).Mark(cell::NoColumn);
    f("waveStageToBossReward", &BattlePlanVO::waveStageToBossReward).Mark(cell::NoColumn);
    f("waveStageToReward", &BattlePlanVO::waveStageToReward).Mark(cell::NoColumn);
}
REGISTER_TABLE(BattlePlanCfg, "BattlePlan", "{planID}");

// Gathers the numbered columns into lists, so that other code can go through the stages by index.
// It must run after those columns are read.
void BattlePlanVO::FromCells(const CSVLine&) {
    // Waves and times keep an entry for each of the three stages, even an empty one, so the same
    // index means the same stage in both lists.
    waveStageToID = {waveIDStage1, waveIDStage2, waveIDStage3};
    waveStageToTime = {waveStageToWaveTime1, waveStageToWaveTime2, waveStageToWaveTime3};
    // Maps and rewards drop later stages without a value, so these lists have one to three
    // entries. Check their length before using a stage as an index.
    waveStageToMapNameList = FirstAndGiven(waveMapName1, waveMapName2, waveMapName3);
    waveStageToBossReward = FirstAndGiven(waveBossRewardID1, waveBossRewardID2, waveBossRewardID3);
    waveStageToReward = FirstAndGiven(waveRewardID1, waveRewardID2, waveRewardID3);
}

void BattleWaveVO::Describe(Fields<BattleWaveVO>& f) {
    f("id", &BattleWaveVO::id);
    f("wave", &BattleWaveVO::wave);
    f("time", &BattleWaveVO::time);
    f("prefabPoolName", &BattleWaveVO::prefabPoolName).Mark(cell::RowOf, "PrefabNameRandomPool");
    f("num", &BattleWaveVO::num);
    f("minDistance", &BattleWaveVO::minDistance).Mark(cell::Whole);
    f("maxDistance", &BattleWaveVO::maxDistance).Mark(cell::Whole);
    f("delay", &BattleWaveVO::delay).Mark(cell::Whole);
    f("appearTogether", &BattleWaveVO::appearTogether);
}
REGISTER_TABLE(BattleWaveCfg, "BattleWave", "{id}");

// One wave has many rows, which can differ in just their time or their pool, so all four fields
// are needed to tell them apart.
std::string BattleWaveVO::Key() const { return Format("{0}_{1}_{2}_{3}", id, wave, time, prefabPoolName); }

// Keeps the rows of each wave sorted by time, whatever their order in the table. upper_bound finds
// the place after all rows with the same time, so rows that start together stay in reading order:
// a second row for time 5 goes between the first one and a row for time 10. The search needs a
// sorted list, so nothing may be added to it in another way.
void BattleWaveCfg::OnRow(const BattleWaveVO& row) {
    RowList& rows = byWave_[row.wave];
    rows.insert(std::ranges::upper_bound(rows, row.time, {}, &BattleWaveVO::time), &row);
}

void BattleHardLevelVO::Describe(Fields<BattleHardLevelVO>& f) {
    f("difficultyLevel", &BattleHardLevelVO::difficultyLevel);
    f("icon", &BattleHardLevelVO::icon).Mark(cell::Icon);
    f("name", &BattleHardLevelVO::name).Mark(cell::TextId);
    f("des", &BattleHardLevelVO::des).Mark(cell::TextId);
    f("planID", &BattleHardLevelVO::planID).Mark(cell::RowOf, "BattlePlan");
    f("unlockCondition", &BattleHardLevelVO::unlockCondition);
    f("unlockDes", &BattleHardLevelVO::unlockDes).Mark(cell::TextId).Mark(cell::MayLack);
    f("isShow", &BattleHardLevelVO::isShow);
}
REGISTER_TABLE(BattleHardLevelCfg, "BattleDifficultyLevel", "{difficultyLevel}");

// Filters and sorts a copy of the list of row pointers, so the table's own order stays as it was.
// The sort isn't stable: rows with equal levels could come out in either order.
BattleHardLevelCfg::RowList BattleHardLevelCfg::Shown() const {
    RowList rows = ConfigList();
    std::erase_if(rows, [](const BattleHardLevelVO* row) { return !row->isShow; });
    std::ranges::sort(rows, {}, &BattleHardLevelVO::difficultyLevel);
    return rows;
}

void SurviveTideVO::Describe(Fields<SurviveTideVO>& f) {
    f("difficulty", &SurviveTideVO::difficulty).Mark(cell::RowOf, "BattleDifficultyLevel");
    f("tideIndex", &SurviveTideVO::tideIndex);
    f("time", &SurviveTideVO::time);
    f("attackAddRate", &SurviveTideVO::attackAddRate).Mark(cell::AboveZero);
    f("hpAddRate", &SurviveTideVO::hpAddRate).Mark(cell::AboveZero);
    f("speedAddRate", &SurviveTideVO::speedAddRate).Mark(cell::AboveZero);
    f("effectAddValue", &SurviveTideVO::effectAddValue);
    f("enemyPrefabName", &SurviveTideVO::enemyPrefabName).Mark(cell::RowOf, "PrefabNameRandomPool");
    f("uiStateIndex", &SurviveTideVO::uiStateIndex);
}
REGISTER_TABLE(SurviveTideCfg, "SurviveTide", "{difficulty}_{tideIndex}_{time}");

// A tide has several rows that differ in time, so the time is part of the key.
std::string SurviveTideVO::Key() const { return Format("{0}_{1}_{2}", difficulty, tideIndex, time); }

// Gathers the rows of one tide of one difficulty in a list, which is created with its first row.
// They stay in reading order; unlike the rows of a wave, they aren't sorted by time.
void SurviveTideCfg::OnRow(const SurviveTideVO& row) {
    DiffAndTideIndexToVoListDictionary.GetOrAdd(row.difficulty, row.tideIndex).push_back(&row);
}

void waveToAttributeVO::Describe(Fields<waveToAttributeVO>& f) {
    f("difficulty", &waveToAttributeVO::difficulty).Mark(cell::RowOf, "BattleDifficultyLevel");
    f("wave", &waveToAttributeVO::wave);
    f("roleID", &waveToAttributeVO::roleID).Mark(cell::RowOf, "auttribute");
    f("maxHP", &waveToAttributeVO::maxHP).Mark(cell::AboveZero);
    f("attackValue", &waveToAttributeVO::attackValue);
}
REGISTER_TABLE(waveToAttributeCfg, "waveToAttribute", "{roleID}({wave})");

std::string waveToAttributeVO::Key() const { return Format("{0}_{1}_{2}", difficulty, wave, roleID); }

// An exact match comes first. Otherwise the role's last row in the table is used, whatever its
// difficulty and wave. If role 7 has rows for difficulty 1 with waves 1 and 2 and then for
// difficulty 2 with wave 1, a request for difficulty 2 and wave 5 gets that last row. The result
// is null only if the role has no rows at all.
const waveToAttributeVO* waveToAttributeCfg::GetDataOrLastByRole(int difficulty, int wave, int roleId) const {
    const auto* found = byDifficultyWaveAndRole_.Find(difficulty, wave, roleId);
    return found ? *found : GetLastDataByRole(roleId);
}

const waveToAttributeVO* waveToAttributeCfg::GetLastDataByRole(int roleId) const {
    const auto found = lastByRole_.find(roleId);
    return found == lastByRole_.end() ? nullptr : found->second;
}

// Each row replaces the previous one of its role in `lastByRole_`, so "last" means last read, not
// the highest wave. Reordering the table changes the fallback.
void waveToAttributeCfg::OnRow(const waveToAttributeVO& row) {
    byDifficultyWaveAndRole_.Set(row.difficulty, row.wave, row.roleID, &row);
    lastByRole_[row.roleID] = &row;
}

// Both indexes point to the same rows and must be cleared together, or the fallback would return
// rows that are gone.
void waveToAttributeCfg::OnReset() {
    byDifficultyWaveAndRole_.Clear();
    lastByRole_.clear();
}

void PrefabNameRandomPoolVO::Describe(Fields<PrefabNameRandomPoolVO>& f) {
    f("id", &PrefabNameRandomPoolVO::id);
    f("prefabName", &PrefabNameRandomPoolVO::prefabName);
    f("weight", &PrefabNameRandomPoolVO::weight);
}
REGISTER_TABLE(PrefabNameRandomPoolCfg, "PrefabNameRandomPool", "{id} -> {prefabName} (w:{weight})");

std::string PrefabNameRandomPoolVO::Key() const { return id + prefabName; }

// Logs an error and returns null for an unknown pool, so callers must check the result.
const PrefabNameRandomPoolVO* PrefabNameRandomPoolCfg::GetRandomVO(std::string_view id) const {
    const RowList& pool = GetPoolItems(id);
    if (pool.empty()) {
        Log::Error("[PrefabNameRandomPoolCfg] 未找到随机池 id = {0} 的配置。", id);  // there is no such pool
        return nullptr;
    }
    // Without any weight above 0 there is nothing to weigh by, so each row gets the same chance
    // instead of the draw failing.
    return HasWeights(pool) ? pool[The<Random>().PickByWeight(pool, &PrefabNameRandomPoolVO::weight)] : GetRandom(pool);
}

// Returns an empty view if the pool is unknown; GetRandomVO has logged that already. Otherwise the
// view refers to the name in the table's row, so copy it if it has to outlast the table's content.
std::string_view PrefabNameRandomPoolCfg::GetRandomPrefabName(std::string_view id) const {
    const PrefabNameRandomPoolVO* drawn = GetRandomVO(id);
    if (!drawn) return {};
    // All weights are 0, so the draw is even.
    if (drawn->weight < 1) Log::Warning("[PrefabNameRandomPoolCfg] 随机池 id = {0} 的总权重 <= 0，将使用平均随机。", id);
    return drawn->prefabName;
}

// Rows with the same id form one pool, so repeating an id adds a choice and doesn't replace the
// earlier row.
void PrefabNameRandomPoolCfg::OnRow(const PrefabNameRandomPoolVO& row) { pools_[row.id].push_back(&row); }

}  // namespace tallivar
