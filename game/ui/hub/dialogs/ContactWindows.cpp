#include "game/ui/hub/dialogs/ContactWindows.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"

namespace tallivar {

void KeshContactParam::Describe(Fields<KeshContactParam>& f) {
    f.Base<KeshWindowParam>();
    f("txtName", &KeshContactParam::txtName);
    f("txtContact", &KeshContactParam::txtContact);
    f("imagePortrial", &KeshContactParam::imagePortrial);
}
REGISTER(KeshContactParam);

std::shared_ptr<UI_Win_Contact> UI_Win_Contact::Instance() { return Visitor::Logic()->Singleton<UI_Win_Contact>("UI_Win_Contact"); }
REGISTER_SCREEN(UI_Win_Contact);

void KeshNetMaskParam::Describe(Fields<KeshNetMaskParam>& f) {
    f.Base<KeshWindowParam>();
    f("emailText", &KeshNetMaskParam::emailText);
    f("emailCopyButton", &KeshNetMaskParam::emailCopyButton);
    f("copyTitle", &KeshNetMaskParam::copyTitle);
    f("copyButtonContent", &KeshNetMaskParam::copyButtonContent);
}
REGISTER(KeshNetMaskParam);

std::shared_ptr<UI_Main_NetMask> UI_Main_NetMask::Instance() { return Visitor::Logic()->Singleton<UI_Main_NetMask>("UI_Main_NetMask"); }
REGISTER_SCREEN(UI_Main_NetMask);

}  // namespace tallivar
