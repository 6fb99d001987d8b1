/*
 * Offers one enhancement instance and hands it to the character that takes the pickup. The
 * instance is set from an id or passed in ready-made, and `enhancement_` holds it until TakeOn
 * moves it out. OnDisabled treats whatever is still held as untaken and gives its id back to the
 * random pool, so that pointer alone decides whether the enhancement was used up.
 */
#include "game/world/pickups/EnhanceItem.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Sprite.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/VSShopController.h"
#include "game/state/progress/draws/RandomPoolManager.h"

namespace tallivar {

void EnhanceItem::Describe(Fields<EnhanceItem>& f) {
    f.Base<BeInteractiveForTake>();
    f("audioId", &EnhanceItem::audioId).Mark(AudioId);
}
REGISTER(EnhanceItem);

void EnhanceItem::Refresh(int id) { SetEnhance(EnhanceTemplateManager::instance()->CreateEnhanceInstance(id)); }

void EnhanceItem::SetEnhance(std::shared_ptr<BaseEnhanceTemplate> enhancement) {
    enhancement_ = std::move(enhancement);
    SetTexture(enhancement_ ? enhancement_->EnhanceIcon() : nullptr);
}

std::shared_ptr<BaseEnhanceTemplate> EnhanceItem::GetEnhanceTemplate() const { return enhancement_ ? enhancement_->Create() : nullptr; }

void EnhanceItem::OnFocus(SceneObject& entity) {
    // Focus is enough to take it. Interact itself would ignore the delay after the launch, so the
    // check has to be made here.
    if (Interactable()) Interact(entity);
}

void EnhanceItem::TakeOn(SceneObject* taker) {
    const CharacterTotalController* total = taker ? taker->Get<CharacterTotalController>() : nullptr;
    EnhanceManager* owned = total ? total->enhanceManager.Get() : nullptr;
    // For a taker without an EnhanceManager the enhancement stays in the pickup, and OnDisabled
    // can still return it to the pool.
    if (!owned || !enhancement_) return;
    Log::Info("捡起强化道具 Name:{0}", enhancement_->enhanceTemplateID);  // picked up an enhancement
    if (!audioId.empty()) PlaySound(audioId);

    const BattleSession* run = VSBattleManager::CurrentSession();
    // During a run the hero's enhancements go through the shop. Other takers, and the hero outside
    // a run, get theirs directly from their own manager.
    if (run && owned == HeroEnhancements())
        run->Shop->RequestGetEnhance(std::move(enhancement_));
    else
        owned->TryJoinEnhance(std::move(enhancement_));
}

void EnhanceItem::OnDisabled() {
    BeInteractiveForTake::OnDisabled();
    // The move empties the member, so a pickup reused from its pool doesn't return the same
    // enhancement twice.
    const std::shared_ptr<BaseEnhanceTemplate> untaken = std::move(enhancement_);
    if (untaken && VSBattleManager::CurrentSession()) RandomPoolManager::Instance()->ReturnConsume(untaken->fromRandomStuffDataID);
}

}  // namespace tallivar
