#include "game/ui/hub/dialogs/UI_Win_AgeTip.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/focus/SelectInputManager.h"

namespace tallivar {

void KeshAgeTipParam::Describe(Fields<KeshAgeTipParam>& f) {
    f.Base<KeshWindowParam>();
    f("scrollBar", &KeshAgeTipParam::scrollBar);
    f("confirmButton", &KeshAgeTipParam::confirmButton);
}
REGISTER(KeshAgeTipParam);

std::shared_ptr<UI_Win_AgeTip> UI_Win_AgeTip::Instance() { return Visitor::Logic()->Singleton<UI_Win_AgeTip>("UI_Win_AgeTip"); }
REGISTER_SCREEN(UI_Win_AgeTip);

void UI_Win_AgeTip::Show() { Visitor::Window()->Open(Instance(), std::make_shared<AnimationMotion>(), std::make_shared<AgeTipUIParam>()); }

void UI_Win_AgeTip::OnInitialize() { WindowParam()->confirmButton->clicked.Add(this, &UI_Win_AgeTip::CloseSelf); }

bool UI_Win_AgeTip::Dismiss() {
    if (IsOpen()) SelectInputManager::BaseAction1(*WindowParam()->confirmButton);
    return true;
}

}  // namespace tallivar
