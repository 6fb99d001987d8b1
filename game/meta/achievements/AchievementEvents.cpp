/*
 * Turns the death of an enemy into a progress event on the global event centre, where the
 * achievement manager listens. The event carries the enemy's statusID as parameter 0.
 */
#include "game/meta/achievements/AchievementEvents.h"

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"

namespace tallivar {

void ReportKill(const CharacterTotalController& enemy, std::span<const ProjectileTag> damageTags) {
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS, {.eventType = AchievementEventType::KillEnemy,
                                                                    .amount = 1,
                                                                    .inBattle = true,
                                                                    .intParam = enemy.status->statusID,
                                                                    .damageTags = damageTags});
}

}  // namespace tallivar
