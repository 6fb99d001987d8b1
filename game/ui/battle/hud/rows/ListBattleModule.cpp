/*
 * Shows the hero's modules in a row of slots, each with a cooldown. The row compares itself with
 * the hero's list in every frame and hands each slot its module or null, and a slot whose module
 * and level are unchanged returns at once. Slots also listen for triggered rules, which start the
 * flash and update the main rule whose cooldown `OnLate` reads.
 */
#include "game/ui/battle/hud/rows/ListBattleModule.h"

#include <memory>
#include <utility>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Group.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/rules/AffixesEffectTrigger.h"
#include "game/battle/rules/AffixesEffectTriggerContext.h"
#include "game/battle/rules/AffixesManager.h"
#include "game/common/Lists.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/run/VSBattleManager.h"
#include "game/ui/battle/cards/ComEnhanceSlot.h"
#include "game/ui/battle/cards/ListModule.h"
#include "game/ui/battle/controls/CooldownFace.h"

namespace tallivar {

void ComBattleModule::Describe(Fields<ComBattleModule>& f) {
    f("comEnhanceSlot", &ComBattleModule::comEnhanceSlot);
    f("cooldown", &ComBattleModule::cooldown);
    f("animationController", &ComBattleModule::animationController);
}
REGISTER(ComBattleModule);

const BaseEnhanceTemplate* ComBattleModule::Enhance() const { return comEnhanceSlot->BindingEnhance().get(); }

void ComBattleModule::Refresh(const std::shared_ptr<BaseEnhanceTemplate>& enhance) {
    const int level = enhance ? enhance->CurrentEnhanceLevel() : 0;
    // The level is stored even if the module differs, because the exchange is evaluated first.
    // `shownLevel_` starts empty, so the first call always fills the slot, even with null.
    // `Enhance()` still gives the previous module here, so this has to come before the slot is
    // refreshed.
    if (std::exchange(shownLevel_, level) == level && enhance.get() == Enhance()) return;
    comEnhanceSlot->Refresh(enhance);
    // Ends a cooldown set for the previous module or level.
    SetCD(0);

    // Cleared before the search, so that an empty slot or a module without an owner doesn't keep
    // the old rule.
    mainRule_ = TriggerContextLoan(nullptr);
    const CharacterTotalController* owner = enhance ? enhance->Owner() : nullptr;
    if (!owner) return;
    for (AffixesEffectTriggerContext* rule : owner->affixesManager->CurrentAffixesEffectList()) {
        // `Enhance()` is the new module by now. If several rules match, the last one is kept.
        if (rule->FromEnhance == Enhance() && rule->Trigger->ID() == enhance->MainAffixesEffectID()) mainRule_ = TriggerContextLoan(rule);
    }
}

void ComBattleModule::OnEnabled() { Visitor::EventCenter()->AddListener(AFFIXEEFFECT_TRIGGER, this, &ComBattleModule::OnRuleFired); }
void ComBattleModule::OnDisabled() { Visitor::EventCenter()->RemoveListenersOf(this); }

// Doesn't restart a running clip. Otherwise a module whose rules are triggered in every frame would flicker.
void ComBattleModule::OnRuleFired(AffixesEffectTriggerContext* context) {
    // The event is global, so rules of other modules arrive here too.
    if (!Enhance() || context->FromEnhance.Get() != Enhance()) return;
    // Only the main rule replaces the one whose cooldown is shown, but any rule of the module can
    // start the clip below.
    if (context->Trigger && context->Trigger->ID() == Enhance()->MainAffixesEffectID()) mainRule_ = TriggerContextLoan(context);
    if (!animationController->Anim().IsPlaying()) animationController->Play(0);
}

void ComBattleModule::OnLate() {
    // A cooldown from `SetCD` hides that of the main rule until it has run out. It stands still
    // while the battle isn't running: after `SetCD(3)` and one second of battle, it shows 2 of 3
    // seconds.
    if (ownRemaining_ > 0) {
        if (VSBattleManager::IsRunning()) ownRemaining_ -= Time::Delta();
        return cooldown->Show(ownRemaining_, ownLength_);
    }
    const AffixesEffectTrigger* rule = mainRule_.Get() ? mainRule_.Get()->Trigger.get() : nullptr;
    rule && rule->IsCD() ? cooldown->Show(rule->RemainingCD(), rule->CurrentCDTime()) : cooldown->Clear();
}

void ListBattleModule::Describe(Fields<ListBattleModule>& f) {
    f("slotPrefab", &ListBattleModule::slotPrefab);
    f("maxSlots", &ListBattleModule::maxSlots);
}
REGISTER(ListBattleModule);

void ListBattleModule::Refresh() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (hero) {
        // Rewards can give the hero more modules than there are slots.
        const int owned = static_cast<int>(hero->enhanceManager->ModuleList().size());
        // With 4 slots and 6 modules there are 6 slots. With 11 modules and a maximum of 9 there
        // are 9, and the last two modules aren't shown.
        slots_.Resize(slotPrefab, std::min(std::max(hero->status->EnhanceSlotCount(), owned), maxSlots));
    }
    for (int i = 0; i < std::ssize(slots_.Taken()); ++i) {
        // Without a hero, the number of slots stays the same and each is emptied.
        slots_.Taken()[i]->Refresh(hero ? GetValueFromArray(hero->enhanceManager->ModuleList(), i) : nullptr);
    }
}

void ListBattleModule::OnLate() {
    Refresh();
    // The row is made transparent, not inactive, because `OnLate` must go on running to notice
    // when the count returns to 0.
    Need<Group>().SetAlpha(The<ShownModuleRows>().count > 0 ? 0 : 1);
}

ComBattleModule* ListBattleModule::SlotOf(const BaseEnhanceTemplate* enhance) const {
    for (const Ref<ComBattleModule>& slot : slots_.Taken()) {
        // Free slots have a null module, so without the first test a null argument would match one
        // of them.
        if (enhance && slot->Enhance() == enhance) return slot.Get();
    }
    return nullptr;
}

}  // namespace tallivar
