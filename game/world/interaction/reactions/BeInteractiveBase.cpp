/*
 * Passes a character's approach, use and departure on to two lists of reactions. Entering reaches
 * only the approach list and using only the use list, but leaving reaches both.
 */
#include "game/world/interaction/reactions/BeInteractiveBase.h"

#include "engine/core/fields/Fields.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {
namespace {

// One loop serves both lists: the member pointer selects the call, and empty references are
// skipped. Reactions run in list order.
template <class Reaction>
void TellReactions(const std::vector<Ref<Reaction>>& reactions, void (Reaction::*react)(RayHandle3DToInteractive&),
                   RayHandle3DToInteractive& handle) {
    for (const Ref<Reaction>& reaction : reactions) {
        if (reaction) (reaction.Get()->*react)(handle);
    }
}

}  // namespace

void BeInteractiveBase::Describe(Fields<BeInteractiveBase>& f) {
    f("interactiveAudioId", &BeInteractiveBase::interactiveAudioId).Mark(AudioId);
    f("openInteractive", &BeInteractiveBase::openInteractive);
    f("enterInteractiveActions", &BeInteractiveBase::enterInteractiveActions);
    f("interactiveActions", &BeInteractiveBase::interactiveActions);
}

void BeInteractiveBase::InteractiveAction(RayHandle3DToInteractive& handle) {
    if (!interactiveAudioId.empty()) PlaySound(interactiveAudioId);
    TellReactions(interactiveActions, &InteractiveActionBase::StartInteractiveAction, handle);
}

void BeInteractiveBase::EnterInteractive(RayHandle3DToInteractive& handle) {
    TellReactions(enterInteractiveActions, &EnterInteractiveActionBase::EnterInteractiveAction, handle);
}

// Nothing here records whether the object was used, so EndInteractiveAction can arrive without a
// StartInteractiveAction before it. The use reactions end before the approach reactions are told.
void BeInteractiveBase::ExitInteractive(RayHandle3DToInteractive& handle) {
    TellReactions(interactiveActions, &InteractiveActionBase::EndInteractiveAction, handle);
    TellReactions(enterInteractiveActions, &EnterInteractiveActionBase::ExitInteractiveAction, handle);
}

}  // namespace tallivar
