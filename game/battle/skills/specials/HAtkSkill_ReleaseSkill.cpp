/*
 * Ties a special attack to the release of one of the hero's abilities. ReleaseStart only asks for
 * the ability; the base class's own release step waits until the ability reports that its release
 * begins. The shape variant also listens for the release's end, counts down in HandleUpdate and
 * then changes the hero back.
 */
#include "game/battle/skills/specials/HAtkSkill_ReleaseSkill.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"

namespace tallivar {
namespace {

// Releases an ability that changes the hero to the emotion shape, and changes back to the normal shape some time after the release.
class HAtkSkill_SwtichShape final : public HAtkSkill_ReleaseSkill {
public:
    static void Describe(Fields<HAtkSkill_SwtichShape>& f) {
        f.Base<HAtkSkillBase>();
        f("switchShapeSkillName", &HAtkSkill_SwtichShape::skillName);
        f("totalTime", &HAtkSkill_SwtichShape::totalTime_);
    }

    void Init(CharacterTotalController& owner) override {
        HAtkSkill_ReleaseSkill::Init(owner);
        if (SkillAbility* ability = FindAbility(skillName)) releaseEnds_ = ability->onReleaseExit.Add([this] { timeLeft_ = totalTime_; });
    }

    void HandleUpdate(float deltaTime) override {
        if (!timeLeft_) return;
        *timeLeft_ -= deltaTime;
        if (*timeLeft_ > 0) return;
        // Cleared first, so that the change back happens once per countdown. With totalTime_ 5 and
        // updates of 2, timeLeft_ goes 3, 1, -1, and the third update gets here.
        timeLeft_.reset();
        auto* const hero = dynamic_cast<EmotionCharacterTotalController*>(Total());
        if (!hero) return;
        hero->SetSwitchState(false, true);
        hero->CheckToEmotionShape();
    }

private:
    float totalTime_ = 0;
    std::optional<float> timeLeft_ = 0;  // 0 so that each run starts in the normal shape
    Subscription releaseEnds_;
};
REGISTER(HAtkSkill_SwtichShape);

}  // namespace

void HAtkSkill_ReleaseSkill::Describe(Fields<HAtkSkill_ReleaseSkill>& f) {
    f.Base<HAtkSkillBase>();
    f("skillName", &HAtkSkill_ReleaseSkill::skillName);
}
REGISTER(HAtkSkill_ReleaseSkill);

void HAtkSkill_ReleaseSkill::Init(CharacterTotalController& owner) {
    HAtkSkillBase::Init(owner);
    // Names the base class's version, because the virtual one would release the ability again from
    // within its own release.
    if (SkillAbility* ability = FindAbility(skillName)) releases_ = ability->onReleaseEnter.Add([this] { HAtkSkillBase::ReleaseStart(); });
}

}  // namespace tallivar
