#pragma once

#include <memory>

#include "game/config/enums/RunKinds.h"

namespace tallivar {

class BaseEnhanceTemplate;
template <class T>
class Fields;

// An amount of one reward, before it becomes a pickup. Rules may rewrite it while it is announced.
struct RewardData {
    RewardData() = default;
    // Announces the new record to the rules. Copies and records read from a template are not announced.
    RewardData(RewardInfoType infoType, int id, int intNum);
    static void Describe(Fields<RewardData>& f);

    RewardInfoType infoType{};
    int id = 0;  // a module's random-tag pool; for the other kinds what the pickup is refreshed with
    int intNum = 0;

    // A module's enhancement, taken from the draw pool at the first call. Null for all other kinds.
    const std::shared_ptr<BaseEnhanceTemplate>& CreatedEnhanceTemplate();
    // A record of count 1 that will draw an enhancement of its own.
    RewardData OneOfIt() const;

private:
    std::shared_ptr<BaseEnhanceTemplate> createdEnhanceTemplate_;
};

}  // namespace tallivar
