#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Messages to the player. Each has a row in the table of messages.
enum class MessageType {
    Normal,
    UpgradeOrActiveTalentCostShortage,
    UserExit,
    GameExit,
    CoverSaveWarning,
    ManageAccountTips,
    FodderShortageTips,
    TokenShortageTips,
    NeedPurchaseBattlePassTips,
    PurchaseCostNotEnough,
    BattlePassLevelNotEnough,
    CostEnergyNotEnough,
    CommonInCD,
    AlreadRewarded,
    TodayAlreadyStuffGambling,
    TodayAlreadyAdGambling,
    NetworkError,
    ServerError,
    ReconnectBattle,
    ShopPurchaseNeedSelectTarget,
    CurrentUnavailable,
    PurchaseBattlePassLevelTips,
    LaoHuJiGachaCountReachedMax,
    LaoHuJiGachaCountReachedMin,
    SettingsAreUnavailableDuringCutscenes
};
ENUM_NAMES(MessageType, Normal, UpgradeOrActiveTalentCostShortage, UserExit, GameExit, CoverSaveWarning, ManageAccountTips,
           FodderShortageTips, TokenShortageTips, NeedPurchaseBattlePassTips, PurchaseCostNotEnough, BattlePassLevelNotEnough,
           CostEnergyNotEnough, CommonInCD, AlreadRewarded, TodayAlreadyStuffGambling, TodayAlreadyAdGambling, NetworkError, ServerError,
           ReconnectBattle, ShopPurchaseNeedSelectTarget, CurrentUnavailable, PurchaseBattlePassLevelTips, LaoHuJiGachaCountReachedMax,
           LaoHuJiGachaCountReachedMin, SettingsAreUnavailableDuringCutscenes);

// How a message is shown. A box waits for the player's answer, a tip disappears by itself.
enum class MessageShowType { Box, Tips };
ENUM_NAMES(MessageShowType, Box, Tips);

}  // namespace tallivar
