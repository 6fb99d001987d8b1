#pragma once

#include <vector>

#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

// The volume of a creature that is dangerous to touch. It arms itself from the character above it and needs no attack state. It rests
// while that character is frozen, hidden or dead.
class ContactDamageTrigger final : public BattleObjectTrigger {
public:
    static void Describe(Fields<ContactDamageTrigger>& f);

    // A contact counts once it has lasted so many seconds without a break.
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
