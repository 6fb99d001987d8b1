#pragma once

#include <vector>

#include "engine/core/Object.h"
#include "game/assets/Loan.h"
#include "game/common/Numerics.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// An ally that was summoned by an enhancement or a skill.
struct Follower {
    int index = 0;  // the number of earlier followers of the same enhancement
    Ref<CharacterTotalController> total;
    const BaseEnhanceTemplate* enhance = nullptr;  // what has summoned it, or null for a skill. Only used for comparisons
    Loan<CharacterTotalController> life;           // empty once it has despawned
};

// The hero's followers. It ticks them and applies the modifiers that enhancements grant, also to followers that are added later. A modifier
// belongs to the code that added it, which must remove it here before the modifier is destroyed or moved.
class VSFollowerController : public Object {
public:
    // Add and remove followers. `enhance` is the enhancement that has summoned them, or null for a skill. Removing a follower despawns it.
    // A follower that despawns by itself is removed at the end of the frame
    void AddFollower(CharacterTotalController& total, const BaseEnhanceTemplate* enhance);
    void RemoveFollower(const CharacterTotalController& total);
    void RemoveFollower(const BaseEnhanceTemplate* enhance);

    // Returns the entry of a follower, or null if the character isn't a follower.
    const Follower* Find(const CharacterTotalController* total) const;
    const std::vector<Follower>& followerList() const { return followerList_; }
    std::vector<Follower> FollowersOf(const BaseEnhanceTemplate* enhance) const;

    // Add or remove a modifier for the followers of an enhancement. Without an enhancement, it applies to all followers
    void AddAttributeModifier(CharacterStatusType type, FloatModifier& modifier, const BaseEnhanceTemplate* enhance = nullptr);
    void RemoveAttributeModifier(CharacterStatusType type, FloatModifier& modifier);
    void RemoveEnhanceAttributeModifer(const BaseEnhanceTemplate* enhance);
    void RecalculateFollowerStatus(CharacterStatusType type);

    void TeleportFollowersToMainTotal();

    void HandleUpdate();
    void HandleFixedUpdate();
    void HandleLateUpdate();

    // Both despawn all followers. `HardReset` also forgets the modifiers of their attributes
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
