#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/enums/EnhanceKinds.h"

namespace tallivar {

// Identifies an enhancement of a series, such as Anger.
struct EnhanceInfo {
    EnhanceSeriesType seT{};
    EnhanceSlotType slT{};
    int i = 0;  // the index in the series' `extraEnhance`, if `slT` is `extra`
    float v = 0;
};

// A series of enhancements with its own prototypes. The game doesn't use this, because its series are defined by the table rows of the
// modules.
class EnhanceSeriesTemplate {
public:
    static void Describe(Fields<EnhanceSeriesTemplate>& f);

    // Returns the prototype of the enhancement that `info` identifies, or null. Heroes get copies of it.
    BaseEnhanceTemplate* GetEnhanceFormEnhanceInfo(const EnhanceInfo& info) const;

    AssetRef<Sprite> seriesIcon;
    std::string seriesNameID, seriesVoiceOverID;
    EnhanceSeriesType seriesType{};
    std::map<EnhanceSlotType, std::shared_ptr<BaseEnhanceTemplate>> seriesEnhanceDic;
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> extraEnhance;
};

// Base of enhancements that add a single elemental effect (`ElementForm`) to the hero's hits. There are none yet.
class SingleElementEnhanceTemplate : public BaseEnhanceTemplate {
public:
    static constexpr int maxQualityLevel = 5;

    static void Describe(Fields<SingleElementEnhanceTemplate>& f);
    virtual const std::type_info& ElementType() const = 0;
    virtual const std::type_info& InverseType() const = 0;

    int value = 0, qualityLevel = 0;
};

}  // namespace tallivar
