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

// A grappling dash. Throws a chain at a target that the caller has chosen, holds the target in place and pulls the owner towards it.
class RaidSkillAbility final : public ReleaseSkillAbility {
public:
    // The phases of the dash. A parameter of the state machine has the same value as the current phase. The phase Thrown is ended by the
    // chain's skill entity.
    enum class Phase { Thrown = 1, Pulling, Arrived, Ended };

    static void Describe(Fields<RaidSkillAbility>& f);

    Loan<CharacterTotalController> TargetTotal;  // target of the dash; must be set before the skill is released
    float maxRange = 20;                         // reach in metres, for the code that chooses the target
    std::string pointID;                         // attachment point where the chain starts
    std::string raidEntityId;                    // id of the chain's skill entity while the owner is in the emotion shape
    FloatNumeric dodogTargetTime{0.15f};         // seconds in which the owner is pulled to the target
    Vec3 moveOffset{1.5f, 0, 0};                 // where the owner stops, relative to the target and mirrored to the owner's side
    Vec3 stopSize{3, 5, 2};                      // size of the box around its destination in which the owner counts as arrived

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
