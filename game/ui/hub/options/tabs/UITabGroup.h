#pragma once

#include <vector>

#include "engine/core/scene/Component.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class UITabButton;
class UITabPage;

// A row of tabs. One of them is selected and shows its page. The tabs must be below this object. They register themselves in the order in
// which they are enabled.
class UITabGroup final : public Component, public IUITabRow {
public:
    // The tab that is selected first. By default, or if it isn't enabled, the first tab.
    Ref<UITabButton> defaultTab;

    // Add or remove a tab. If the selected tab is removed, no tab is selected, and the visible page doesn't change
    void Register(UITabButton* tab);
    void Unregister(UITabButton* tab);

    // Selecting. All functions but ResetToDefault play the tabs' transitions
    UITabButton* CurrentTab() const;
    Selectable* CurrentTabButton() const override;
    void Select(UITabButton* tab);
    void SelectByPage(const UITabPage* page);
    void ResetToDefault();

    // The next usable tab in the direction of the offset's sign, continuing at the other end. If there is no other, the selected tab
    UITabButton* GetRelativeTab(int offset) const;
    void SelectRelative(int offset) { Select(GetRelativeTab(offset)); }
    // Clicks a tab like the player would, including its sound. Returns false if there is none.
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
