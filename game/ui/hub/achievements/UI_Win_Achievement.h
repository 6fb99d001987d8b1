#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/achievements/AchievementViews.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class ComTopBar;
class AchievementFace;
class Button;
class Selectable;
class UIComponent;
class UIController;
class UIListComponent;
class UIVirtualList;

class KeshAchievementParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshAchievementParam>& f);

    Ref<ComTopBar> comTopBar;
    Ref<UIController> CtrlSelected;  // page 1 shows the details
    Ref<UIVirtualList> listAchievementContentGO;
    Ref<UIListComponent> listAchievementTagFilterContentGO;
    Ref<AchievementFace> comSelectedAchievement;
    Ref<Button> btnClose;
};

// Shows the achievements, with a tab for each tag. Claimable ones are listed first, then those closest to completion, then claimed ones.
class UI_Win_Achievement final : public HubWindow<KeshAchievementParam> {
public:
    static std::shared_ptr<UI_Win_Achievement> Instance();

    bool TryHandleTab(int step) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;

    // Keys and gamepad. The focus stays within the list, and the focused achievement is selected
    Selectable* Entry() const override;
    bool IsOnPage(const Selectable* element) const override { return IndexOfCell(element) >= 0; }
    Selectable* Neighbour(const Selectable& from, Vec2 direction) const override;
    void OnFocused(Selectable& element) override;
    void OnConfirm(Selectable& focus) override;
    std::vector<Selectable*> Tabs() const override { return ButtonsOf(*Parts().listAchievementTagFilterContentGO); }
    int IndexOfCell(const Selectable* element) const;
    Selectable* RevealCell(int index) const;

    void CollectTags();
    void Refresh();
    void RefreshTabs();
    void RefreshDetail() const;
    void RenderCell(UIComponent& item, int index);
    void SelectTag(AchievementTag tag);
    void Select(int id);
    void Claim(int id);

    std::vector<AchievementTag> tags_;
    std::optional<AchievementTag> selectedTag_;
    std::vector<AchievementShowData> views_;
    int selectedId_ = -1;
    bool entersAtTop_ = false;  // whether the focus starts at the first entry: after a claim, because the next reward is there
};

}  // namespace tallivar
