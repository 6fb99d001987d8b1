/*
 * Builds an enhancement's flavour text by inserting its own values into the localised text that
 * its row names, so the enhancement must have a row.
 */
#include "game/ui/battle/cards/CardTexts.h"

#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/config/rows/battle/EnhanceTables.h"

namespace tallivar {

std::string DescribeEnhancement(const BaseEnhanceTemplate& enhancement) {
    const std::vector<std::string> values = enhancement.DescribeExtraStr();
    const std::vector<FormatArgument> arguments(values.begin(), values.end());
    return ToLocalizeStr(enhancement.Define()->describe1ID, std::span(arguments));
}

}  // namespace tallivar
