/*
 * Binds the members of the message records to the names they have in JSON, including the records
 * for saves. Each `Describe` passes pairs of a name and a member pointer to the `Fields` object it
 * is given. The names are part of the format shared with the server, so renaming a C++ member must
 * leave its string as it is.
 */
#include "game/services/messages/MessageRecords.h"

#include "engine/core/fields/Fields.h"
#include "game/services/messages/PlayerDataMessages.h"

namespace tallivar {

void BattleSettlementC2S::Describe(Fields<BattleSettlementC2S>& f) {
    f("battleId", &BattleSettlementC2S::battleId);
    f("isVictory", &BattleSettlementC2S::isVictory);
    f("isBattlePassQuestComplete", &BattleSettlementC2S::isBattlePassQuestComplete);
}

void UnlockDrinkC2S::Describe(Fields<UnlockDrinkC2S>& f) { f("drinkID", &UnlockDrinkC2S::drinkID); }

void RandomDrinkS2C::Describe(Fields<RandomDrinkS2C>& f) { f("resultDrink", &RandomDrinkS2C::resultDrink); }

void StartGamblingS2C::Describe(Fields<StartGamblingS2C>& f) { f("id", &StartGamblingS2C::id); }

void PurchaseBattlePassC2S::Describe(Fields<PurchaseBattlePassC2S>& f) { f("battlePassID", &PurchaseBattlePassC2S::battlePassID); }

void PurchaseBattlePassLevelC2S::Describe(Fields<PurchaseBattlePassLevelC2S>& f) {
    f("battlePassID", &PurchaseBattlePassLevelC2S::battlePassID);
    f("level", &PurchaseBattlePassLevelC2S::level);
}

void RewardBattlePassLevelC2S::Describe(Fields<RewardBattlePassLevelC2S>& f) {
    f("battlePassID", &RewardBattlePassLevelC2S::battlePassID);
    f("level", &RewardBattlePassLevelC2S::level);
    f("isRewardPrime", &RewardBattlePassLevelC2S::isRewardPrime);
}

// The name here ends in "Id", while the other battle pass requests use "battlePassID". The two
// spellings are different JSON keys, so they can't be unified on this side alone.
void QuickRewardBattlePassC2S::Describe(Fields<QuickRewardBattlePassC2S>& f) { f("battlePassId", &QuickRewardBattlePassC2S::battlePassId); }

void SetBattlePassQuestC2S::Describe(Fields<SetBattlePassQuestC2S>& f) {
    f("battlePassID", &SetBattlePassQuestC2S::battlePassID);
    f("questID", &SetBattlePassQuestC2S::questID);
    f("progress", &SetBattlePassQuestC2S::progress);
}

// `RewardBattlePassLevelS2C` and `QuickRewardBattlePassS2C` inherit this function and add no
// fields, so a change here alters both replies.
void RewardListS2C::Describe(Fields<RewardListS2C>& f) {
    f("rewards", &RewardListS2C::rewards);
    f("ids", &RewardListS2C::ids);
    f("amounts", &RewardListS2C::amounts);
}

void UserInfoData::Describe(Fields<UserInfoData>& f) {
    f("nickName", &UserInfoData::nickName);
    f("userId", &UserInfoData::userId);
    f("platformId", &UserInfoData::platformId);
    f("identity", &UserInfoData::identity);
}

void LoginC2S::Describe(Fields<LoginC2S>& f) {
    f("operateType", &LoginC2S::operateType);
    f("account", &LoginC2S::account);
    f("password", &LoginC2S::password);
}

// The user's details are nested two levels deep: the nick name in a login reply is at
// `data.data.nickName`, and the token is at `data.token`.
void LoginS2C::Data::Describe(Fields<Data>& f) {
    f("token", &Data::token);
    f("data", &Data::data);
}

void LoginS2C::Describe(Fields<LoginS2C>& f) {
    f("code", &LoginS2C::code);
    f("message", &LoginS2C::message);
    f("data", &LoginS2C::data);
}

// `code` is a 64-bit integer in the two replies about saves but a string in `LoginS2C`, so code
// that checks one can't be reused for the other as it is.
void GetPlayerDataS2C::Describe(Fields<GetPlayerDataS2C>& f) {
    f("code", &GetPlayerDataS2C::code);
    f("message", &GetPlayerDataS2C::message);
    f("blob", &GetPlayerDataS2C::blob);
}

void SavePlayerDataC2S::Describe(Fields<SavePlayerDataC2S>& f) { f("blob", &SavePlayerDataC2S::blob); }

void SavePlayerDataS2C::Describe(Fields<SavePlayerDataS2C>& f) {
    f("code", &SavePlayerDataS2C::code);
    f("message", &SavePlayerDataS2C::message);
}

}  // namespace tallivar
