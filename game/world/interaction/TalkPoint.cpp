/*
 * Gives a character's talk its place on the screen, its camera and its state. Init supplies the
 * action through which UIPoint reaches the character, while EnterTalk and ExitTalk keep the
 * talking flag and tell the listeners.
 */
#include "game/world/interaction/TalkPoint.h"

#include "engine/core/fields/Fields.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"

namespace tallivar {

void TalkPoint::Describe(Fields<TalkPoint>& f) {
    f("virtualCamera", &TalkPoint::virtualCamera);
    f("dialogueTree", &TalkPoint::dialogueTree);
}
REGISTER(TalkPoint);

Vec3 TalkPoint::UIPoint() const {
    const CharacterTotalController* total = action_ ? action_->Total() : nullptr;
    return (total && total->pointManager ? total->pointManager->GetPoint("Talk") : GetObject()).Position();
}

void TalkPoint::SwitchVirtualCam(bool on) {
    if (virtualCamera) virtualCamera->GetObject().SetActive(on);
}

// The flag changes before the event, so listeners already see IsTalking as true.
void TalkPoint::EnterTalk() {
    isTalking_ = true;
    onEnterTalk.Raise(*this);
}

void TalkPoint::ExitTalk() {
    isTalking_ = false;
    onExitTalk.Raise(*this);
}

void TalkPoint::StartDialogue() {
    // The qualifier is needed: without it, the name would find this method instead of the free
    // function.
    if (dialogueTree) tallivar::StartDialogue(*dialogueTree, {});
}

}  // namespace tallivar
