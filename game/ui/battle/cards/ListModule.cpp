/*
 * Fills a row of slots with the hero's modules or active props, and handles clicks and sales in
 * them. Refresh chooses the kind and the click action. Rebuild filters the hero's enhancements,
 * adds empty entries for the free slots and gives each slot its entry; while the row is enabled,
 * ON_ENHANCE_CHANGED repeats this with the same settings. Each rebuild clears the chosen marks and
 * hides the sell buttons, so whoever needs them must set them again, for example on onRebuilt,
 * which is raised last.
 */
#include "game/ui/battle/cards/ListModule.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/places/Layout.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/VSShopController.h"
#include "game/ui/battle/cards/ComEnhanceSlot.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// ---- Slots

void ComModuleSlot::Describe(Fields<ComModuleSlot>& f) {
    f("comEnhanceSlot", &ComModuleSlot::comEnhanceSlot);
    f("button", &ComModuleSlot::button);
    f("btnSold", &ComModuleSlot::btnSold);
    f("txtSellCost", &ComModuleSlot::txtSellCost);
}
REGISTER(ComModuleSlot);

void ComModuleSlot::OnCreated() {
    button->clicked.Add(this, &ComModuleSlot::Click);
    btnSold->clicked.Add(this, &ComModuleSlot::Sell);
}

void ComModuleSlot::Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance, std::function<void(ComModuleSlot&)> onClick) {
    onClick_ = std::move(onClick);
    button->SetInteractable(enhance != nullptr);
    // The cost must be read before the next line moves the enhancement away and leaves the pointer
    // null.
    if (enhance) RefreshByCustomData(txtSellCost, enhance->CurrentSellCost());
    comEnhanceSlot->Refresh(std::move(enhance));
    SetChosen(false, false);
}

const std::shared_ptr<BaseEnhanceTemplate>& ComModuleSlot::Enhance() const { return comEnhanceSlot->BindingEnhance(); }

void ComModuleSlot::SetChosen(bool isChosen, bool offersSale) {
    comEnhanceSlot->SetSelectedState(isChosen);
    btnSold->GetObject().SetActive(offersSale);
}

Selectable* ComModuleSlot::GetPrimarySelectable() { return button.Get(); }

void ComModuleSlot::Click() {
    // Calls a copy, because the action may cause a rebuild that replaces onClick_ while it is
    // still running.
    if (const auto onClick = onClick_; onClick && Enhance()) onClick(*this);
}

void ComModuleSlot::Sell() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    // Without a session there is no shop to ask. A button that SetChosen has hidden sells nothing,
    // even if its click still arrives.
    if (!run || !btnSold->GetObject().IsActive()) return;
    PlaySound(run->Shop->RequestSoldEnhance(Enhance()) ? "ShopSell" : "UIRefuse");
    Visitor::EventCenter()->PostEvent(ON_SOLDED_ENHANCE, this);
    Visitor::Window()->SendCmd(UICMD::OnClickSelectedModuleMaskBG);
}

// ---- Row

void ListModule::Describe(Fields<ListModule>& f) { f("listComponent", &ListModule::listComponent); }
REGISTER(ListModule);

void ListModule::Refresh(bool isActiveProp, std::function<void(ComModuleSlot&)> onClick) {
    refreshActiveProp_ = isActiveProp;
    onClick_ = std::move(onClick);
    Rebuild();
}

int ListModule::Capacity() const {
    if (refreshActiveProp_) return TallivarGameConfigSetting::instance()->MaxActivePropCount;
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    // Without a hero there are no free slots for modules, so the row is only as long as the list
    // of owned ones.
    return hero ? hero->status->EnhanceSlotCount() : 0;
}

void ListModule::Rebuild() {
    EnhanceManager::List entries;
    if (const EnhanceManager* owned = HeroEnhancements()) entries = owned->EnhanceList();
    std::erase_if(entries, [&](const auto& entry) { return !(refreshActiveProp_ ? entry->IsActivePropEnhance() : entry->IsModule()); });
    // Must be set before SlotCount, which reads it. The resize then adds null entries and never
    // cuts off an owned one: with a capacity of 4, 2 owned entries give 4 slots, and 5 owned
    // entries give 5.
    ownedCount_ = static_cast<int>(entries.size());
    entries.resize(SlotCount());

    listComponent->Rebuild(static_cast<int>(entries.size()), [&](int index, SceneObject& item) {
        item.SetName(Format("Slot{0}", index + 1));
        item.Need<ComModuleSlot>().Refresh(entries[index], onClick_);
    });
    ShrinkToFit();
    onRebuilt.Raise();
}

// Sell buttons keep their size, so that they can still be pressed with a finger.
void ListModule::ShrinkToFit() {
    Rect& row = listComponent->GetRect();
    // The new slots need a layout before the width is read. A row of 600 in a rectangle of 450 is
    // scaled by 0.75, and its sell buttons by 1 / 0.75, about 1.33, so that the two factors cancel
    // out. A row that fits keeps scale 1.
    Layout::Rebuild(row);
    const float scale = row.Width() > GetRect().Width() ? GetRect().Width() / row.Width() : 1;
    row.GetObject().SetLocalScale({scale, scale, 1});
    for (const ComModuleSlot* slot : FilledSlots()) slot->btnSold->GetObject().SetLocalScale({1 / scale, 1 / scale, 1});
}

std::vector<ComModuleSlot*> ListModule::FilledSlots() const {
    std::vector<ComModuleSlot*> slots;
    for (const Ref<SceneObject>& item : listComponent->Items()) {
        if (ComModuleSlot& slot = item->Need<ComModuleSlot>(); slot.Enhance()) slots.push_back(&slot);
    }
    return slots;
}

void ListModule::OnEnabled() {
    UIComponent::OnEnabled();
    // This count is shared by all rows, so it must go up and down in pairs. Enabling doesn't
    // rebuild the row: changes made while it was disabled appear with the next Refresh or event.
    ++The<ShownModuleRows>().count;
    Visitor::EventCenter()->AddListener(ON_ENHANCE_CHANGED, this, &ListModule::Rebuild);
}

void ListModule::OnDisabled() {
    UIComponent::OnDisabled();
    --The<ShownModuleRows>().count;
    Visitor::EventCenter()->RemoveListener(ON_ENHANCE_CHANGED, this, &ListModule::Rebuild);
}

}  // namespace tallivar
