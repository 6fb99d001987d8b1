// Enumerations of the rule editor. The game doesn't use them.
#pragma once

namespace tallivar {

enum class AffixesEffectType { AttributeBoots, ExtraAttributeBoots, Trigger };
enum class AffixesTriggerEffectType { AddBuff, CreateSameItem, SetSelfStatus, CreateRewardBox };
enum class AffixesEffectStatusBootsType { Add, Multi };
enum class AffixesEffectActionType { SetSelfStatus, CreateRewardBox, CreateSameItem, AddRefreshShopMaxTimes };
enum class AffixesEffectConditionType { CheckSelfTotal, CheckRoomType, CheckCreateItemType };
enum class AffixesEffectCheckSelfTotalType { CharacterStatus };
enum class ConditionRelation { And, Or };

}  // namespace tallivar
