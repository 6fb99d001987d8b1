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

// The overlay's states: closed; an owned module that can be sold; a new enhancement that needs a slot; the new and the owned enhancement
// side by side.
enum class ShopNavigationState { Base, ModuleInspect, ReplaceSelectTarget, ReplaceConfirm };

// The hero's row of modules in a window, with an overlay for inspecting, selling or replacing them.
class OwnedModules final : public Component {
public:
    using Enhancement = std::shared_ptr<BaseEnhanceTemplate>;
    static void Describe(Fields<OwnedModules>& f);

    Ref<ListModule> listModule;
    Ref<ComSelectedModuleMask> comSelectedModuleMask;
    Ref<Button> btnReplace;
    Ref<Label> txtModuleCount, txtReplaceTip, txtInfoTip;

    // Whether clicking a module still offers the replacement after the overlay has been closed.
    bool candidateOutlastsOverlay = false;

    // Raised when the player wants to replace the owned enhancement (second) by the new one (first). The window does the replacement.
    Event<Enhancement, Enhancement> onReplace;
    // Raised after a click on a sell button, before the overlay closes.
    Event<> onSold;
    Event<> onStateChanged;

    // Closes the overlay and removes the candidate for a replacement. The row then shows props or modules. While there is a candidate, the
    // row shows its type.
    void Reset(bool listsProps);
    // Ignores clicks on the row until the next reset.
    void Lock() { isLocked_ = true; }
    void BeginReplace(Enhancement candidate);
    void CloseOverlay();

    ShopNavigationState State() const;
    bool IsOverlayOpen() const { return State() != ShopNavigationState::Base; }
    // All slots that aren't empty, from the left.
    std::vector<Selectable*> Slots() const;
    // Returns the elements that can have the focus while the overlay is open. When inspecting a module, the focus starts at its slot or its
    // sell button.
    FocusPage OverlayPage(bool entersAtSellButton) const;
    // The card whose extra information is shown while the overlay is open.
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
