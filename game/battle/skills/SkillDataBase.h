#pragma once

#include "engine/core/fields/Asset.h"

namespace tallivar {

// Settings that an ability may name as its `baseData`. The fight reads neither.
class SkillDataBase final : public Asset {
public:
    static void Describe(Fields<SkillDataBase>& f);

    float cdTime = 0;
    int mpConsume = 0;
};

}  // namespace tallivar
