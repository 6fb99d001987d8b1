#pragma once

#include <map>
#include <vector>

#include "engine/core/fields/EnumNames.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/TutorialMaskGetRectType.h"

namespace tallivar {

template <class T>
class Fields;

// The moments at which the tutorial explains something.
enum class TutorialType {
    EnterBattle,
    MoveAndDodge,
    RefreshEnemy,
    DropExp,
    LevelUp,
    FirstShop,
    FirstIntroduceModule,
    FirstIntroduceEnhance,
    FirstPurchaseBunEnhance,
    FirstIntroduceShopLevel,
    FirstIntroduceRepeatModule,
    FirstIntroduceModuleList,
    DoNotSellModule,
    FirstIntroduceLockButton,
    FirstIntroduceBattleViewEnergy,
    FirstIntroduceMole,
    SecondShop,
    AllShopCommodityPurchased,
    FirstTripleModule,
    FirstBossAppear,
    FirstIntroduceSkill,
    ThirdShop,
    FirstTimeSurviveTide,
    FirstTimeIntroduceRunAwayButton,
    ReturnBase,
    GetBiggerThanTwoModuleFirstPurchaseButton,
    DoNotContinue,
    BossDead
};
ENUM_NAMES(TutorialType, EnterBattle, MoveAndDodge, RefreshEnemy, DropExp, LevelUp, FirstShop, FirstIntroduceModule, FirstIntroduceEnhance,
           FirstPurchaseBunEnhance, FirstIntroduceShopLevel, FirstIntroduceRepeatModule, FirstIntroduceModuleList, DoNotSellModule,
           FirstIntroduceLockButton, FirstIntroduceBattleViewEnergy, FirstIntroduceMole, SecondShop, AllShopCommodityPurchased,
           FirstTripleModule, FirstBossAppear, FirstIntroduceSkill, ThirdShop, FirstTimeSurviveTide, FirstTimeIntroduceRunAwayButton,
           ReturnBase, GetBiggerThanTwoModuleFirstPurchaseButton, DoNotContinue, BossDead);

// A message over the darkened screen.
struct TutorialStep {
    static void Describe(Fields<TutorialStep>& f);

    int battleMessageID = 0;
    TutorialMaskGetRectType getRectType = TutorialMaskGetRectType::None;
    // Whether the player has to do what the step points at, such as buying an offer, to end the step. Otherwise any press ends it.
    bool clickMask = false;
};

class TutorialDataManager : public AssetSingleton<TutorialDataManager> {
public:
    static void Describe(Fields<TutorialDataManager>& f);

    // Returns the steps for a type. For a type without an entry, it returns an empty list and logs an error.
    std::vector<TutorialStep> GetTutorialData(TutorialType type) const;

    std::map<TutorialType, std::vector<TutorialStep>> tutorialDataDic;
    // The offers in the tutorial's first two shops, as ids of the table RandomStuffData. The last slot gets the Lucky Bun, which the shop
    // offers if a draw finds nothing.
    std::vector<int> firstOffers;
};

}  // namespace tallivar
