/*
 * Gives a number and a name to each target of the tutorial. The values are implicit, so a member
 * added at the end leaves the other numbers as they are, while one in the middle shifts those
 * after it.
 */
#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Things that a step of the tutorial can point at.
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
// The macro can't see the enum's members, so a member added above needs its name in this list too.
ENUM_NAMES(TutorialMaskGetRectType, None, MoveAndDodge, ExpBar, FirstModule, FirstEnhance, FirstPurchaseButton, TxtShopLevel,
           RepeatModuleShopCommodity, ListModule, RepeatModuleLockButton, TutorialBattleViewEnergyBar, ShopEnergyBar, RefreshButton,
           SkillButton, SurviveTideTime, RunawayButton, LevelUpGetButton, GetBiggerThanTwoModuleFirstPurchaseButton, GetMole,
           GetVoidCreature);

}  // namespace tallivar
