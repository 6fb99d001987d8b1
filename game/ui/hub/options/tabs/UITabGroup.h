#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class UITabButton;
class UITabPage;

// A row of tabs, of which one is current and shows its page. The tabs stand below it and join it by themselves, in the order in which
// they are enabled.
class UITabGroup final : public Component, public IUITabRow {
public:
    // The tab to begin with. Without one, or while it is off, the first.
    Ref<UITabButton> defaultTab;

    // A current tab that leaves takes the choice along; its page stays as it is
    void Register(UITabButton* tab);
    void Unregister(UITabButton* tab);

    // Choosing. All but the reset play the tabs' movements
    UITabButton* CurrentTab() const;
    Selectable* CurrentTabButton() const override;
    void Select(UITabButton* tab);
    void SelectByPage(const UITabPage* page);
    void ResetToDefault();

    // The next usable tab in the direction of the offset's sign, round the ends; the current one only if there is no other
    UITabButton* GetRelativeTab(int offset) const;
    void SelectRelative(int offset) { Select(GetRelativeTab(offset)); }
    // As if the player had clicked it, with its sound. False if there is none.
    bool TryClickRelative(int offset) override;
    static bool IsUsable(const UITabButton* tab);
    std::vector<Selectable*> UsableTabButtons() const;

    void OnStarted() override;
    static void Describe(Fields<UITabGroup>& f);

private:
    UITabButton* InitialTab() const;
    void ApplySelection(UITabButton* next, bool instant);

    std::vector<Ref<UITabButton>> tabs_;
    Ref<UITabButton> currentTab_;
    bool hasInitialized_ = false;
};

}  // namespace tallivar
