#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// The messages that the game can send to a server. The server receives these numbers, so they must not change.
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
