#pragma once

#include <memory>

#include "game/config/enums/RunKinds.h"

namespace tallivar {

class BaseEnhanceTemplate;
template <class T>
class Fields;

// An amount of one reward, before it becomes a pickup. Rules can change it when it is created.
struct RewardData {
    RewardData() = default;
    // Creates a reward and reports it to the rules, which can change it. Copies, and rewards that are read from a template, aren't
    // reported.
    RewardData(RewardInfoType infoType, int id, int intNum);
    static void Describe(Fields<RewardData>& f);

    RewardInfoType infoType{};
    int id = 0;  // for a module, its filter in the table RandomTagData; otherwise the id for the pickup's `Refresh`
    int intNum = 0;

    // The enhancement of a module, drawn from the run's pool of enhancements at the first call. Null for all other types.
    const std::shared_ptr<BaseEnhanceTemplate>& CreatedEnhanceTemplate();
    // Returns a reward like this with a count of 1, which will draw an enhancement of its own.
    RewardData OneOfIt() const;

private:
    std::shared_ptr<BaseEnhanceTemplate> createdEnhanceTemplate_;
};

}  // namespace tallivar
