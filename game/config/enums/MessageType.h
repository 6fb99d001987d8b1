#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What the game may have to tell the player. Each has its row in the table of messages.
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

// A box waits for an answer, a tip passes.
enum class MessageShowType { Box, Tips };
ENUM_NAMES(MessageShowType, Box, Tips);

}  // namespace tallivar
