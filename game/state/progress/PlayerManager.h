#pragma once

#include <set>

#include "game/config/enums/BattleMessageTriggerType.h"
#include "game/config/enums/HubKinds.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// The player's choices, and what the player has already seen.
struct PlayerData {
    static void Describe(Fields<PlayerData>& f);

    std::set<GeneralFunctionUnlockType> unlockedFunctions;  // places on the square whose unlocking was announced
    int SelectedDifficulty = 1;
    int SelectedHAtkSkillID = 0;  // the special attack that the player has selected

    // The hero and the special attack that were last chosen at random, or 0. If the player accepts them, the next run begins with a bonus
    int RandomAgentSkillHeroID = 0;
    int RandomAgentSkillID = 0;
    bool PendingRandomAgentSkillBuff = false;

    int DefaultAgentID = 1;  // the selected hero
    bool isCompleteTutorialsLevel = false;
    std::set<BattleMessageTriggerType> battleMessageFirstTriggeredSet;
};

// The player's profile. All code can read it, but only this class changes it, so that every change is saved.
class PlayerManager : public GameManagerBase<PlayerManager> {
public:
    const tallivar::PlayerData& PlayerData() const { return data_; }

    // Functions that store what the player has selected
    void SetDefaultAgentID(int id) { Change(data_.DefaultAgentID, id); }
    void SetSelectedDifficulty(int difficulty) { Change(data_.SelectedDifficulty, difficulty); }
    void SetSelectedHAtkSkillID(int id) { Change(data_.SelectedHAtkSkillID, id); }
    void SetRandomAgentSkillHeroID(int id) { Change(data_.RandomAgentSkillHeroID, id); }
    void SetRandomAgentSkillID(int id) { Change(data_.RandomAgentSkillID, id); }
    void SetPendingRandomAgentSkillBuff(bool pending) { Change(data_.PendingRandomAgentSkillBuff, pending); }

    // Functions that remember what the player has seen, because it is only shown once
    void OnCompleteTutorialsLevel() { Change(data_.isCompleteTutorialsLevel, true); }
    bool IsFirstTriggerBattleMessage(BattleMessageTriggerType type) const { return !data_.battleMessageFirstTriggeredSet.contains(type); }
    void SetTriggerBattleMessage(BattleMessageTriggerType type);
    void AddUnlockedFunction(GeneralFunctionUnlockType function);

    void ResetToDefaultPlayerData(bool markNeedSave);

    // Whether the player is logged in. This isn't saved
    bool IsLogin() const { return isLogin_; }
    void SetIsLogin(bool isLogin) { isLogin_ = isLogin; }

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    template <class T>
    void Change(T& member, T value) {
        if (std::exchange(member, value) != value) MarkDirty();
    }

    tallivar::PlayerData data_;
    bool isLogin_ = false;
};

}  // namespace tallivar
