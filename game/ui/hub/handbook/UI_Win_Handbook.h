#pragma once

#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/HubKinds.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class ComTopBar;
class Button;
class ComTagButton;
class HandbookKeywordField;
class HandbookTab;
class Selectable;
class UIController;
struct UIEvent;

class KeshHandbookParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshHandbookParam>& f);

    Ref<Button> btnClose;
    Ref<ComTopBar> comTopBar;
    Ref<HandbookKeywordField> inputKeywordFilter;
    Ref<UIController> ctrlTabs;  // pages: heroes, modules
    Ref<ComTagButton> btnTabAgent, btnTabEnhance;
    Ref<HandbookTab> tabAgent, tabEnhance;
};

// Shows heroes and modules, which can also be bought here. The window opens with the tab that was shown last time, and without a selection.
// The focused entry is selected, and confirm clicks the button in its details.
class UI_Win_Handbook final : public HubWindow<KeshHandbookParam> {
public:
    static std::shared_ptr<UI_Win_Handbook> Instance();

    void SwitchTab(HandbookType tab);

    bool TakesCommands() const override { return true; }
    bool TryHandleTab(int step) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnCmd(const UIEvent& command) override;

    Selectable* Entry() const override;
    bool IsOnPage(const Selectable* element) const override;
    Selectable* Neighbour(const Selectable& from, Vec2 direction) const override;
    void OnFocused(Selectable& element) override;
    void OnConfirm(Selectable& focus) override;
    // The details of an entry that was selected by mouse already name the key for their button.
    bool ConfirmsEntryAtOnce() const override;
    std::vector<Selectable*> Tabs() const override;

    HandbookTab& Tab() const;
    // Reads and shows the entries again. The focus follows the selected entry, which moves to another place once it is bought.
    void Refresh();

    HandbookType currentTab_ = HandbookType::Agent;
};

}  // namespace tallivar
