#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class AffixesEffectTriggerContext;
class BaseEnhanceTemplate;
class BuffEntity;
class CharacterCastProjectileComponent;
class CharacterTotalController;
class ProjectileBase;
class RoomCreateForm;
class SceneObject;
struct BeHurtInfo;
struct CommodityData;
struct RewardData;
enum class CharacterStatusType;

// The facts of one event, as the rules see them. The raiser fills what its event defines; the rest stays empty. It lasts for the raise,
// and so must the hit, the reward and the commodity that it points at. Rules may change the first two.
struct AffixesEffectEventContext {
    // The attacker and the victim of the hit; none without one.
    CharacterTotalController* CurrentDamageSource() const;
    CharacterTotalController* CurrentDamageTarget() const;

    // Filled by the dispatcher, for each rule: its context, the unit that it is attached to, and its id
    AffixesEffectTriggerContext* triggerContext = nullptr;
    Ref<CharacterTotalController> currenTotal;
    int affixesID = 0;

    // Where and when
    Ref<RoomCreateForm> currentRoom;
    int currentWave = 0;

    // The unit that the event is about, and what happened to it
    Ref<CharacterTotalController> currentTriggerUnit;
    BeHurtInfo* beHurtInfo = nullptr;
    float recoverHPValue = 0;
    int levelUpPreLevel = 0, levelUpCurrentLevel = 0;
    float addExpNum = 0;
    bool hasChangedMainAttributeInfo = false;
    CharacterStatusType changedMainAttributeType{};
    float changedMainAttributeValue = 0, changedMainAttributeDeltaValue = 0;

    // Buffs and rules that come and go
    Ref<BuffEntity> triggerBuff;
    int modifyBuffID = 0, modifyBuffLayer = 0;
    AffixesEffectTriggerContext* fromTriggerContext = nullptr;
    int modifyAffixesID = 0;

    // Projectiles. A bouncing one tells the rule that made it
    Ref<ProjectileBase> projectile;
    Ref<CharacterCastProjectileComponent> castProjectileComponent;
    int triggerAffixesID = 0;

    // Rewards, the shop and enhancements
    RewardData* rewardData = nullptr;
    const CommodityData* purchaseCommodityData = nullptr;
    int consumeShopToken = 0;
    Ref<BaseEnhanceTemplate> currentTriggerEnhance, oldEnhance, newEnhance, beSaleEnhance;

    // An object that was switched or has moved
    Ref<SceneObject> parentGO;
    float parentGOMoveDeltaDistance = 0;
    std::optional<Vec3> parentGOMoveDeltaDirection;
    bool isAddTriggerBehaviourGOTrigger = false;
};

class AffixesEffectEventContextFactory {
public:
    // An empty record with the current room, if there is one.
    static AffixesEffectEventContext GetBaseContext();
};

}  // namespace tallivar
