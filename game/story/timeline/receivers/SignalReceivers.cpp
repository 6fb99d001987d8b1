// Receivers that forward a marker as an event, or switch parts of the battle view or of the hero's controls.
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/Fields.h"
#include "engine/timeline/Markers.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/Needs.h"
#include "game/input/bindings/InputActionDefinition.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/battle/hud/KeshBattleParam.h"
#include "game/ui/components/motion/UIDisplay.h"

namespace tallivar {

class PostEventReceiver final : public CustomReceiverBase {
public:
    static void Describe(Fields<PostEventReceiver>& f);

    std::string eventName;

private:
    void OnNotify() override { Visitor::EventCenter()->PostEvent(eventName); }
};

void PostEventReceiver::Describe(Fields<PostEventReceiver>& f) {
    f.Base<CustomReceiverBase>();
    f("eventName", &PostEventReceiver::eventName);
}
REGISTER(PostEventReceiver);

// Raises an event whose listeners are set in the template.
class EditorEventReceiver final : public CustomReceiverBase {
public:
    static void Describe(Fields<EditorEventReceiver>& f);

    Event<> onNotify;

private:
    void OnNotify() override { onNotify.Raise(); }
};

void EditorEventReceiver::Describe(Fields<EditorEventReceiver>& f) {
    f.Base<CustomReceiverBase>();
    f("onNotify", &EditorEventReceiver::onNotify);
}
REGISTER(EditorEventReceiver);

// The base of receivers that show or allow something if `display` is set, and otherwise hide or forbid it.
class UIDisplayReceiverBase : public CustomReceiverBase {
public:
    static void Describe(Fields<UIDisplayReceiverBase>& f);

    bool display = false;
};

void UIDisplayReceiverBase::Describe(Fields<UIDisplayReceiverBase>& f) {
    f.Base<CustomReceiverBase>();
    f("display", &UIDisplayReceiverBase::display);
}

// Shows or hides the whole battle view, together with the hero's controls.
class AllUIDisplayReceiver final : public UIDisplayReceiverBase {
    void OnNotify() override { ShowBattleHud(display); }
};
REGISTER(AllUIDisplayReceiver);

class OtherUIDisplayReceiver final : public UIDisplayReceiverBase {
public:
    static void Describe(Fields<OtherUIDisplayReceiver>& f);

    std::vector<OtherUIType> otherUITypes;

private:
    void OnNotify() override {
        if (KeshBattleParam* view = CurrentBattleViewParam()) view->UIDisplay(display, otherUITypes);
    }
};

void OtherUIDisplayReceiver::Describe(Fields<OtherUIDisplayReceiver>& f) {
    f.Base<UIDisplayReceiverBase>();
    f("otherUITypes", &OtherUIDisplayReceiver::otherUITypes);
}
REGISTER(OtherUIDisplayReceiver);

class ButtonEnableControllerReceiver final : public UIDisplayReceiverBase {
public:
    static void Describe(Fields<ButtonEnableControllerReceiver>& f);

    std::vector<ButtonType> buttonTypes;

private:
    void OnNotify() override {
        InputReceiver* receiver = HeroInputReceiver();
        if (!receiver) return;
        for (const ButtonType type : buttonTypes) receiver->ChangeButtonIsEnable(type, display);
    }
};

void ButtonEnableControllerReceiver::Describe(Fields<ButtonEnableControllerReceiver>& f) {
    f.Base<UIDisplayReceiverBase>();
    f("buttonTypes", &ButtonEnableControllerReceiver::buttonTypes);
}
REGISTER(ButtonEnableControllerReceiver);

class JointEnableControllerReceiver final : public UIDisplayReceiverBase {
public:
    static void Describe(Fields<JointEnableControllerReceiver>& f);

    std::vector<JointType> jointTypes;

private:
    void OnNotify() override {
        InputReceiver* receiver = HeroInputReceiver();
        if (!receiver) return;
        for (const JointType type : jointTypes) receiver->ChangeJointIsEnable(type, display);
    }
};

void JointEnableControllerReceiver::Describe(Fields<JointEnableControllerReceiver>& f) {
    f.Base<UIDisplayReceiverBase>();
    f("jointTypes", &JointEnableControllerReceiver::jointTypes);
}
REGISTER(JointEnableControllerReceiver);

}  // namespace tallivar
