#pragma once

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

// Events of a run that can show a message. Saves contain these numbers.
enum class BattleMessageTriggerType {
    EnterBattle,
    MoleAppeared,
    EliteAppeared,
    FirstBossAppeared,
    SecondBossAppeared,
    FinalBossAppeared,
    FirstBossDefeated,
    SecondBossDefeated,
    FinalBossDefeated,
    EnterSurviveTideNormal,
    EnterSurviveTideFinal,
    PlayerDeadNotRevive,
    ActivePropSelect,
    OpenWinShop,
    SelectedBattlePassQuest,
    AchievementComplete,
    AchievementReward
};
ENUM_NAMES(BattleMessageTriggerType, EnterBattle, MoleAppeared, EliteAppeared, FirstBossAppeared, SecondBossAppeared, FinalBossAppeared,
           FirstBossDefeated, SecondBossDefeated, FinalBossDefeated, EnterSurviveTideNormal, EnterSurviveTideFinal, PlayerDeadNotRevive,
           ActivePropSelect, OpenWinShop, SelectedBattlePassQuest, AchievementComplete, AchievementReward);

}  // namespace tallivar
