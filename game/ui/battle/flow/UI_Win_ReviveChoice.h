#pragma once

#include <functional>
#include <string>

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/RunKinds.h"
#include "game/ui/battle/controls/WidgetPool.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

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
    Ref<Label> txtFodder;  // the price of this revival, which is one ticket; red if the player has none
    // Controllers whose page shows whether this type of revival is used up (page 1) or available, and whether it costs a ticket (page 1) or
    // is free
    Ref<UIController> ctrlActive, ctrlNeedFodder;
    Ref<Button> clickable;
    std::string inActiveTips;  // the id of the text shown when the player chooses a type that is used up

    void SetReviveInfo(ReviveType type);
    ReviveType Type() const { return type_; }
    int GetRemainReviveTimes() const;

private:
    ReviveType type_{};
};

struct ReviveChoiceUIParam : IUIParam {
    // Called when the player has chosen to revive the hero, before the window closes.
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

// Lets the player revive the hero or end the run. Only one choice is possible each time that the window opens.
class UI_Win_ReviveChoice final : public RunWindow<UI_Win_ReviveChoice, KeshReviveChoiceParam, WindowHolds::ControlsAndTime>,
                                  public UIInputPolicy {
public:
    bool TryHandleNavigation(Vec2 direction) override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override { FocusUnlessTouched(Entry()); }
    void OnResume() override;

    Selectable* Entry() const;
    void ConfirmToRevive(ReviveChoiceForm& form);
    void AskToLeave();

    WidgetPool<ReviveChoiceForm> forms_;
    std::function<void()> onReviveAction_;
};

}  // namespace tallivar
