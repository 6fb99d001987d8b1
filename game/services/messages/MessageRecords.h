#pragma once

// The records of messages: C2S is sent to the server, S2C is the reply. Their fields have the names used in the JSON.
// Records for saves are in PlayerDataMessages.h.

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// Messages about runs
struct StartBattleC2S {};

struct BattleSettlementC2S {
    static void Describe(Fields<BattleSettlementC2S>& f);

    int battleId = 0;
    bool isVictory = false, isBattlePassQuestComplete = false;
};

// Messages about drinks and the slot machine
struct UnlockDrinkC2S {
    static void Describe(Fields<UnlockDrinkC2S>& f);

    int drinkID = 0;
};

struct RandomDrinkS2C {
    static void Describe(Fields<RandomDrinkS2C>& f);

    int resultDrink = 0;
};

struct StartGamblingC2S {};

struct StartGamblingS2C {
    static void Describe(Fields<StartGamblingS2C>& f);

    int id = 0;  // the id of the row with the player's win in the table LaohujiReward
};

// Messages about the battle pass
struct PurchaseBattlePassC2S {
    static void Describe(Fields<PurchaseBattlePassC2S>& f);

    int battlePassID = 0;
};

struct PurchaseBattlePassLevelC2S {
    static void Describe(Fields<PurchaseBattlePassLevelC2S>& f);

    int battlePassID = 0, level = 0;
};

struct RewardBattlePassLevelC2S {
    static void Describe(Fields<RewardBattlePassLevelC2S>& f);

    int battlePassID = 0, level = 0;
    bool isRewardPrime = false;
};

struct QuickRewardBattlePassC2S {
    static void Describe(Fields<QuickRewardBattlePassC2S>& f);

    int battlePassId = 0;
};

struct SetBattlePassQuestC2S {
    static void Describe(Fields<SetBattlePassQuestC2S>& f);

    int battlePassID = 0, questID = 0, progress = 0;
};

// Parallel lists, which may have different lengths if they come from a server.
struct RewardListS2C {
    static void Describe(Fields<RewardListS2C>& f);

    std::vector<StuffType> rewards;
    std::vector<int> ids, amounts;
};
struct RewardBattlePassLevelS2C : RewardListS2C {};
struct QuickRewardBattlePassS2C : RewardListS2C {};

// Messages about the account
struct UserInfoData {
    static void Describe(Fields<UserInfoData>& f);

    std::string nickName, userId, platformId;
    std::optional<std::string> identity;  // JSON; missing until a real name is registered
};

struct LoginC2S {
    static void Describe(Fields<LoginC2S>& f);

    int operateType = 0;
    std::string account, password;
};

struct LoginS2C {
    struct Data {
        static void Describe(Fields<Data>& f);

        std::string token;
        UserInfoData data;
    };

    static void Describe(Fields<LoginS2C>& f);

    std::string code, message;
    Data data;
};

}  // namespace tallivar
