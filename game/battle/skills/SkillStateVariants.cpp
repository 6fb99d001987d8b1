// Behaviours for skills with several states, and one that releases a skill with a single call.
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"

namespace tallivar {
namespace {

// Continues a release that an earlier state has entered.
struct SkillReleaseKeepStateBehaviour final : SkillStateBehaviour {
    SkillReleaseKeepStateBehaviour() : SkillStateBehaviour({.prepares = false, .entersRelease = false, .holdsRelease = true}) {}
};
REGISTER(SkillReleaseKeepStateBehaviour);

// Continues a skill that was prepared but not released yet.
struct SkillPrepareKeepStateBehaviour final : SkillStateBehaviour {
    SkillPrepareKeepStateBehaviour() : SkillStateBehaviour({.prepares = false, .entersRelease = false}) {}
};
REGISTER(SkillPrepareKeepStateBehaviour);

// Releases a skill that an earlier state has prepared.
struct SkillReleaseStateBehaviour final : SkillStateBehaviour {
    SkillReleaseStateBehaviour() : SkillStateBehaviour({.prepares = false}) {}
};
REGISTER(SkillReleaseStateBehaviour);

// Both wait until the ability calls its `skillTrigger1`.
struct SkillWaitBehaviour final : SkillStateBehaviour {
    SkillWaitBehaviour() : SkillStateBehaviour({.waits = true}) {}
};
REGISTER(SkillWaitBehaviour);

struct SkillWaitOnlyUpdateBehaviour final : SkillStateBehaviour {
    SkillWaitOnlyUpdateBehaviour()
        : SkillStateBehaviour({.prepares = false, .entersRelease = false, .holdsRelease = true, .waits = true}) {}
};
REGISTER(SkillWaitOnlyUpdateBehaviour);

// Releases a skill with a single call, once each time the state is entered. The state needs no tag.
class SkillSimpleReleaseBehaviour final : public BaseStateBehaviour {
public:
    static void Describe(Fields<SkillSimpleReleaseBehaviour>& f) {
        f("skillID", &SkillSimpleReleaseBehaviour::skillID);
        f("normalizedTime", &SkillSimpleReleaseBehaviour::normalizedTime);
    }

    std::string skillID;
    StateTime normalizedTime;

private:
    void Enter() override { dueAt_ = Machine().TimeOf(normalizedTime, Layer()); }

    void Update() override {
        if (!dueAt_ || State().normalisedTime <= *dueAt_ || !Total().skillManager) return;
        dueAt_.reset();
        if (auto* skill = dynamic_cast<ISimpleReleasable*>(Total().skillManager->GetSkillAbility(skillID))) skill->SimpleRelease();
    }

    std::optional<float> dueAt_;
};
REGISTER(SkillSimpleReleaseBehaviour);

}  // namespace
}  // namespace tallivar
