#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/states/WalkStateBehaviour.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillArgs.h"
#include "game/battle/skills/abilities/SkillPlaces.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"
#include "game/battle/skills/entities/LoadBoundEntity.h"
#include "game/common/Marks.h"

namespace tallivar {
namespace {

struct ReleaseNormalizedTime {
    static void Describe(Fields<ReleaseNormalizedTime>& f) {
        f("normalizedTime", &ReleaseNormalizedTime::normalizedTime);
        f("entityID", &ReleaseNormalizedTime::entityID).Mark(SkillEntityId);
        f("pointKey", &ReleaseNormalizedTime::pointKey);
    }

    float normalizedTime = 0;  // within the release range
    std::string entityID, pointKey;
    bool isReleased = false;
};

// Releases the main entity first, and then others, each at its own time and attachment point.
class MultiReleaseSkillAbility : public ReleaseFlyPropSkillAbility {
public:
    static void Describe(Fields<MultiReleaseSkillAbility>& f) {
        f.Base<ReleaseFlyPropSkillAbility>();
        f("releaseArr", &MultiReleaseSkillAbility::releases_);
    }

    bool PrepareSkill(const SkillArgs& args) override {
        for (ReleaseNormalizedTime& release : releases_) release.isReleased = false;
        return ReleaseFlyPropSkillAbility::PrepareSkill(args);
    }

    void ReleaseUpdate(const SkillArgs& args) override { ReleaseUntil(args.RangeProgress()); }

    // Releases what is left at once, so that a dodge costs nothing of the skill, and a long frame neither. After an interruption nothing
    // more comes.
    void ReleaseExit(const SkillArgs& args) override {
        if (!args.interrupted) ReleaseUntil(1);
        ReleaseFlyPropSkillAbility::ReleaseExit(args);
    }

private:
    void ReleaseUntil(float progress) {
        for (ReleaseNormalizedTime& release : releases_) {
            if (progress < release.normalizedTime || std::exchange(release.isReleased, true)) continue;
            ReleaseEntity(total.Get(), LoadBoundEntity(release.entityID, this), OwnersPoint(*this, release.pointKey));
        }
    }

    std::vector<ReleaseNormalizedTime> releases_;
};
REGISTER(MultiReleaseSkillAbility);

// Repeats the releases of MultiReleaseSkillAbility several times while the owner walks. The series ends if the next state isn't an idle
// state.
class MultiReleaseKeepSkillAbility final : public MultiReleaseSkillAbility {
public:
    static void Describe(Fields<MultiReleaseKeepSkillAbility>& f) {
        f.Base<MultiReleaseSkillAbility>();
        f("keepTime", &MultiReleaseKeepSkillAbility::passes_);
    }

    SkillType Type() const override { return SkillType::ReleaseKeep; }

    bool CheckSkill() override {
        passesDone_ = 0;
        return MultiReleaseSkillAbility::CheckSkill();
    }

    void AnimUpdate(const SkillArgs& args) override { WalkStateBehaviour::SetVelocity(*total, args.state, args.layer); }

    void AnimExit(const SkillArgs& args) override {
        MultiReleaseSkillAbility::AnimExit(args);
        if (++passesDone_ >= passes_ || args.interrupted || !args.machine) return;
        if (args.machine->Next(args.layer).IsTagged("idle")) args.machine->Play(args.state.path, args.layer);
    }

private:
    int passes_ = 1, passesDone_ = 0;
};
REGISTER(MultiReleaseKeepSkillAbility);

}  // namespace
}  // namespace tallivar
