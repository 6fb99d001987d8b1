#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/GroundSign.h"
#include "game/battle/skills/entities/pools/DamagableSkillEntity.h"
#include "game/common/Marks.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {
namespace {

// Displays a warning for the DelayTransAnimSkillEntity on the same object. The warning fills up during the delay, and an effect replaces it
// at the burst.
class BurstSign final : public Component {
public:
    static void Describe(Fields<BurstSign>& f) {
        f("sign", &BurstSign::sign);
        f("fxID", &BurstSign::fxID).Mark(EffectId);
    }

    Ref<GroundSign> sign;
    std::string fxID;

    void OnCreated() override {
        entity_ = Need<DelayTransAnimSkillEntity>();
        entity_->onBurst.Add(this, &BurstSign::Burst);
    }
    void OnEnabled() override { sign->GetObject().SetActive(true); }
    void OnLate() override { sign->fill = Clamp01(entity_->CurrentTime() / entity_->delay); }

private:
    void Burst() {
        sign->GetObject().SetActive(false);
        FXManager::Play(fxID, GetObject().Position());
    }

    Ref<DelayTransAnimSkillEntity> entity_;
};
REGISTER(BurstSign);

}  // namespace
}  // namespace tallivar
