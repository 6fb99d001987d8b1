// The creatures of a run, and when they appear.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/core/Object.h"
#include "game/config/table/MultiKeyDictionary.h"
#include "game/config/table/Table.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// The plan of a whole run: up to three stages. Each takes place in a room of its own, and has several waves and a boss at the end.
struct BattlePlanVO {
    // The number of stages in a whole run. A shorter run has no waves in its later stages.
    static constexpr int stageCount = 3;

    int planID = 0;
    List<int> waveIDStage1, waveIDStage2, waveIDStage3;
    List<int> waveStageToWaveTime1;  // how long each wave of the first stage lasts, in seconds
    List<int> waveStageToWaveTime2;
    List<int> waveStageToWaveTime3;
    // For each stage, the row of `RandomTagData` from which its boss's gift is drawn.
    int waveBossRewardID1 = 0, waveBossRewardID2 = 0, waveBossRewardID3 = 0;
    // For each stage, the row of `RandomTagData` for the reward if the hero leaves without having killed its boss.
    int waveRewardID1 = 0, waveRewardID2 = 0, waveRewardID3 = 0;
    // The rooms for each stage, of which one is chosen.
    List<std::string> waveMapName1, waveMapName2, waveMapName3;
    // For each of the three stages, the ids of its waves, and how long each of them lasts in seconds.
    List<List<int>> waveStageToID, waveStageToTime;
    // The columns above as lists with one entry for each stage: its rooms, and its rows for gifts and rewards. Later stages without a value
    // are left out
    List<List<std::string>> waveStageToMapNameList;
    List<int> waveStageToBossReward, waveStageToReward;

    void FromCells(const CSVLine& line);
    static void Describe(Fields<BattlePlanVO>& f);
};

class BattlePlanCfg : public CSVConfig<BattlePlanVO, BattlePlanCfg> {};

// An entry of a wave: which creatures appear, when, and at what distance from the hero. Entries with the same `wave` form one wave.
struct BattleWaveVO {
    int id = 0, wave = 0;
    float time = 0;  // when these creatures are announced on the ground, in seconds from the start of the wave
    Text prefabPoolName;
    int num = 0;
    float minDistance = 0, maxDistance = 0, delay = 0;
    bool appearTogether = false;

    std::string Key() const;
    static void Describe(Fields<BattleWaveVO>& f);
};

class BattleWaveCfg : public CSVConfig<BattleWaveVO, BattleWaveCfg> {
public:
    // Returns the entries of a wave, sorted by their time.
    const RowList& GetWaveItems(int waveId) const { return RowsUnder(byWave_, waveId); }

private:
    void OnRow(const BattleWaveVO& row) override;
    void OnReset() override { byWave_.clear(); }

    std::unordered_map<int, RowList> byWave_;
};

// A difficulty that can be chosen.
struct BattleHardLevelVO {
    int difficultyLevel = 0;
    Text icon;
    Text name, des;
    List<int> planID;  // the plans for this difficulty, of which each run uses one
    UnlockFormula unlockCondition;
    Text unlockDes;  // tells the player how to unlock this difficulty
    bool isShow = false;

    static void Describe(Fields<BattleHardLevelVO>& f);
};

class BattleHardLevelCfg : public CSVConfig<BattleHardLevelVO, BattleHardLevelCfg> {
public:
    // Returns the difficulties that players see, from easy to hard.
    RowList Shown() const;
};

// A step of a tide, the endless wave that can follow a boss. New creatures are this much stronger from `time` on, in seconds since the tide
// began.
struct SurviveTideVO {
    int difficulty = 0;
    int tideIndex = 0;  // the number of the tide in the whole run, from 1
    float time = 0;
    float attackAddRate = 0, hpAddRate = 0;  // factors such as 1.25; they are multiplied by those of all previous steps
    float speedAddRate = 0, effectAddValue = 0;
    Text enemyPrefabName;
    int uiStateIndex = 0;  // the level of danger that the interface shows during this step, from 1

    std::string Key() const;
    static void Describe(Fields<SurviveTideVO>& f);
};

class SurviveTideCfg : public CSVConfig<SurviveTideVO, SurviveTideCfg> {
public:
    // The steps of each tide, in the order of the file. The keys are the difficulty and the tide's number.
    MultiKeyDictionary<RowList, int, int> DiffAndTideIndexToVoListDictionary;

private:
    void OnRow(const SurviveTideVO& row) override;
    void OnReset() override { DiffAndTideIndexToVoListDictionary.Clear(); }
};

// Health and attack of a creature in one wave of a difficulty.
struct waveToAttributeVO {
    int difficulty = 0;
    int wave = 0;  // the number of the wave in the whole run, from 1
    int roleID = 0;
    float maxHP = 0, attackValue = 0;

    std::string Key() const;
    static void Describe(Fields<waveToAttributeVO>& f);
};

class waveToAttributeCfg : public CSVConfig<waveToAttributeVO, waveToAttributeCfg> {
public:
    // Returns a creature's row for a wave. If there is none, returns the creature's last row in the file.
    const waveToAttributeVO* GetDataOrLastByRole(int difficulty, int wave, int roleId) const;
    const waveToAttributeVO* GetLastDataByRole(int roleId) const;

private:
    void OnRow(const waveToAttributeVO& row) override;
    void OnReset() override;

    MultiKeyDictionary<const waveToAttributeVO*, int, int, int> byDifficultyWaveAndRole_;
    std::unordered_map<int, const waveToAttributeVO*> lastByRole_;
};

// A creature in a pool, from which waves choose at random. All rows with the same id form the pool.
struct PrefabNameRandomPoolVO {
    Text id, prefabName;
    int weight = 0;  // how often the creature is chosen, compared to the others; never if it is below 1

    std::string Key() const;
    static void Describe(Fields<PrefabNameRandomPoolVO>& f);
};

class PrefabNameRandomPoolCfg : public CSVConfig<PrefabNameRandomPoolVO, PrefabNameRandomPoolCfg> {
public:
    const RowList& GetPoolItems(std::string_view id) const { return RowsUnder(pools_, id); }

    // Choose a creature of a pool by weight, or evenly if all weights are 0. An empty pool is logged, and gives null or an empty name.
    const PrefabNameRandomPoolVO* GetRandomVO(std::string_view id) const;
    std::string_view GetRandomPrefabName(std::string_view id) const;

private:
    void OnRow(const PrefabNameRandomPoolVO& row) override;
    void OnReset() override { pools_.clear(); }

    std::map<std::string, RowList, std::less<>> pools_;
};

}  // namespace tallivar
