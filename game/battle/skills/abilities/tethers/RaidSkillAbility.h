#pragma once

#include <memory>
#include <string>

#include "engine/core/Math.h"
#include "game/assets/Loan.h"
#include "game/battle/character/motion/LayerHandles.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/common/Numerics.h"

namespace tallivar {

class CharacterTotalController;
class SceneObject;
struct SkillArgs;

// A grappling dash. It throws a chain at a target that its caller has chosen, holds that target still, and pulls its owner there.
class RaidSkillAbility final : public ReleaseSkillAbility {
public:
    // Its machine's value follows these. The chain ends the first.
    enum class Phase { Thrown = 1, Pulling, Arrived, Ended };

    static void Describe(Fields<RaidSkillAbility>& f);

    Loan<CharacterTotalController> TargetTotal;  // without one it refuses
    float maxRange = 20;                         // for the code that chooses the target
    std::string pointID;                         // where the chain starts
    std::string raidEntityId;                    // the chain of the emotion shape
    FloatNumeric dodogTargetTime{0.15f};         // how long the pull takes
    Vec3 moveOffset{1.5f, 0, 0};                 // where the owner ends up, mirrored to the side it comes from
    Vec3 stopSize{3, 5, 2};                      // the box around that in which it has arrived

    Phase State() const { return state_; }
    void SetState(Phase state);
    SceneObject& Point() const;

    void Init(CharacterTotalController& owner) override;
    void Remove() override;
    bool CheckSkill() override { return TargetTotal && ReleaseSkillAbility::CheckSkill(); }
    void AnimUpdate(const SkillArgs& args) override;
    void ReleaseEnter(const SkillArgs& args) override;
    void ReleaseUpdate(const SkillArgs& args) override;
    void AnimExit(const SkillArgs& args) override;

private:
    Vec3 WayToStandPoint() const;
    void Arrive();

    std::unique_ptr<AutoCoverLayerHandle> pullLayer_;
    Phase state_ = Phase::Thrown;
    float pullTime_ = 0;
};

}  // namespace tallivar
