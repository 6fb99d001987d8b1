// Types with a fixed layout in binary tables. All other described records use the reflection form. This is the same array of fields, but
// the reader also accepts a map of names, reads nil as the zero value, and doesn't count the record as a level of nesting.
#pragma once

#include <typeinfo>

#include "game/config/rows/LanguageTables.h"
#include "game/config/rows/NoticeTables.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/config/rows/hub/HubTables.h"

namespace tallivar {

template <class... Types>
struct TypeSet {
    static constexpr std::size_t size = sizeof...(Types);
    template <class T>
    static constexpr bool has = OneOf<T, Types...>;
    static bool Has(const std::type_info& type) { return ((type == typeid(Types)) || ...); }
};

using FixedLayoutTypes = TypeSet<
    // Lists
    List<AchievementTag>, List<EnhanceTag>, List<StuffType>, List<UnlockAtom>, List<UnlockGroup>, List<EnhanceSeriesType>, List<List<int>>,
    List<RandomData>, List<CandyVO::AddStatusInfo>, List<RewardDataVO::RewardInfo>, List<ShopRefreshDataVO::ShopSlotRule>,
    List<List<std::string>>,
    // Enums
    AchievementTag, AchievementType, CharacterStatusType, EnhanceTag, LanguageId, ReviveType, RewardInfoType, EnhanceSlotType,
    GeneralFunctionUnlockType, MessageShowType, MessageType, PurchaseType, StuffType, CompareOp, UnlockCondType, EnhanceSeriesType,
    QualityType, HandbookType,
    // Rows
    AchievementVO, AffixesVO, AgentSkillVO, AgentVO, AttributeLimitRangeVO, AuttributeVO, BattleHardLevelVO, BattleMessageVO,
    BattlePassQuestVO, BattlePassRewardVO, BattlePassVO, BattlePlanVO, BattleTipsVO, BattleWaveVO, BuffVO, CandyRandomPoolVO, CandyVO,
    CommodityVO, DrinkCollectionVO, DrinkVO, EnhanceEchoVO, EnhanceRandomPoolVO, EnhanceTemplateVO, EnumToLocalizationVO,
    FirstTimeUnlockShowVO, FodderVO, GiftPackageVO, HandbookEnhanceTagSortVO, HandbookVO, LaohujiRewardVO, LevelGrowVO, LevelUpNeedVO,
    Localize_VO, LotteryBoxRandomPoolVO, MainAttributeTransVO, MedicinePackVO, MedicineRandomPoolVO, MessageVO, PrefabNameRandomPoolVO,
    RandomStuffDataVO, RandomTagDataVO, ReviveVO, RewardDataVO, RoleAuttributeVO, SceneVO, ShopRefreshDataVO, ShopTokenWaveToBaseValueVO,
    SurviveTideVO, TalentSetVO, TalentVO, TokenVO, waveToAttributeVO, LanguageVO, LocalizeVO,
    // Parts of rows
    RandomData, CandyVO::AddStatusInfo, RewardDataVO::RewardInfo, ShopRefreshDataVO::ShopSlotRule, UnlockFormula, UnlockAtom, UnlockGroup,
    TagFilter, I18n>;

// Rows and parts of rows that are always present in a binary file: nil isn't allowed in their place.
using ValueRecordTypes = TypeSet<LanguageVO, LocalizeVO, UnlockGroup, UnlockAtom>;

}  // namespace tallivar
