#pragma once

#include <vector>

#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

// The volume of a creature that damages others by touch. The character above it becomes its owner, and no attack state is needed. It does
// nothing while that character is frozen, hidden or dead.
class ContactDamageTrigger final : public BattleObjectTrigger {
public:
    static void Describe(Fields<ContactDamageTrigger>& f);

    // Seconds that a contact has to last without interruption before it causes damage.
    float graceTime = 0;

    void Leave(const Collider& other) override;
    void OnEnabled() override;

private:
    struct Touching {
        Ref<Collider> collider;
        float time = 0;
    };

    bool Admits(Collider& other) override;

    std::vector<Touching> touching_;
};

}  // namespace tallivar
