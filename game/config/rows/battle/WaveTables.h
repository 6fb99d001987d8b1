// Which creatures come in a run, and when.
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

// A whole run: up to three stages, each a row of waves that ends with a boss.
struct BattlePlanVO {
    // Of a whole run. A shorter one has no waves in its later stages.
    static constexpr int stageCount = 3;

    int planID = 0;
    List<int> waveIDStage1, waveIDStage2, waveIDStage3;
    List<int> waveStageToWaveTime1;  // seconds, wave by wave
    List<int> waveStageToWaveTime2;
    List<int> waveStageToWaveTime3;
    int waveBossRewardID1 = 0, waveBossRewardID2 = 0, waveBossRewardID3 = 0;  // the pool of a boss that fell
    int waveRewardID1 = 0, waveRewardID2 = 0, waveRewardID3 = 0;              // and of one left standing
    List<std::string> waveMapName1, waveMapName2, waveMapName3;               // rooms; one of them is drawn
    List<List<int>> waveStageToID, waveStageToTime;                           // the above by stage: always three
    List<List<std::string>> waveStageToMapNameList;                           // these three leave out later stages that have none
    List<int> waveStageToBossReward, waveStageToReward;

    void FromCells(const CSVLine& line);
    static void Describe(Fields<BattlePlanVO>& f);
};

class BattlePlanCfg : public CSVConfig<BattlePlanVO, BattlePlanCfg> {};

// One entry of a wave: which creatures come, when, and how near.
struct BattleWaveVO {
    int id = 0, wave = 0;
    float time = 0;  // seconds into the wave
    Text prefabPoolName;
    int num = 0;
    float minDistance = 0, maxDistance = 0, delay = 0;
    bool appearTogether = false;

    std::string Key() const;
    static void Describe(Fields<BattleWaveVO>& f);
};

class BattleWaveCfg : public CSVConfig<BattleWaveVO, BattleWaveCfg> {
public:
    // In order of time.
    const RowList& GetWaveItems(int waveId) const { return RowsUnder(byWave_, waveId); }

private:
    void OnRow(const BattleWaveVO& row) override;
    void OnReset() override { byWave_.clear(); }

    std::unordered_map<int, RowList> byWave_;
};

// A difficulty that the player may choose.
struct BattleHardLevelVO {
    int difficultyLevel = 0;
    Text icon;
    Text name, des;
    List<int> planID;  // a run draws one of them
    UnlockFormula unlockCondition;
    Text unlockDes;  // shown while it is locked
    bool isShow = false;

    static void Describe(Fields<BattleHardLevelVO>& f);
};

class BattleHardLevelCfg : public CSVConfig<BattleHardLevelVO, BattleHardLevelCfg> {};

// One step of the tide that may follow a boss.
struct SurviveTideVO {
    int difficulty = 0;
    int tideIndex = 0;  // from 1
    float time = 0;
    float attackAddRate = 0, hpAddRate = 0;  // multiplied with those of all steps before
    float speedAddRate = 0, effectAddValue = 0;
    Text enemyPrefabName;
    int uiStateIndex = 0;  // from 1

    std::string Key() const;
    static void Describe(Fields<SurviveTideVO>& f);
};

class SurviveTideCfg : public CSVConfig<SurviveTideVO, SurviveTideCfg> {
public:
    // Each tide's steps in the order of the file.
    MultiKeyDictionary<RowList, int, int> DiffAndTideIndexToVoListDictionary;

private:
    void OnRow(const SurviveTideVO& row) override;
    void OnReset() override { DiffAndTideIndexToVoListDictionary.Clear(); }
};

// What a creature can take and deal in one wave of one difficulty.
struct waveToAttributeVO {
    int difficulty = 0;
    int wave = 0;  // from 1
    int roleID = 0;
    float maxHP = 0, attackValue = 0;

    std::string Key() const;
    static void Describe(Fields<waveToAttributeVO>& f);
};

class waveToAttributeCfg : public CSVConfig<waveToAttributeVO, waveToAttributeCfg> {
public:
    // Where a wave has no row, the creature's last one in the file serves.
    const waveToAttributeVO* GetDataOrLastByRole(int difficulty, int wave, int roleId) const;
    const waveToAttributeVO* GetLastDataByRole(int roleId) const;

private:
    void OnRow(const waveToAttributeVO& row) override;
    void OnReset() override;

    MultiKeyDictionary<const waveToAttributeVO*, int, int, int> byDifficultyWaveAndRole_;
    std::unordered_map<int, const waveToAttributeVO*> lastByRole_;
};

// One creature in a pool. The rows with the same id are the pool.
struct PrefabNameRandomPoolVO {
    Text id, prefabName;
    int weight = 0;  // below 1 it is never drawn

    std::string Key() const;
    static void Describe(Fields<PrefabNameRandomPoolVO>& f);
};

class PrefabNameRandomPoolCfg : public CSVConfig<PrefabNameRandomPoolVO, PrefabNameRandomPoolCfg> {
public:
    const RowList& GetPoolItems(std::string_view id) const { return RowsUnder(pools_, id); }

    // By weight, or evenly if all weights are 0. A pool without rows is logged, and answers null or an empty name.
    const PrefabNameRandomPoolVO* GetRandomVO(std::string_view id) const;
    std::string_view GetRandomPrefabName(std::string_view id) const;

private:
    void OnRow(const PrefabNameRandomPoolVO& row) override;
    void OnReset() override { pools_.clear(); }

    std::map<std::string, RowList, std::less<>> pools_;
};

}  // namespace tallivar
