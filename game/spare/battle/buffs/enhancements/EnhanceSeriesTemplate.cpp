/*
 * Finds the prototype of an enhancement within one series. Extras come from a list by position,
 * and the other slot types come from a map by key. An info that matches no entry gives null, so
 * callers must test the result.
 */
#include "game/spare/battle/buffs/enhancements/EnhanceSeriesTemplate.h"

#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"

namespace tallivar {

void EnhanceSeriesTemplate::Describe(Fields<EnhanceSeriesTemplate>& f) {
    f("seriesIcon", &EnhanceSeriesTemplate::seriesIcon);
    f("seriesNameID", &EnhanceSeriesTemplate::seriesNameID);
    f("seriesVoiceOverID", &EnhanceSeriesTemplate::seriesVoiceOverID);
    f("seriesType", &EnhanceSeriesTemplate::seriesType);
    f("seriesEnhanceDic", &EnhanceSeriesTemplate::seriesEnhanceDic);
    f("extraEnhance", &EnhanceSeriesTemplate::extraEnhance);
}
REGISTER(EnhanceSeriesTemplate);

BaseEnhanceTemplate* EnhanceSeriesTemplate::GetEnhanceFormEnhanceInfo(const EnhanceInfo& info) const {
    // Extras share one slot type, so only the index tells them apart. With two extras, 0 and 1
    // give an entry, while -1 and 2 give null.
    if (info.slT == EnhanceSlotType::extra) return info.i >= 0 && info.i < std::ssize(extraEnhance) ? extraEnhance[info.i].get() : nullptr;
    const auto found = seriesEnhanceDic.find(info.slT);
    // The template's shared pointer keeps ownership, so the caller must not delete the result.
    return found == seriesEnhanceDic.end() ? nullptr : found->second.get();
}

void SingleElementEnhanceTemplate::Describe(Fields<SingleElementEnhanceTemplate>& f) {
    f.Base<BaseEnhanceTemplate>();
    f("value", &SingleElementEnhanceTemplate::value);
    f("qualityLevel", &SingleElementEnhanceTemplate::qualityLevel);
}

}  // namespace tallivar
