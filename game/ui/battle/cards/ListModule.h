#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "game/Framework/events/EventKey.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class BaseEnhanceTemplate;
class ComEnhanceSlot;
class Label;
class UIListComponent;

// One slot in the hero's row of modules, with a sell button. The owner of the row decides when the button is shown.
class ComModuleSlot final : public Component, public IUIPrimarySelectableProvider {
public:
    static void Describe(Fields<ComModuleSlot>& f);

    Ref<ComEnhanceSlot> comEnhanceSlot;
    Ref<Button> button, btnSold;
    Ref<Label> txtSellCost;

    // Shows an enhancement in the slot, and sets the action for a click. A slot without an enhancement can't be clicked.
    void Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance, std::function<void(ComModuleSlot&)> onClick);
    const std::shared_ptr<BaseEnhanceTemplate>& Enhance() const;
    // Marks the slot as chosen, with or without its sell button.
    void SetChosen(bool isChosen, bool offersSale);

    Selectable* GetPrimarySelectable() override;
    void OnCreated() override;

private:
    void Click();
    void Sell();

    std::function<void(ComModuleSlot&)> onClick_;
};

// Posted after a slot's sell button was clicked, even if the shop refused the sale.
inline constexpr EventKey<ComModuleSlot*> ON_SOLDED_ENHANCE{"ON_SOLDED_ENHANCE"};

// The number of visible rows of modules. While there are any, the battle view hides its own row.
struct ShownModuleRows {
    int count = 0;
};

// Shows the hero's modules or active props, followed by the free slots. It is updated after every change while it is enabled, and scaled
// down if the slots don't fit into its rectangle.
class ListModule final : public UIComponent {
public:
    static void Describe(Fields<ListModule>& f);

    Ref<UIListComponent> listComponent;

    void Refresh(bool isActiveProp, std::function<void(ComModuleSlot&)> onClick);
    bool ListsProps() const { return refreshActiveProp_; }
    // The number of modules or props that the hero owns, and the number of slots. A boss's gift adds a slot if none is free.
    int OwnedCount() const { return ownedCount_; }
    int SlotCount() const { return std::max(ownedCount_, Capacity()); }
    // The slots that contain a module or a prop, from the left.
    std::vector<ComModuleSlot*> FilledSlots() const;
    Event<> onRebuilt;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    int Capacity() const;
    void Rebuild();
    void ShrinkToFit();

    bool refreshActiveProp_ = false;
    std::function<void(ComModuleSlot&)> onClick_;
    int ownedCount_ = 0;
};

}  // namespace tallivar
