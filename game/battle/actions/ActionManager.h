#pragma once

#include <vector>

#include "game/battle/actions/Actions.h"
#include "game/battle/character/ManagerBase.h"

namespace tallivar {

// The part of a character that owns its actions: all those at and below its object, in hierarchy order.
class ActionManager final : public ManagerBase {
public:
    static void Describe(Fields<ActionManager>& f);

    // Off, buttons and sticks refuse, and what acts by itself rests. What is under way runs out.
    bool enable = true;

    // The first action of that class that passes the filter, or null.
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

    // The character's ticks
    void FrameUpdateAction(float dt);
    void FixedUpdateAction(float dt);

    // Sets the machine's "Hurt" back to 0. If no state does that within two physics ticks, the manager does, so that no flinch comes late.
    void ClearHurt();

    // A state may run the whole machine at a speed of its own. The last claim counts, and only its owner's release ends it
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
