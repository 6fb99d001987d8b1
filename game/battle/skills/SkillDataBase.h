#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

// An asset with settings that an ability names in `baseData`. They have no effect in a fight.
class SkillDataBase final : public Asset {
public:
    static void Describe(Fields<SkillDataBase>& f);

    float cdTime = 0;
    int mpConsume = 0;
};

}  // namespace tallivar
