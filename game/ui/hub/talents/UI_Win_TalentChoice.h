#pragma once

#include <memory>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class ComTopBar;
class Label;
class Picture;
class SceneObject;
class Selectable;
class UIListComponent;

// One lesson on the blackboard.
class ComTalent final : public Component {
public:
    static void Describe(Fields<ComTalent>& f);

    Ref<Picture> icon;
    Ref<Label> txtLv;
    Ref<Button> button;

    // Each group is shown while its condition holds
    using Objects = std::vector<Ref<SceneObject>>;
    Objects onMaxLvOverZeroShowObjects, onSelectActiveObjects, onHasLvActiveObjects, onHasNextNodeShowObjects, onNextNodeHasLvShowObjects;

    void Refresh(int line, int pos, bool isSelected) const;
};

// The panel about the selected lesson.
class ComSelectFrame final : public Component {
public:
    static void Describe(Fields<ComSelectFrame>& f);

    Ref<Picture> icon;
    Ref<Label> txtName, txtDescribe, txtCost;
    Ref<Button> btnUpgrade;
    Ref<SceneObject> maxObject;  // stands in for the button at the highest level

    void InitByTalentData(int line, int pos) const;
};

class KeshTalentChoiceParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshTalentChoiceParam>& f);

    std::vector<Ref<UIListComponent>> talentParents;  // one for each line
    Ref<ComSelectFrame> selectFrame;
    Ref<ComTopBar> comTopBar;
    Ref<Button> btnClose;
};

// The night school: three lines of talents, learned for Coin. A lesson needs the one above it finished.
class UI_Win_TalentChoice final : public HubWindow<KeshTalentChoiceParam> {
public:
    static std::shared_ptr<UI_Win_TalentChoice> Instance();

    bool TryHandleConfirm() override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    FocusPage Page() const override;
    void OnConfirm(Selectable& focus) override;
    void OnFocused(Selectable& element) override;

    void Select(int line, int pos);
    void RequestUpgradeTalentData();
    ComTalent* NodeAt(int line, int pos) const;

    int line_ = 0, pos_ = 0;
};

}  // namespace tallivar
