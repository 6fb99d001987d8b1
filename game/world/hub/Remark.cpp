/*
 * Answers the use of a resident with the first thing that applies: an interactive reaction, a
 * dialogue, or a line that counts as being read for readingTime.
 */
#include "game/world/hub/Remark.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/graph/talks/TalkRunner.h"
#include "game/battle/Needs.h"
#include "game/battle/character/senses/InteractionSense.h"
#include "game/battle/character/senses/RayController.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

void Remark::Describe(Fields<Remark>& f) {
    f.Base<InteractableBase>();
    f("line", &Remark::line);
}
REGISTER(Remark);

bool Remark::IsBeingRead() const { return Time::Now() < readUntil_; }

// Calls `onComplete` first. After a change of heroes, it would make the previous hero search again.
void Remark::Interact(SceneObject& entity, std::function<void()> onComplete) {
    if (onComplete) onComplete();

    BeInteractiveBase* door = Get<BeInteractiveBase>();
    const RayController* senses = entity.InChildren<RayController>();
    RayHandle3DToInteractive* handle = senses ? senses->GetRayHandle<RayHandle3DToInteractive>() : nullptr;
    // The reaction goes first, but only if it accepts this user's handle. A user without senses,
    // or one who is refused, gets the dialogue or the line.
    if (door && handle && door->CanInteractive(*handle)) return door->InteractiveAction(*handle);
    if (TalkRunner* talk = Get<TalkRunner>()) return StartDialogue(*talk, {});
    readUntil_ = Time::Now() + readingTime;
}

void Remark::OnUnfocus(SceneObject& entity) {
    InteractableBase::OnUnfocus(entity);
    // Ends the reading at once when the player turns away, without waiting for the time to run
    // out.
    readUntil_ = 0;
}

}  // namespace tallivar
