#pragma once

#include <vector>

#include "game/battle/actions/Actions.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

// Manages the actions of a character: all those at and below its object, in hierarchy order.
class ActionManager final : public ManagerBase {
public:
    static void Describe(Fields<ActionManager>& f);

    // If false, the character ignores buttons and sticks, and automatic actions don't start. Actions that are already running continue to
    // their end.
    bool enable = true;

    // Returns the first action of class T for which the filter returns true, or null.
    template <class T, class Filter>
    T* FindAction(Filter passes) const {
        for (const Ref<ActionBase>& action : actionList_) {
            T* const found = action ? RememberedCast<T>(*action) : nullptr;
            if (found && passes(*found)) return found;
        }
        return nullptr;
    }
    template <class T>
    T* FindAction() const {
        return FindAction<T>([](const T&) { return true; });
    }

    // Update the actions in each frame and in each physics step. Called by the character
    void FrameUpdateAction(float dt);
    void FixedUpdateAction(float dt);

    // Sets the state machine parameter "Hurt" back to 0. States call this when the character flinches. If none does within two physics
    // steps, the manager calls it, so that the character doesn't flinch too late.
    void ClearHurt();

    // Lets a state set the speed of the whole state machine. If several states do, the latest one applies, and only that one can release
    // the speed again
    void ClaimAnimSpeed(const Object& owner, float speed);
    void ReleaseAnimSpeed(const Object& owner);

    using ManagerBase::Init;
    void Init() override;

private:
    void Tick(bool (ActionBase::*isNeeded)() const, void (ActionBase::*update)(float), float dt);
    void ResetAll();

    std::vector<Ref<ActionBase>> actionList_;
    int ticksHurt_ = 0;
    Ref<const Object> speedOwner_;
    float unclaimedSpeed_ = 1;
};

}  // namespace tallivar
