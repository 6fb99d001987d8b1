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
class Label;
class Picture;
class Selectable;
class UIController;
class UIListComponent;
struct BattleHardLevelVO;

// The card of a difficulty.
class ComLevelChoice final : public Component {
public:
    static void Describe(Fields<ComLevelChoice>& f);

    Ref<Picture> iconLevel;
    Ref<Label> txtName, txtDes;
    Ref<UIController> ctrlChosed, ctrlUnlock;  // page 1 if the difficulty is chosen, or unlocked
    Ref<UIController> ctrlTide;                // the card's picture, with one page for each difficulty
    Ref<Button> button;

    void Refresh(const BattleHardLevelVO& row) const;
};

class KeshLevelChoiceParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshLevelChoiceParam>& f);

    Ref<UIListComponent> listChoice;
    Ref<Button> buttonReady, btnClose;
};

// The first window before a run, for choosing the difficulty. It stays open below the window for choosing the hero.
class UI_Win_LevelChoice final : public HubWindow<KeshLevelChoiceParam> {
public:
    static std::shared_ptr<UI_Win_LevelChoice> Instance();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    FocusPage Page() const override;
    void OnConfirm(Selectable& focus) override;

    void Refresh();
    void OnClickComLevelChoice(const BattleHardLevelVO& row);
    Selectable* ChosenCard() const;

    std::vector<const BattleHardLevelVO*> defines_;
};

}  // namespace tallivar
