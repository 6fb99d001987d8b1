#include "game/run/loot/RewardData.h"

#include "engine/core/fields/Fields.h"
#include "game/run/loot/RewardManager.h"
#include "game/run/loot/VSShopController.h"

namespace tallivar {

RewardData::RewardData(RewardInfoType infoType, int id, int intNum) : infoType(infoType), id(id), intNum(intNum) {
    RewardManager::OnCreateItem(*this);
}

void RewardData::Describe(Fields<RewardData>& f) {
    f("infoType", &RewardData::infoType);
    f("id", &RewardData::id);
    f("intNum", &RewardData::intNum);
}

const std::shared_ptr<BaseEnhanceTemplate>& RewardData::CreatedEnhanceTemplate() {
    if (infoType == RewardInfoType::EnhanceModule && !createdEnhanceTemplate_) {
        createdEnhanceTemplate_ = EnhanceUtility::GetEnhanceTemplateByPoolID(id);
    }
    return createdEnhanceTemplate_;
}

RewardData RewardData::OneOfIt() const {
    RewardData one;
    one.infoType = infoType;
    one.id = id;
    one.intNum = 1;
    return one;
}

}  // namespace tallivar
