#pragma once

#include <vector>

#include "engine/core/Object.h"
#include "game/assets/Loan.h"
#include "game/common/Numerics.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// An ally that an enhancement has summoned.
struct Follower {
    int index = 0;  // how many of the same enhancement there were before it
    Ref<CharacterTotalController> total;
    const BaseEnhanceTemplate* enhance = nullptr;  // only compared
    Loan<CharacterTotalController> life;           // none once it has despawned
};

// The hero's followers: it ticks them, and hands them the modifiers that enhancements grant, also to those that come later.
// A modifier belongs to the code that added it, which must remove it here before the modifier is destroyed or moved.
class VSFollowerController : public Object {
public:
    // Removing despawns. One that despawns by itself leaves in the late step
    void AddFollower(CharacterTotalController& total, const BaseEnhanceTemplate* enhance);
    void RemoveFollower(const CharacterTotalController& total);
    void RemoveFollower(const BaseEnhanceTemplate* enhance);

    // Null for one that is no follower.
    const Follower* Find(const CharacterTotalController* total) const;
    const std::vector<Follower>& followerList() const { return followerList_; }
    std::vector<Follower> FollowersOf(const BaseEnhanceTemplate* enhance) const;

    // Without an enhancement a modifier is for all followers
    void AddAttributeModifier(CharacterStatusType type, FloatModifier& modifier, const BaseEnhanceTemplate* enhance = nullptr);
    void RemoveAttributeModifier(CharacterStatusType type, FloatModifier& modifier);
    void RemoveEnhanceAttributeModifer(const BaseEnhanceTemplate* enhance);
    void RecalculateFollowerStatus(CharacterStatusType type);

    void TeleportFollowersToMainTotal();

    void HandleUpdate();
    void HandleFixedUpdate();
    void HandleLateUpdate();

    // Both despawn all followers; the hard one also forgets the modifiers
    void Reset();
    void HardReset();

private:
    struct Grant {
        CharacterStatusType type;
        FloatModifier* modifier;
        const BaseEnhanceTemplate* enhance;

        void Apply(const Follower& follower, bool isOn) const;
    };

    template <class Question>
    void RemoveFollowersIf(Question question);
    template <class Question>
    void RemoveGrantsIf(Question question);
    void Dismiss(const Follower& follower);
    void TickAll(void (CharacterTotalController::*tick)());

    std::vector<Follower> followerList_;
    std::vector<Grant> grants_;
};

}  // namespace tallivar
