#pragma once

#include <map>
#include <string>
#include <string_view>

namespace tallivar {

struct EnhanceTemplateVO;

// The damage dealt by one source: an enhancement, a special attack or a type of projectile.
struct DamageDetail {
    const EnhanceTemplateVO* fromEnhanceVo = nullptr;
    int damageDetailID = -1;
    std::string projectileName;
    float damage = 0;
};

// The damage that the hero and the followers have dealt, by source, for the whole run and for the current wave.
class VSDamageDetailManager {
public:
    // Adds damage to the total of its source. The source is the enhancement with this row if there is one, otherwise the id if it is 0 or
    // more, otherwise the projectile's name.
    void AddDamageDetail(const EnhanceTemplateVO* enhance, float damage, int damageDetailID = -1, std::string_view projectileName = {});

    void Init() { detailDic.clear(); }
    void ClearRoundDetail() { roundDetialDic.clear(); }

    std::map<int, DamageDetail> detailDic, roundDetialDic;
};

}  // namespace tallivar
