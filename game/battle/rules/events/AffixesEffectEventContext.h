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

// The data of an event, for the rules that handle it. The code that raises the event sets the fields that belong to it, and all others stay
// empty. The data is only valid during the event, and the hit, the reward and the commodity that it points to must exist that long. Rules
// may change the hit and the reward.
struct AffixesEffectEventContext {
    // Return the attacker and the victim of the hit. Null if the event has no hit.
    CharacterTotalController* CurrentDamageSource() const;
    CharacterTotalController* CurrentDamageTarget() const;

    // These fields are set separately for each rule that handles the event: the rule's context, the character that has the rule, and the
    // rule's id
    AffixesEffectTriggerContext* triggerContext = nullptr;
    Ref<CharacterTotalController> currenTotal;
    int affixesID = 0;

    // The room and the wave in which the event happens
    Ref<RoomCreateForm> currentRoom;
    int currentWave = 0;

    // The character that the event is about, and what happened to it
    Ref<CharacterTotalController> currentTriggerUnit;
    BeHurtInfo* beHurtInfo = nullptr;
    float recoverHPValue = 0;
    int levelUpPreLevel = 0, levelUpCurrentLevel = 0;
    float addExpNum = 0;
    bool hasChangedMainAttributeInfo = false;
    CharacterStatusType changedMainAttributeType{};
    float changedMainAttributeValue = 0, changedMainAttributeDeltaValue = 0;

    // For events of buffs and rules: what was added or removed
    Ref<BuffEntity> triggerBuff;
    int modifyBuffID = 0, modifyBuffLayer = 0;
    AffixesEffectTriggerContext* fromTriggerContext = nullptr;
    int modifyAffixesID = 0;

    // For events of projectiles. For a projectile that jumps between targets, triggerAffixesID is the id of the rule that created it
    Ref<ProjectileBase> projectile;
    Ref<CharacterCastProjectileComponent> castProjectileComponent;
    int triggerAffixesID = 0;

    // For events of rewards, the shop and enhancements
    RewardData* rewardData = nullptr;
    const CommodityData* purchaseCommodityData = nullptr;
    int consumeShopToken = 0;
    Ref<BaseEnhanceTemplate> currentTriggerEnhance, oldEnhance, newEnhance, beSaleEnhance;

    // For events about an object that was enabled, disabled or moved: that object, and its movement
    Ref<SceneObject> parentGO;
    float parentGOMoveDeltaDistance = 0;
    std::optional<Vec3> parentGOMoveDeltaDirection;
    bool isAddTriggerBehaviourGOTrigger = false;
};

class AffixesEffectEventContextFactory {
public:
    // Returns event data that only contains the current room, if there is one.
    static AffixesEffectEventContext GetBaseContext();
};

}  // namespace tallivar
