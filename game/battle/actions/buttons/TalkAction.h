#pragma once

#include "game/battle/actions/buttons/InteractiveAction.h"

namespace tallivar {

class TalkAction;

// The interface of a talk point, the place on a character where its dialogue boxes appear. The component is on the same object as the
// TalkAction.
class ITalkPoint {
public:
    virtual void Init(TalkAction& action) = 0;
    virtual bool IsTalking() const = 0;
    // Starts the dialogue tree of this talk point.
    virtual void StartDialogue() = 0;

protected:
    ~ITalkPoint() = default;
};

// The interact button of a character that takes part in dialogues. During a dialogue it starts nothing new.
class TalkAction final : public InteractiveAction {
public:
    static void Describe(Fields<TalkAction>& f);

    ITalkPoint* TalkPoint() const { return Get<ITalkPoint>(); }
    // For developers: starts the dialogue of the character's talk point.
    void Test();

    bool CanInteract() const override;
    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Talk}; }

protected:
    void Init() override;
    bool DownAction(float dt) override;
};

}  // namespace tallivar
