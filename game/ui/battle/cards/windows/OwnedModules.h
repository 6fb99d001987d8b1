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
class UIActionPromptDisplay;

// What the overlay of OwnedModules shows: nothing, because it is closed; an owned module that can be sold; a new enhancement that needs a
// slot; the new and the owned enhancement side by side.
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
    // The keys that replace a module or sell it, and the one that leads to the sell button
    Ref<SceneObject> swapKeys, sellKeys;
    Ref<UIActionPromptDisplay> keyToSell;

    // Whether the player can still take a new enhancement that needs a slot after closing the overlay without choosing what it replaces.
    // Clicking a module then offers the replacement again.
    bool candidateOutlastsOverlay = false;

    // Raised when the player wants to replace the owned enhancement (second) by the new one (first). The window does the replacement.
    Event<Enhancement, Enhancement> onReplace;
    // Raised after a click on a module's sell button, even if the sale was refused. The overlay that shows the module is closed afterwards.
    Event<> onSold;
    Event<> onStateChanged;

    // Closes the overlay in which modules are inspected and replaced, and forgets a new enhancement that still needed a slot. From then on
    // the row lists the hero's props or modules, as `listsProps` says, or those of the same type while a later enhancement needs a slot.
    void Reset(bool listsProps);
    // Lists the hero's props or modules from now on, because the player considers an offer of that type.
    void List(bool props);
    // Ignores clicks on the hero's modules until the next `Reset`.
    void Lock() { isLocked_ = true; }
    void BeginReplace(Enhancement candidate);
    // Returns from the comparison to the choice of the module that is replaced. Returns the slot that was compared, or null if none was.
    Selectable* StopComparing();
    void CloseOverlay();

    ShopNavigationState State() const;
    bool IsOverlayOpen() const { return State() != ShopNavigationState::Base; }
    // The slots that contain a module or a prop, from the left.
    std::vector<Selectable*> Slots() const;
    // Returns the elements that can have the focus while the overlay is open. When inspecting a module, the focus stays on its slot, so
    // that selling takes a move and a press.
    FocusPage OverlayPage() const;
    // Must be called when the focus has moved. Shows the module in the focused slot, if the overlay shows another one. Otherwise its
    // buttons would act on a module that isn't focused.
    void FollowFocus(const Selectable* focus);
    // The card whose extra information is shown while the player inspects or replaces an owned module.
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
    void ShowKeyToSell(const Selectable* focus);

    bool listsProps_ = false, isLocked_ = false, isOverlayOpen_ = false;
    Enhancement candidate_, chosen_;
    Ref<ComModuleSlot> chosenSlot_;
};

}  // namespace tallivar
