#pragma once

#include <memory>
#include <string>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/account/login/AccountWindow.h"

namespace tallivar {

class Button;
class Label;

class KeshUserInfoParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshUserInfoParam>& f);

    Ref<Label> accountText, manageAccountText;
    Ref<Button> registerOutButton, closeButton;
    std::string registerOutButtonText;  // the id of the text on `manageAccountText`
};

// Shows the account that is logged in, and buttons for the legal texts.
class UI_Main_UserInfo : public AccountWindow<KeshUserInfoParam> {
public:
    static std::shared_ptr<UI_Main_UserInfo> Instance();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
};

// The parts of a window for uploading and downloading a save. This window doesn't exist yet.
class KeshUploadDataParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshUploadDataParam>& f);

    Ref<Button> uploadButton, downloadButton;
    Ref<Label> uploadPositionText, uploadIcon0Text, uploadIcon1Text, downloadPositionText, downloadIcon0Text, downloadIcon1Text;
};

class KeshUserServiceParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshUserServiceParam>& f);

    Ref<Label> emailText;
    Ref<Button> emailCopyButton, closeButton;
    std::string copyTitle, copyButtonContent;  // text ids
};

// Shows the e-mail address of the customer service, which can be copied.
class UI_Main_UserService : public AccountWindow<KeshUserServiceParam> {
public:
    static std::shared_ptr<UI_Main_UserService> Instance();

private:
    void OnInitialize() override;
    void CopyAddress();
};

}  // namespace tallivar
