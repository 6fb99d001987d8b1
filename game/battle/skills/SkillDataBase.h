#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

// Settings to which an ability can refer as `baseData`. They have no effect in a fight.
class SkillDataBase final : public Asset {
public:
    static void Describe(Fields<SkillDataBase>& f);

    float cdTime = 0;
    int mpConsume = 0;
};

}  // namespace tallivar
