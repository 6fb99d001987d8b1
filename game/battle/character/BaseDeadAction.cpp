/*
 * Keeps DeadAction subscribed to the character's onDeadAction1 while the component is enabled,
 * looking the character up until it has found one.
 */
#include "game/battle/character/BaseDeadAction.h"

#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void BaseDeadAction::OnEnabled() {
    if (!total_) total_ = Get<CharacterTotalController>();
    if (total_) total_->onDeadAction1.Always(this, &BaseDeadAction::DeadAction);
}

void BaseDeadAction::OnDisabled() {
    if (total_) total_->onDeadAction1.Remove(this, &BaseDeadAction::DeadAction);
}

}  // namespace tallivar
