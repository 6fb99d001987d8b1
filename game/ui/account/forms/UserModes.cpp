#include "game/ui/account/forms/UserModes.h"

#include <openssl/rand.h>

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Task.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Responses.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserModule.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/state/saving/GameManager.h"
#include "game/ui/account/forms/InputForms.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

UserModule& ServiceUser() { return Visitor::Account()->user; }

// The password from the service settings, or eight random digits that aren't stored. Empty if the system can't provide random numbers.
std::optional<std::string> PhoneRegisterPassword() {
    if (const std::string& shared = ServiceConfig::Instance().phoneRegisterPassword; !shared.empty()) return shared;
    std::uint64_t drawn = 0;
    if (RAND_bytes(reinterpret_cast<unsigned char*>(&drawn), sizeof drawn) != 1) return std::nullopt;
    return Format("{0:D8}", drawn % 100'000'000);
}

class UI_AccountLogin : public UI_UserModeBase {
public:
    static void Describe(Fields<UI_AccountLogin>& f);

    void AutoLogin() {
        if (ServiceUser().token.empty()) return ShowTips("Token不存在，请重新登录");
        ServiceUser().LoginWithToken(ServiceUser().token, Telling("登录成功：", true), TellingFailure(""));
    }

private:
    bool Act(OnResponse<BaseResponse>, OnFailure) override {
        ServiceUser().Login(Input(0), Input(1), Telling("登录成功：", true), TellingFailure(""));
        return true;
    }
};

void UI_AccountLogin::Describe(Fields<UI_AccountLogin>& f) {
    f.Base<UI_UserModeBase>();
    f.Operation("AutoLogin", &UI_AccountLogin::AutoLogin);
}
REGISTER(UI_AccountLogin);

class UI_AccountLoginRichText : public UI_AccountLogin {
    bool Act(OnResponse<BaseResponse> success, OnFailure failure) override {
        if (GameManager::UseStandaloneOfflineMode()) {
            GameManager::instance()->EnterAccountLogin();
            Telling("Offline mode: local save will be used.", false, success)({"200", "offline"});
        } else {
            ServiceUser().Login(Input(0), Input(1), Telling("Login success: ", true, success), TellingFailure("", failure));
        }
        return true;
    }
};
REGISTER(UI_AccountLoginRichText);

class UI_PhoneLogin : public UI_UserModeBase {
    bool Act(OnResponse<BaseResponse>, OnFailure) override {
        Log::Error("该接口已经移除");  // this interface has been removed
        return true;
    }
};
REGISTER(UI_PhoneLogin);

class UI_AccountRegister : public UI_UserModeBase {
    bool Act(OnResponse<BaseResponse>, OnFailure) override {
        ServiceUser().Register(AccountPasswordRegisterForm(Input(0), Input(1), "测试"), Telling("注册成功，请返回登录", false),
                               TellingFailure("注册失败："));
        return true;
    }
};
REGISTER(UI_AccountRegister);

class UI_AccountRegisterRichText : public UI_AccountRegister {
    bool Act(OnResponse<BaseResponse> success, OnFailure failure) override {
        const bool isOnline = !GameManager::UseStandaloneOfflineMode();
        ServiceUser().Register(AccountPasswordRegisterForm(Input(0), Input(1), "Test"),
                               Telling("Register success. Please go back to login.", false, success),
                               TellingFailure(isOnline ? "Register failed: " : "", failure));
        return isOnline;
    }
};
REGISTER(UI_AccountRegisterRichText);

class UI_PhoneRegister : public UI_UserModeBase {
    bool Act(OnResponse<BaseResponse>, OnFailure) override {
        const std::optional<std::string> password = PhoneRegisterPassword();
        if (password)
            ServiceUser().Register(PhoneCaptchaRegisterForm(Input(0), Input(1), *password), Telling("注册成功，请返回登录", false),
                                   TellingFailure("注册失败："));
        return password.has_value();
    }
};
REGISTER(UI_PhoneRegister);

}  // namespace

// ---- Modes

void UI_UserModeBase::Describe(Fields<UI_UserModeBase>& f) {
    f("switchStr", &UI_UserModeBase::switchStr);
    f("tipsText", &UI_UserModeBase::tipsText);
    f("forms", &UI_UserModeBase::forms);
    f("captchaButton", &UI_UserModeBase::captchaButton);
}

const std::string& UI_UserModeBase::Input(std::size_t form) const { return forms.at(form)->InputStr(); }

void UI_UserModeBase::Init() {
    for (const Ref<InputForm>& form : forms) form->Init();
}

void UI_UserModeBase::CheckInputToAction() {
    checkAction_ = true;
    for (const Ref<InputForm>& form : forms) checkAction_ &= form->CheckToTips();
    if (captchaButton) captchaButton->CheckRelationInput();
}

void UI_UserModeBase::ShowTips(const std::string& text) {
    SetText(tipsText, text);
    ClearTipsLater(++tips_);
}

Task<> UI_UserModeBase::ClearTipsLater(int tip) {
    co_await RealSeconds(3);
    if (tip == tips_) SetText(tipsText, "");
}

OnResponse<BaseResponse> UI_UserModeBase::Telling(std::string tip, bool namesUser, OnResponse<BaseResponse> next) {
    return [self = Ref(this), tip, namesUser, next](const BaseResponse& response) {
        if (!self) return;
        self->ShowTips(namesUser ? tip + TextForPlayer(ServiceUser().UserId()) : tip);
        if (next) next(response);
    };
}

OnFailure UI_UserModeBase::TellingFailure(std::string tip, OnFailure next) {
    return [self = Ref(this), tip, next](const FailResponse& failure) {
        if (!self) return;
        self->ShowTips(tip + failure.MessageForPlayer());
        if (next) next(failure);
    };
}

// ---- Switching modes

void UI_UserBackBase::Describe(Fields<UI_UserBackBase>& f) {
    f("button_Action", &UI_UserBackBase::button_Action);
    f("modeArr", &UI_UserBackBase::modeArr);
    f("text_Switch", &UI_UserBackBase::text_Switch);
    f("otherBack", &UI_UserBackBase::otherBack);
    f.Operation("SwitchMode", &UI_UserBackBase::SwitchMode);
    f.Operation("ToOtherBack", &UI_UserBackBase::ToOtherBack);
}
REGISTER(UI_UserBackBase);

void UI_UserBackBase::OnStarted() {
    button_Action->clicked.Add(this, &UI_UserBackBase::ActionToUrl);
    Init();
}

void UI_UserBackBase::Init() {
    current_ = modeArr.size() - 1;
    SwitchMode(true);
}

void UI_UserBackBase::SwitchMode(bool initialise) {
    if (modeArr.empty()) return;
    current_ = (current_ + 1) % modeArr.size();
    for (const Ref<UI_UserModeBase>& mode : modeArr) {
        if (initialise) mode->Init();
        mode->GetObject().SetActive(mode == modeArr[current_]);
    }
    if (text_Switch) text_Switch->ChangeLocalization(modeArr[current_]->switchStr);
    OnFrame();
}

void UI_UserBackBase::OnFrame() {
    if (modeArr.empty()) return;
    modeArr[current_]->CheckInputToAction();
    button_Action->SetInteractable(modeArr[current_]->CheckAction());
}

void UI_UserBackBase::ActionToUrl() { modeArr.at(current_)->UserUrl(SuccessHandler(), FailureHandler()); }

void UI_UserBackBase::ToOtherBack() {
    otherBack->GetObject().SetActive(true);
    GetObject().SetActive(false);
}

OnResponse<BaseResponse> UI_UserBackBase::SuccessHandler() {
    return [self = Ref(this)](const BaseResponse&) { self ? self->UrlSuccess() : void(); };
}

OnFailure UI_UserBackBase::FailureHandler() {
    return [self = Ref(this)](const FailResponse&) { self ? self->UrlFail() : void(); };
}

}  // namespace tallivar
