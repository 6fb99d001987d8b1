/*
 * Holds the profile as one struct that is saved and loaded as a whole. Changes mark the save only
 * if a value really differs or a set gains a new member. The login flag lies outside the struct
 * and is set by loading and by a reset.
 */
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

void PlayerData::Describe(Fields<PlayerData>& f) {
    f("unlockedFunctions", &PlayerData::unlockedFunctions);
    f("SelectedDifficulty", &PlayerData::SelectedDifficulty);
    f("SelectedHAtkSkillID", &PlayerData::SelectedHAtkSkillID);
    f("RandomAgentSkillHeroID", &PlayerData::RandomAgentSkillHeroID);
    f("RandomAgentSkillID", &PlayerData::RandomAgentSkillID);
    f("PendingRandomAgentSkillBuff", &PlayerData::PendingRandomAgentSkillBuff);
    f("DefaultAgentID", &PlayerData::DefaultAgentID);
    f("isCompleteTutorialsLevel", &PlayerData::isCompleteTutorialsLevel);
    f("battleMessageFirstTriggeredSet", &PlayerData::battleMessageFirstTriggeredSet);
}

void PlayerManager::SetTriggerBattleMessage(BattleMessageTriggerType type) {
    if (data_.battleMessageFirstTriggeredSet.insert(type).second) MarkDirty();
}

void PlayerManager::AddUnlockedFunction(GeneralFunctionUnlockType function) {
    if (data_.unlockedFunctions.insert(function).second) MarkDirty();
}

void PlayerManager::ResetToDefaultPlayerData(bool markNeedSave) {
    data_ = {};
    isLogin_ = true;
    if (markNeedSave) MarkDirty();
}

void PlayerManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "PlayerData", data_); }

void PlayerManager::OnDeExpose(const ISaveData& leaf) {
    const Entry entry = ReadEntry(leaf, "PlayerData", data_, "PlayerManager: failed to deserialize PlayerData, using defaults. Error: {0}");
    // Any result other than a complete read replaces whatever is in `data_` with the defaults, and
    // marks them to be saved.
    if (entry != Entry::Read) ResetToDefaultPlayerData(true);
    isLogin_ = true;
}

}  // namespace tallivar
