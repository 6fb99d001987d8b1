#pragma once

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

// One slot of the hero's row, with its sell button. The row's owner decides when that button shows.
class ComModuleSlot final : public Component, public IUIPrimarySelectableProvider {
public:
    static void Describe(Fields<ComModuleSlot>& f);

    Ref<ComEnhanceSlot> comEnhanceSlot;
    Ref<Button> button, btnSold;
    Ref<Label> txtSellCost;

    // An empty slot can't be clicked.
    void Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance, std::function<void(ComModuleSlot&)> onClick);
    const std::shared_ptr<BaseEnhanceTemplate>& Enhance() const;
    // Marks it as chosen, with or without its sell button.
    void SetChosen(bool isChosen, bool offersSale);

    Selectable* GetPrimarySelectable() override;
    void OnCreated() override;

private:
    void Click();
    void Sell();

    std::function<void(ComModuleSlot&)> onClick_;
};

// A slot's sell button has been pressed, whether or not the shop allowed the sale.
inline constexpr EventKey<ComModuleSlot*> ON_SOLDED_ENHANCE{"ON_SOLDED_ENHANCE"};

// How many rows of modules are on the screen. The battle view hides its own meanwhile.
struct ShownModuleRows {
    int count = 0;
};

// The hero's modules, or active props, and as many empty slots as are left. It follows every change while it is enabled, and shrinks
// when the slots don't fit its rectangle.
class ListModule final : public UIComponent {
public:
    static void Describe(Fields<ListModule>& f);

    Ref<UIListComponent> listComponent;

    void Refresh(bool isActiveProp, std::function<void(ComModuleSlot&)> onClick);
    bool ListsProps() const { return refreshActiveProp_; }
    // How many it lists, and how many the hero has room for
    int OwnedCount() const { return ownedCount_; }
    int Capacity() const;
    // Those that aren't empty, from the left.
    std::vector<ComModuleSlot*> FilledSlots() const;
    Event<> onRebuilt;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Rebuild();
    void ShrinkToFit();

    bool refreshActiveProp_ = false;
    std::function<void(ComModuleSlot&)> onClick_;
    int ownedCount_ = 0;
};

}  // namespace tallivar
