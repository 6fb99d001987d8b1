#include "game/battle/actions/buttons/TalkAction.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void TalkAction::Describe(Fields<TalkAction>& f) {
    f.Base<ButtonAction>();
    f.Operation("Test", &TalkAction::Test);
}
REGISTER(TalkAction);

void TalkAction::Init() {
    if (ITalkPoint* point = TalkPoint()) point->Init(*this);
}

void TalkAction::Test() {
    if (ITalkPoint* point = TalkPoint()) point->StartDialogue();
}

bool TalkAction::CanInteract() const {
    const ITalkPoint* point = TalkPoint();
    return point && (point->IsTalking() || InteractiveAction::CanInteract());
}

bool TalkAction::DownAction(float dt) {
    const ITalkPoint* point = TalkPoint();
    return !(point && point->IsTalking()) && InteractiveAction::DownAction(dt);
}

}  // namespace tallivar
