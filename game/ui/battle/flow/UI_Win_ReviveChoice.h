#pragma once

#include <functional>
#include <string>

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/RunKinds.h"
#include "game/ui/battle/controls/WidgetPool.h"
#include "game/ui/battle/flow/RunWindow.h"

namespace tallivar {

class Button;
class ComTopBar;
class Label;
class Picture;
class SceneObject;
class UIController;

// One type of revival, with the number of uses left.
class ReviveChoiceForm final : public Component {
public:
    static void Describe(Fields<ReviveChoiceForm>& f);

    Ref<Picture> image_Icon, imageFodderIcon;
    Ref<Label> txtName, txtLessTime;
    Ref<Label> txtFodder;  // the cost of one ticket, red if the player has none
    // The pages of these two controllers: available or used up; free or for a ticket
    Ref<UIController> ctrlActive, ctrlNeedFodder;
    Ref<Button> clickable;
    std::string inActiveTips;  // shown when a used-up type is chosen

    void SetReviveInfo(ReviveType type);
    ReviveType Type() const { return type_; }
    int GetRemainReviveTimes() const;

private:
    ReviveType type_{};
};

struct ReviveChoiceUIParam : IUIParam {
    // Called after a choice, before the window closes.
    std::function<void()> onReviveAction;
};

class KeshReviveChoiceParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshReviveChoiceParam>& f);

    Ref<ReviveChoiceForm> reviveChoicePrefab;
    Ref<Button> button_Close;
    Ref<ComTopBar> topbar;
    std::string exitTipsKey;
};

// Lets the player revive the hero or end the run. Only one choice is possible each time.
class UI_Win_ReviveChoice final : public RunWindow<UI_Win_ReviveChoice, KeshReviveChoiceParam, WindowHolds::ControlsAndTime> {
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override { FocusFirstUsable(); }
    void OnResume() override;

    void FocusFirstUsable() const;
    void ConfirmToRevive(ReviveChoiceForm& form);
    void AskToLeave();

    WidgetPool<ReviveChoiceForm> forms_;
    std::function<void()> onReviveAction_;
};

}  // namespace tallivar
