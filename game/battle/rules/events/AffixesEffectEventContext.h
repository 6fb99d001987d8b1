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

// The data of one event, for the rules that handle it. The raiser sets the fields that belong to the event, and all others stay empty. The
// record is only valid during the event, and the hit, the reward and the commodity that it points to must exist that long. Rules may change
// the hit and the reward.
struct AffixesEffectEventContext {
    // The attacker and the victim of the hit. Null if the event has no hit.
    CharacterTotalController* CurrentDamageSource() const;
    CharacterTotalController* CurrentDamageTarget() const;

    // Set by the dispatcher for each rule: its context, the unit that it is attached to, and its id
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

    // Buffs and rules that were added or removed
    Ref<BuffEntity> triggerBuff;
    int modifyBuffID = 0, modifyBuffLayer = 0;
    AffixesEffectTriggerContext* fromTriggerContext = nullptr;
    int modifyAffixesID = 0;

    // Projectiles. For a bouncing one, triggerAffixesID is the rule that created it
    Ref<ProjectileBase> projectile;
    Ref<CharacterCastProjectileComponent> castProjectileComponent;
    int triggerAffixesID = 0;

    // Rewards, the shop and enhancements
    RewardData* rewardData = nullptr;
    const CommodityData* purchaseCommodityData = nullptr;
    int consumeShopToken = 0;
    Ref<BaseEnhanceTemplate> currentTriggerEnhance, oldEnhance, newEnhance, beSaleEnhance;

    // An object that was enabled, disabled or moved
    Ref<SceneObject> parentGO;
    float parentGOMoveDeltaDistance = 0;
    std::optional<Vec3> parentGOMoveDeltaDirection;
    bool isAddTriggerBehaviourGOTrigger = false;
};

class AffixesEffectEventContextFactory {
public:
    // Returns an empty record with the current room, if there is one.
    static AffixesEffectEventContext GetBaseContext();
};

}  // namespace tallivar
