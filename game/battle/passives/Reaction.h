// The two bases of all passives. A family says in `Prepare` what it listens to; a member overrides `Check` and `Act`:
//
//     class BeDamagedBackAmendSkillAbility : public BeDamagedAmendHandleSkillAbility {
//         bool Check(BeHurtInfo& hit) override { return GetAttackDir(hit) < 0; }
//         void Act(BeHurtInfo& hit) override { AddToRate(hit, beDamagedRate); }
//     };
#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "game/battle/skills/PassiveSkillAbility.h"
#include "game/common/Callbacks.h"

namespace tallivar {

class BattleObjectManager;
class CharacterStatus;

// A passive whose listeners all end when it is removed, so that no subclass unregisters anything.
class ListeningPassive : public PassiveSkillAbility {
public:
    void PreparePassive() final;
    void RemovePassive() final;

protected:
    // Subscribes. `Unprepare` is for what else must be undone; the owner may be gone by then.
    virtual void Prepare() {}
    virtual void Unprepare() {}

    template <class... Args>
    void Listen(Event<Args...>& event, auto listener) {
        event.Add(&Subscriber(), std::move(listener));
    }
    template <class... Args>
    void Listen(EventManager<Args...>& event, auto listener) {
        event.Always(&Subscriber(), std::move(listener));
    }
    template <class... Args>
    void Listen(PriorityActionEvent<Args...>& event, int priority, auto listener) {
        event.AddListener(priority, &Subscriber(), std::move(listener));
    }
    // Lives from `Prepare` until the removal: the owner to give to any other kind of subscription.
    const Object& Subscriber() const { return *subscriber_; }

    // The owner's parts. The first two throw `Gone` where there is none
    BattleObjectManager& Hub() const;
    CharacterStatus& Status() const;
    bool AreSkillsEnabled() const;

    // How a passive pays its cooldown. None but `Never` acts while the cooldown runs.
    enum class Pays {
        Never,
        AfterCheck,   // one cooldown is taken off if the check passes
        BeforeCheck,  // and here also if it fails
        ByRestart,    // the cooldown begins anew before the check; a disabled skill doesn't act
    };
    bool PayBeforeCheck(Pays pays);
    void PayAfterCheck(Pays pays);

private:
    std::unique_ptr<Object> subscriber_;
};

// A passive hears something happen to its owner, asks whether it cares, pays its cooldown, and acts.
template <class... Args>
class Reaction : public ListeningPassive {
public:
    void React(Args... args) {
        const Pays pays = Payment();
        if (!PayBeforeCheck(pays) || !Check(args...)) return;
        PayAfterCheck(pays);
        Act(args...);
    }
    virtual bool Check(Args...) { return true; }
    virtual void Act(Args...) = 0;

protected:
    virtual Pays Payment() const { return Pays::Never; }
    // The listener that calls `React`.
    auto Reacting() {
        return [this](Args... args) { React(args...); };
    }
};

}  // namespace tallivar
