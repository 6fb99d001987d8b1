#include "game/battle/skills/props/ActivePropBase.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateEffectBase.h"
#include "game/battle/buffs/enhancements/descriptions/AffixCollectionVariableProvider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/config/enums/MessageType.h"
#include "game/config/settings/Prototypes.h"

namespace tallivar {

void ActivePropBase::Describe(Fields<ActivePropBase>& f) {
    f("id", &ActivePropBase::id);
    f("icon", &ActivePropBase::icon);
    f("cdTime", &ActivePropBase::cdTime);
    f("startWithCD", &ActivePropBase::startWithCD);
    f("maxCharges", &ActivePropBase::maxCharges);
    f("useCostEnergy", &ActivePropBase::useCostEnergy);
    f("disableUseBuffIDList", &ActivePropBase::disableUseBuffIDList).Mark(PrototypeIn, "buffs");
    f("stringFormatDatas", &ActivePropBase::stringFormatDatas);
}
REGISTER(ActivePropBase);

void ActivePropBase::Init(CharacterTotalController& owner) {
    total = owner;
    charges_.Start(ChargeRule(), startWithCD, startWithCD ? Charges::Now() : -cdTime);
}

void ActivePropBase::SetEnhance(AddEffectEnhanceTemplate* enhance) { fromEnhance_ = enhance; }

bool ActivePropBase::CheckCanUseByBuff(bool showTip) const {
    const auto isHeld = [this](int buffID) {
        return buffID > 0 && total && total->buffManager && total->buffManager->HasBuffEntity(buffID);
    };
    if (std::ranges::none_of(disableUseBuffIDList, isHeld)) return true;
    if (showTip) RefusePress(Ref(this), MessageType::CurrentUnavailable);
    return false;
}

void ActivePropBase::UseProp() {
    if (!CheckCanUseByBuff(true) || !charges_.CanSpend(ChargeRule()) || !TryPayTokens(useCostEnergy)) return;
    charges_.Spend(ChargeRule());
    if (total) Act();
}

void ActivePropBase::CopyCommonStateFrom(const ActivePropBase& other) {
    icon = other.icon;
    cdTime = other.cdTime;
    startWithCD = other.startWithCD;
    maxCharges = other.maxCharges;
    useCostEnergy = other.useCostEnergy;
    disableUseBuffIDList = other.disableUseBuffIDList;
    stringFormatDatas = other.stringFormatDatas;
    charges_ = other.charges_;
    fromEnhance_ = other.fromEnhance_;
    description_ = {};
}

std::vector<std::string> ActivePropBase::GetFormattedStrings(const Localizer& localize, const EffectPlayer& playEffect) {
    if (stringFormatDatas.empty()) return {};
    AffixCollectionVariableProvider variables;
    if (fromEnhance_) {
        for (const auto* effect : fromEnhance_->EffectsOf<EnhanceTemplateEffectBase>()) variables.AddRulesOf(*effect);
    }
    return description_.Evaluate(stringFormatDatas, variables, localize, playEffect);
}

}  // namespace tallivar
