#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/battle/actions/buttons/TalkAction.h"

namespace tallivar {

class TalkRunner;
class VirtualCamera;

// The point at which the talk boxes of a character are shown. It can have a close-up camera and a dialogue of its own.
class TalkPoint final : public Component, public ITalkPoint {
public:
    static void Describe(Fields<TalkPoint>& f);

    Ref<VirtualCamera> virtualCamera;
    Ref<TalkRunner> dialogueTree;

    // The position of the character's point "Talk", or of this object if there is no character.
    Vec3 UIPoint() const;
    void SwitchVirtualCam(bool on);

    bool IsTalking() const override { return isTalking_; }
    void SetTalk(bool isTalking) { isTalking_ = isTalking; }
    void EnterTalk();
    void ExitTalk();
    Event<TalkPoint&> onEnterTalk, onExitTalk;

    void Init(TalkAction& action) override { action_ = action; }
    void StartDialogue() override;

private:
    Ref<TalkAction> action_;
    bool isTalking_ = false;
};

}  // namespace tallivar
