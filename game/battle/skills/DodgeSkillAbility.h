#pragma once

#include <optional>

#include "game/battle/character/motion/LayerHandles.h"
#include "game/battle/skills/SkillAbility.h"

namespace tallivar {

class RayHandle3DToGround;

// The dodge: a dive of a set distance that begins fast and ends at about walking speed. From the press to its end the character can't be
// hit and passes through other characters. It can't be steered.
class DodgeSkillAbility : public ReleaseSkillAbility {
public:
    // The physics has no swept contacts, and a longer step could carry the character through a wall.
    static constexpr float longestStep = 0.8f;

    DodgeSkillAbility();
    static void Describe(Fields<DodgeSkillAbility>& f);

    FloatNumeric dodgeDistance{3.6f};
    FloatNumeric dodgeTime{0.25f};
    FloatNumeric dodgeVerticalSpeed;  // unless 0 the dodge is a hop: from this speed upwards to the same downwards
    bool standReverse = false;        // without a stick it goes backwards, and the character doesn't turn

    Event<DodgeSkillAbility&, const StateInfo&> onDodgeReleaseEnter, onDodgeReleasing, onDodgeReleaseExit;

    // From the prepare to the release exit
    bool IsDodging() const { return isDodging_; }
    static bool IsDodging(const CharacterTotalController& character);

    void Remove() override;
    bool CheckSkill() override;
    bool PrepareSkill(const SkillArgs& args) override;
    void ReleaseEnter(const SkillArgs& args) override;
    void ReleaseUpdate(const SkillArgs& args) override;
    void ReleaseExit(const SkillArgs& args) override;
    void AnimExit(const SkillArgs& args) override;

private:
    void ChooseDirection();
    float Duration() const;
    void Drive(float progress) const;
    void EndDodge();
    void AwaitLanding();
    void StopAwaitingLanding();
    void Land();

    bool isDodging_ = false;
    Vec3 direction_;
    std::optional<AutoAddLayerHandle> layerHandle_;
    Ref<RayHandle3DToGround> awaitedGround_;
};

}  // namespace tallivar
