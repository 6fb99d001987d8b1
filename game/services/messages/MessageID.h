#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What the game can ask of a server. The numbers travel.
enum class MessageID {
    None,
    RequestStartBattle,
    RequestUnlockDrink,
    RequestRandomDrink,
    RequestBattleSettlement,
    RequestPurchaseBattlePass,
    RequestPurchaseBattlePassLevel,
    RequestRewardBattlePassLevel,
    RequestQuickRewardBattlePass,
    RequestSetBattlePassQuest,
    RequestStartGambling,
    RequestLogin,
    RequestGetPlayerData,
    PostSavePlayerData
};
ENUM_NAMES(MessageID, None, RequestStartBattle, RequestUnlockDrink, RequestRandomDrink, RequestBattleSettlement, RequestPurchaseBattlePass,
           RequestPurchaseBattlePassLevel, RequestRewardBattlePassLevel, RequestQuickRewardBattlePass, RequestSetBattlePassQuest,
           RequestStartGambling, RequestLogin, RequestGetPlayerData, PostSavePlayerData);

}  // namespace tallivar
