#pragma once

#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class ComTopBar;
class Button;
class ComBattlePassInstance;
class Label;
class Picture;
class SceneObject;
class Selectable;
class UIController;
class UIListComponent;
struct BattlePassData;
struct UIEvent;

// The tab of a battle pass.
class ComBattlePassEntry final : public UIButton {
public:
    static void Describe(Fields<ComBattlePassEntry>& f);

    Ref<Picture> icon;
    Ref<Label> txtName, txtLevel;
    Ref<UIController> ctrlLevelMax, ctrlSelected;
};

class KeshBattlePassParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshBattlePassParam>& f);

    Ref<ComTopBar> comTopBar;
    Ref<UIListComponent> listBattlePass;
    Ref<SceneObject> parentInstance;
    Ref<Button> btnClose;
};

// Shows a tab for each unlocked pass, and the panel of the selected one. Passes that aren't complete are listed first, starting with the
// lowest level.
class UI_Win_BattlePass final : public HubWindow<KeshBattlePassParam> {
public:
    static std::shared_ptr<UI_Win_BattlePass> Instance();

    void SelectBattlePass(int index);
    ComBattlePassInstance* Panel() const { return panel_.Get(); }

    // Input by keys and gamepad. If the window shows no pass, these functions return false, so that the input is handled elsewhere
    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleConfirm() override;
    bool TryHandleTab(int step) override;
    bool TakesCommands() const override { return true; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosed() override;
    void OnCmd(const UIEvent& command) override;

    Selectable* Entry() const override;
    bool IsOnPage(const Selectable* element) const override;
    Selectable* Neighbour(const Selectable& from, Vec2 direction) const override;
    std::vector<Selectable*> Tabs() const override { return ButtonsOf(*Parts().listBattlePass); }

    void RefreshTabs();

    std::vector<BattlePassData*> tabs_;
    int selectedIndex_ = -1;
    Ref<ComBattlePassInstance> panel_;
};

}  // namespace tallivar
