#pragma once

#include <vector>

#include "game/battle/actions/Actions.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

// The part of a character that owns its actions: all those at and below its object, in hierarchy order.
class ActionManager final : public ManagerBase {
public:
    static void Describe(Fields<ActionManager>& f);

    // If false, buttons and sticks are refused and automatic actions don't start. Actions that are already running go on to their end.
    bool enable = true;

    // Returns the first action of class T that passes the filter, or null.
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

    // Called by the character in each frame and each physics step
    void FrameUpdateAction(float dt);
    void FixedUpdateAction(float dt);

    // Sets the state machine's value "Hurt" back to 0. If no state calls this within two physics steps, the manager does, so that a flinch
    // never plays late.
    void ClearHurt();

    // Sets the speed of the whole state machine on behalf of one of its states. The latest claim applies, and only its owner can release it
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
