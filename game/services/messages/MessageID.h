#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Messages to a server. These numbers are sent.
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
