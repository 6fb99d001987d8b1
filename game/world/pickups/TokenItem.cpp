/*
 * Applies the effect of coins, gems and experience orbs. Focus takes the pickup once its delay is
 * over; TakeOn then plays the sound and passes the amount on through the virtual AddToken. The
 * base version counts it in the run's statistics, and ExpItem overrides it to give experience to
 * the taker instead.
 */
#include "game/world/pickups/TokenItem.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/state/progress/TokenManager.h"

namespace tallivar {

void TokenItem::Describe(Fields<TokenItem>& f) {
    f.Base<BeInteractiveForTake>();
    f("tokenType", &TokenItem::tokenType);
    f("addTokenNum", &TokenItem::addTokenNum);
    f("audioId", &TokenItem::audioId).Mark(AudioId);
}
REGISTER(TokenItem);

void TokenItem::OnFocus(SceneObject& entity) {
    if (Interactable()) Interact(entity);
}

void TokenItem::TakeOn(SceneObject* taker) {
    if (!audioId.empty()) PlaySound(audioId);
    AddToken(taker);
}

void TokenItem::AddToken(SceneObject*) {
    // The taker doesn't matter here, as the amount is added to the run's total for this token
    // type. Without a run, nothing is counted.
    if (const BattleSession* run = VSBattleManager::CurrentSession()) run->Data->markStatistics.takeTokenNum[tokenType] += addTokenNum;
}

void ExpItem::Describe(Fields<ExpItem>& f) {
    f.Base<TokenItem>();
    f("isMoleVer", &ExpItem::isMoleVer);
}
REGISTER(ExpItem);

void ExpItem::AddToken(SceneObject* taker) {
    // If the taker is null or has no CharacterTotalController, the orb gives no experience.
    if (CharacterTotalController* total = taker ? taker->Get<CharacterTotalController>() : nullptr)
        total->status->AddExp(static_cast<float>(addTokenNum));
}

}  // namespace tallivar
