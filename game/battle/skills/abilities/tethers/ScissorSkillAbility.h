#pragma once

#include <string>

#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/abilities/throws/ReleaseFlyPropSkillAbility.h"

namespace tallivar {

class CharacterTotalController;
class ScissorSkillEntity;
struct SkillArgs;

// Throws its only scissor, or calls it back if it was thrown. A value in the state machine selects the state for that.
class ScissorSkillAbility final : public ReleaseFlyPropSkillAbility, public IPassiveSkill, public IMultiStageSkill {
public:
    static void Describe(Fields<ScissorSkillAbility>& f);

    std::string recoveryPointID;
    std::string statusKey = "ScissorStatus";  // name of the machine's value that is true while the scissor is thrown

    ScissorSkillEntity* CurrentScissor() const;
    bool ScissorReleasing() const;
    bool IsCompleteOver() const override { return !ScissorReleasing(); }
    void SetIsCompleteOver(bool) override {}

    void Init(CharacterTotalController& owner) override;
    void Remove() override;
    bool CheckSkill() override;
    void ReleaseEnter(const SkillArgs& args) override;
    // Does nothing because the scissor is kept between throws.
    void ClearSkillEntity() override {}

    bool HasUpdate() const override { return true; }
    float PassiveUpdateInterval() const override { return 0; }
    void PreparePassive() override { PrepareEntity(); }
    void PassiveUpdate(float deltaTime) override;
    void RemovePassive() override;

    void OnDestroyed() override;

private:
    void PrepareEntity() override;

    bool isThrowDue_ = true;
};

}  // namespace tallivar
