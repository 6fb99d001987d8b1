#include <string>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"

namespace tallivar {

namespace {

// The hurt body of a training dummy. In addition to the number of each hit, it shows the total damage.
class SummingBeDamagedBattleComponent final : public BeDamagedBattleComponent {
public:
    static void Describe(Fields<SummingBeDamagedBattleComponent>& f) {
        f.Base<BeDamagedBattleComponent>();
        f("styleKey", &SummingBeDamagedBattleComponent::styleKey);
        f("sum", &SummingBeDamagedBattleComponent::sum);
    }

    std::string styleKey;  // style of the number for the total
    float sum = 0;

    void Reset() override { sum = 0; }

private:
    void ShowDamage(const BeHurtInfo& info, Vec3 position) override {
        BeDamagedBattleComponent::ShowDamage(info, position);
        sum += info.damageInfo.FinalDamage();
        if (TallivarEffectManager* displays = TallivarEffectManager::CurrentInstance())
            displays->ShowNum(position, FloorToInt(sum), styleKey);
    }
};
REGISTER(SummingBeDamagedBattleComponent);

}  // namespace

}  // namespace tallivar
