#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/ui/focus/pages/FocusPage.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Button;
class ComEnhanceDes;
class ComModuleSlot;
class ComSelectedModuleMask;
class Label;
class ListModule;

// What the overlay shows: nothing; an owned module, which can be sold; a candidate that needs a slot; or both side by side.
enum class ShopNavigationState { Base, ModuleInspect, ReplaceSelectTarget, ReplaceConfirm };

// The hero's row of modules in a window, and the overlay in which one is inspected, sold, or chosen to make room for a candidate.
class OwnedModules final : public Component {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    static void Describe(Fields<OwnedModules>& f);

    Ref<ListModule> listModule;
    Ref<ComSelectedModuleMask> comSelectedModuleMask;
    Ref<Button> btnReplace;
    Ref<Label> txtModuleCount, txtReplaceTip, txtInfoTip;

    // Whether a click on a module still offers the swap after the overlay has been closed.
    bool candidateOutlastsOverlay = false;

    // The player wants the candidate in place of the owned one. The window makes the swap.
    Event<Enhancement, Enhancement> onReplace;
    // A sell button has been pressed; the overlay closes next.
    Event<> onSold;
    Event<> onStateChanged;

    // Starts anew, without overlay or candidate. The row lists props or modules; while there is a candidate, its kind.
    void Reset(bool listsProps);
    // The row ignores clicks until the next reset.
    void Lock() { isLocked_ = true; }
    void BeginReplace(Enhancement candidate);
    void CloseOverlay();

    ShopNavigationState State() const;
    bool IsOverlayOpen() const { return State() != ShopNavigationState::Base; }
    // The filled slots, from the left.
    std::vector<Selectable*> Slots() const;
    // For the states with an overlay. In an inspection the focus comes in at the slot, or at its sell button.
    FocusPage OverlayPage(bool entersAtSellButton) const;
    // The card that "look closer" means while the overlay is open.
    ComEnhanceDes* OverlayCard() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void RefreshRow();
    void OnRowRebuilt();
    void Choose(ComModuleSlot& slot);
    void Replace();
    void OnSlotSold(ComModuleSlot* slot);
    void Show();

    bool listsProps_ = false, isLocked_ = false, isOverlayOpen_ = false;
    Enhancement candidate_, chosen_;
    Ref<ComModuleSlot> chosenSlot_;
};

}  // namespace tallivar
