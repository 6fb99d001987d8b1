#pragma once

#include <optional>

#include "game/battle/character/motion/LayerHandles.h"
#include "game/battle/skills/SkillAbility.h"

namespace tallivar {

class RayHandle3DToGround;

// The dodge: a dive over a fixed distance, which starts fast and slows down to about walking speed. From the press of the button until the
// end, the character can't be hit, passes through other characters and can't be steered.
class DodgeSkillAbility : public ReleaseSkillAbility {
public:
    // Limits the distance per step in metres, because the physics has no continuous collision detection and a longer step could pass
    // through a wall.
    static constexpr float longestStep = 0.8f;

    DodgeSkillAbility();
    static void Describe(Fields<DodgeSkillAbility>& f);

    FloatNumeric dodgeDistance{3.6f};
    FloatNumeric dodgeTime{0.25f};
    FloatNumeric dodgeVerticalSpeed;  // if not 0, the dodge is a hop whose vertical speed goes from this value to its negative
    bool standReverse = false;        // without stick input the character dodges backwards and doesn't turn

    Event<DodgeSkillAbility&, const StateInfo&> onDodgeReleaseEnter, onDodgeReleasing, onDodgeReleaseExit;

    // Whether the character is dodging: from the preparation of this skill until the end of its release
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
