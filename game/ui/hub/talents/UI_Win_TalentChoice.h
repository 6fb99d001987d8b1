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

// One talent on the blackboard that the window shows.
class ComTalent final : public Component {
public:
    static void Describe(Fields<ComTalent>& f);

    Ref<Picture> icon;
    Ref<Label> txtLv;
    Ref<Button> button;

    // Lists of objects that are only visible while the condition in the list's name is true
    using Objects = std::vector<Ref<SceneObject>>;
    Objects onMaxLvOverZeroShowObjects, onSelectActiveObjects, onHasLvActiveObjects, onHasNextNodeShowObjects, onNextNodeHasLvShowObjects;

    void Refresh(int line, int pos, bool isSelected) const;
};

// Shows details of the selected talent.
class ComSelectFrame final : public Component {
public:
    static void Describe(Fields<ComSelectFrame>& f);

    Ref<Picture> icon;
    Ref<Label> txtName, txtDescribe, txtCost;
    Ref<Button> btnUpgrade;
    Ref<SceneObject> maxObject;  // shown instead of `btnUpgrade` if the talent has its highest level

    void InitByTalentData(int line, int pos) const;
};

class KeshTalentChoiceParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshTalentChoiceParam>& f);

    std::vector<Ref<UIListComponent>> talentParents;  // one for each line, which is a series of talents that require each other
    Ref<ComSelectFrame> selectFrame;
    Ref<ComTopBar> comTopBar;
    Ref<Button> btnClose;
};

// The night school with three lines of talents, which are bought for Coin. A talent requires the highest level of the one above it.
class UI_Win_TalentChoice final : public HubWindow<KeshTalentChoiceParam> {
public:
    static std::shared_ptr<UI_Win_TalentChoice> Instance();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    FocusPage Page() const override;
    // The button names the key that confirms, so that this must work at once.
    bool MarksAlsoForPointers() const override { return true; }
    void OnConfirm(Selectable& focus) override;
    void OnFocused(Selectable& element) override;

    void Select(int line, int pos);
    void RequestUpgradeTalentData();
    ComTalent* NodeAt(int line, int pos) const;

    int line_ = 0, pos_ = 0;
};

}  // namespace tallivar
