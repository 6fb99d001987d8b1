#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// What a step of the tutorial points at.
enum class TutorialMaskGetRectType {
    None,
    MoveAndDodge,
    ExpBar,
    FirstModule,
    FirstEnhance,
    FirstPurchaseButton,
    TxtShopLevel,
    RepeatModuleShopCommodity,
    ListModule,
    RepeatModuleLockButton,
    TutorialBattleViewEnergyBar,
    ShopEnergyBar,
    RefreshButton,
    SkillButton,
    SurviveTideTime,
    RunawayButton,
    LevelUpGetButton,
    GetBiggerThanTwoModuleFirstPurchaseButton,
    GetMole,
    GetVoidCreature
};
ENUM_NAMES(TutorialMaskGetRectType, None, MoveAndDodge, ExpBar, FirstModule, FirstEnhance, FirstPurchaseButton, TxtShopLevel,
           RepeatModuleShopCommodity, ListModule, RepeatModuleLockButton, TutorialBattleViewEnergyBar, ShopEnergyBar, RefreshButton,
           SkillButton, SurviveTideTime, RunawayButton, LevelUpGetButton, GetBiggerThanTwoModuleFirstPurchaseButton, GetMole,
           GetVoidCreature);

}  // namespace tallivar
