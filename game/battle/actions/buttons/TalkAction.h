#pragma once

#include "game/battle/actions/buttons/InteractiveAction.h"

namespace tallivar {

class TalkAction;

// What the talk action needs of the talk point beside it, where a dialogue's boxes appear.
class ITalkPoint {
public:
    virtual void Init(TalkAction& action) = 0;
    virtual bool IsTalking() const = 0;
    // Starts the point's own dialogue tree.
    virtual void StartDialogue() = 0;

protected:
    ~ITalkPoint() = default;
};

// The interact button of a character that takes part in dialogues. While it talks, the button starts nothing new.
class TalkAction final : public InteractiveAction {
public:
    static void Describe(Fields<TalkAction>& f);

    ITalkPoint* TalkPoint() const { return Get<ITalkPoint>(); }
    // For developers: starts the talk point's dialogue.
    void Test();

    bool CanInteract() const override;
    ActionTraits Traits() const override { return {.kind = ActionTraits::Kind::Talk}; }

protected:
    void Init() override;
    bool DownAction(float dt) override;
};

}  // namespace tallivar
