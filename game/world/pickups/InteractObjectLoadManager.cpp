/*
 * Turns reward records into pickup objects. The record's type selects a template label, the asset
 * is created from that label, and the pickup is then filled by id, by enhancement instance or by
 * amount, depending on which components it has. The overload for several records splits them into
 * single units and calls the other one for each unit.
 */
#include "game/world/pickups/InteractObjectLoadManager.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/Marks.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/loot/RewardData.h"
#include "game/world/pickups/EnhanceItem.h"
#include "game/world/pickups/TokenItem.h"

namespace tallivar {

void InteractObjectLoadManager::InteractTypeToPrefabLabel::Describe(Fields<InteractTypeToPrefabLabel>& f) {
    f("type", &InteractTypeToPrefabLabel::type);
    f("label", &InteractTypeToPrefabLabel::label).Mark(Addressable, "AddressIDs");
}

void InteractObjectLoadManager::Describe(Fields<InteractObjectLoadManager>& f) {
    f.Base<LoadManager>();
    f("interactObjectGroup", &InteractObjectLoadManager::interactObjectGroup).Mark(Addressable, "AddressGroups");
    f("interactObjectLabelsList", &InteractObjectLoadManager::groups_);
    f("typeToPrefabLabels", &InteractObjectLoadManager::typeToPrefabLabels);
}
REGISTER(InteractObjectLoadManager);

const std::string& TallivarGameConfigSetting::MoleExpGroupName() { return InteractObjectLoadManager::instance()->interactObjectGroup; }

SceneObject* InteractObjectLoadManager::CreateInteractObjectByRewardData(RewardData& reward) {
    // The first entry with this type wins, so a later duplicate in the list has no effect.
    const auto kind = std::ranges::find(typeToPrefabLabels, reward.infoType, &InteractTypeToPrefabLabel::type);
    if (kind == typeToPrefabLabels.end()) return nullptr;
    const bool isModule = reward.infoType == RewardInfoType::EnhanceModule;
    // Checked before the asset is created, so that no empty pickup is left over when there is no
    // enhancement to offer.
    if (isModule && !reward.CreatedEnhanceTemplate()) return nullptr;

    SceneObject* object = CreateAsset(kind->label, this);
    BeInteractiveForTake* pickup = object ? object->Get<BeInteractiveForTake>() : nullptr;
    if (!pickup) return object;

    // A module already has its instance in the reward, which the next line sets. Refresh would
    // create a second one from the id.
    if (!isModule && reward.infoType != RewardInfoType::PotentialGear) pickup->Refresh(reward.id);
    if (auto* item = object->Get<EnhanceItem>()) item->SetEnhance(reward.CreatedEnhanceTemplate());
    if (auto* token = object->Get<TokenItem>()) token->addTokenNum = reward.intNum;
    return object;
}

void InteractObjectLoadManager::CreateInteractObjectByRewardData(std::span<RewardData> rewards, FunctionRef<void(SceneObject&)> place) {
    for (const RewardData& reward : rewards) {
        const bool staysWhole = reward.infoType == RewardInfoType::Experience;
        // A coin record with a count of 3 gives three pickups, while 30 experience gives a single
        // orb with an amount of 30. A count of 0 gives no pickup, except for experience, which
        // still gets one.
        for (int i = 0; i < (staysWhole ? 1 : reward.intNum); ++i) {
            RewardData share = staysWhole ? reward : reward.OneOfIt();
            if (SceneObject* object = CreateInteractObjectByRewardData(share)) place(*object);
        }
    }
}

}  // namespace tallivar
