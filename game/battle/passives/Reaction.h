// The base classes of passive skills, which react to events. For each event there is a class that subscribes to it in `Prepare`. Its
// subclasses override `Check` and `Act`:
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

// A passive skill whose listeners are removed automatically, so that subclasses don't have to unsubscribe.
class ListeningPassive : public PassiveSkillAbility {
public:
    void PreparePassive() final;
    void RemovePassive() final;

protected:
    // `Prepare` subscribes to events. `Unprepare` reverts everything else that the skill has changed. At that time the character with the
    // skill may already be destroyed.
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
    // The owner of the skill's subscriptions. It exists from `Prepare` until the skill is removed. Use it for subscriptions that `Listen`
    // doesn't support.
    const Object& Subscriber() const { return *subscriber_; }

    // Components of the character with this skill. Hub and Status throw `Gone` if the character doesn't have them
    BattleObjectManager& Hub() const;
    CharacterStatus& Status() const;
    bool AreSkillsEnabled() const;

    // How a passive skill uses its cooldown. Except with `Never`, it doesn't act while the cooldown is running.
    enum class Pays {
        Never,
        AfterCheck,   // starts the cooldown if `Check` accepts the event, by subtracting its length from `currentCDTime`
        BeforeCheck,  // starts the cooldown even if `Check` rejects the event, by subtracting its length from `currentCDTime`
        ByRestart,    // restarts the cooldown even if `Check` rejects the event; the skill also doesn't act while it is disabled
    };
    bool PayBeforeCheck(Pays pays);
    void PayAfterCheck(Pays pays);

private:
    std::unique_ptr<Object> subscriber_;
};

// A passive skill that reacts to an event of its character. It checks whether the event matters, uses its cooldown, and acts.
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
    // Returns a listener that calls `React`, to subscribe to an event.
    auto Reacting() {
        return [this](Args... args) { React(args...); };
    }
};

}  // namespace tallivar
