#include "game/ui/account/login/UserWindows.h"

#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/MessageType.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/login/AccountFields.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/dialogs/UI_Main_Information.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"

namespace tallivar {

void KeshUserInfoParam::Describe(Fields<KeshUserInfoParam>& f) {
    f.Base<KeshWindowParam>();
    f("accountText", &KeshUserInfoParam::accountText);
    f("manageAccountText", &KeshUserInfoParam::manageAccountText);
    f("registerOutButton", &KeshUserInfoParam::registerOutButton);
    f("closeButton", &KeshUserInfoParam::closeButton);
    f("registerOutButtonText", &KeshUserInfoParam::registerOutButtonText);
}
REGISTER(KeshUserInfoParam);

std::shared_ptr<UI_Main_UserInfo> UI_Main_UserInfo::Instance() { return Visitor::Logic()->Singleton<UI_Main_UserInfo>("UI_Main_UserInfo"); }
REGISTER_SCREEN(UI_Main_UserInfo);

void UI_Main_UserInfo::OnInitialize() {
    WindowParam()->closeButton->clicked.Add(this, &UI_Main_UserInfo::CloseSelf);
    WindowParam()->registerOutButton->clicked.Add(this, [] {
        if (!GameManager::UseStandaloneOfflineMode()) UI_Win_NoticeTips1::Show(MessageType::ManageAccountTips, &LoginConfig::ManageAccount);
    });
}

void UI_Main_UserInfo::OnShowing(const UIParam&) {
    const KeshUserInfoParam& parts = *WindowParam();
    const bool isOffline = GameManager::UseStandaloneOfflineMode();
    const std::string localId = Visitor::Settings()->gameSetting.userId;
    SetText(parts.accountText, !isOffline ? RememberedLogin::Account() : localId.empty() ? "LocalPlayer" : localId);
    SetText(parts.manageAccountText, isOffline ? std::string("单机模式") : ToLocalizeStr(parts.registerOutButtonText));
    parts.registerOutButton->GetObject().SetActive(!isOffline);
}

void KeshUploadDataParam::Describe(Fields<KeshUploadDataParam>& f) {
    f.Base<KeshWindowParam>();
    f("uploadButton", &KeshUploadDataParam::uploadButton);
    f("uploadPositionText", &KeshUploadDataParam::uploadPositionText);
    f("uploadIcon0Text", &KeshUploadDataParam::uploadIcon0Text);
    f("uploadIcon1Text", &KeshUploadDataParam::uploadIcon1Text);
    f("downloadButton", &KeshUploadDataParam::downloadButton);
    f("downloadPositionText", &KeshUploadDataParam::downloadPositionText);
    f("downloadIcon0Text", &KeshUploadDataParam::downloadIcon0Text);
    f("downloadIcon1Text", &KeshUploadDataParam::downloadIcon1Text);
}
REGISTER(KeshUploadDataParam);

void KeshUserServiceParam::Describe(Fields<KeshUserServiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("emailText", &KeshUserServiceParam::emailText);
    f("emailCopyButton", &KeshUserServiceParam::emailCopyButton);
    f("closeButton", &KeshUserServiceParam::closeButton);
    f("copyTitle", &KeshUserServiceParam::copyTitle);
    f("copyButtonContent", &KeshUserServiceParam::copyButtonContent);
}
REGISTER(KeshUserServiceParam);

std::shared_ptr<UI_Main_UserService> UI_Main_UserService::Instance() {
    return Visitor::Logic()->Singleton<UI_Main_UserService>("UI_Main_UserService");
}
REGISTER_SCREEN(UI_Main_UserService);

void UI_Main_UserService::OnInitialize() {
    SetText(WindowParam()->emailText, AccountLoginSettings::Instance().serviceEmail);
    WindowParam()->emailCopyButton->clicked.Add(this, &UI_Main_UserService::CopyAddress);
    WindowParam()->closeButton->clicked.Add(this, &UI_Main_UserService::CloseSelf);
}

void UI_Main_UserService::CopyAddress() {
    const KeshUserServiceParam& parts = *WindowParam();
    The<System>().SetClipboard(parts.emailText->Text());
    const std::string title(ToLocalizeStr(parts.copyTitle)), button(ToLocalizeStr(parts.copyButtonContent));
    Visitor::Window()->Open(UI_Main_Information::Instance(), nullptr,
                            std::make_shared<InformationParam>(title, "", button, nullptr, 700, 350));
}

}  // namespace tallivar
