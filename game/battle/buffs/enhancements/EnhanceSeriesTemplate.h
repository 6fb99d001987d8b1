#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/enums/EnhanceKinds.h"

namespace tallivar {

// Names one enhancement of a series.
struct EnhanceInfo {
    EnhanceSeriesType seT{};
    EnhanceSlotType slT{};
    int i = 0;  // among the extra ones
    float v = 0;
};

// A series with prototypes of its own. The game's series are told by the rows of its modules, and need none of these.
class EnhanceSeriesTemplate {
public:
    static void Describe(Fields<EnhanceSeriesTemplate>& f);

    // The prototype, or null.
    BaseEnhanceTemplate* GetEnhanceFormEnhanceInfo(const EnhanceInfo& info) const;

    AssetRef<Sprite> seriesIcon;
    std::string seriesNameID, seriesVoiceOverID;
    EnhanceSeriesType seriesType{};
    std::map<EnhanceSlotType, std::shared_ptr<BaseEnhanceTemplate>> seriesEnhanceDic;
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> extraEnhance;
};

// The base of enhancements that give one element. There is none yet.
class SingleElementEnhanceTemplate : public BaseEnhanceTemplate {
public:
    static constexpr int maxQualityLevel = 5;

    static void Describe(Fields<SingleElementEnhanceTemplate>& f);
    virtual const std::type_info& ElementType() const = 0;
    virtual const std::type_info& InverseType() const = 0;

    int value = 0, qualityLevel = 0;
};

}  // namespace tallivar
