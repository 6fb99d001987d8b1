#include "game/ui/account/forms/InputForms.h"

#include <string_view>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Task.h"
#include "engine/text/Utf8.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void InputForm::Describe(Fields<InputForm>& f) {
    f("rule", &InputForm::rule);
    f("input", &InputForm::input);
    f("text_Tips", &InputForm::text_Tips);
    f("passwordInput", &InputForm::passwordInput);
}
REGISTER(InputForm);

void InputForm::Init() {
    input->Set("");
    SetText(text_Tips, "");
}

const std::string& InputForm::InputStr() const { return input->Text(); }

bool InputForm::CheckInput() const {
    const std::size_t length = ToLetters(InputStr()).size();
    switch (rule) {
        case Rule::Account: return length >= 5 && length <= 16;
        case Rule::AccountLogin: return length > 0;
        case Rule::Password: return length >= 8 && length <= 12;
        case Rule::ConfirmPassword: return !passwordInput || !passwordInput->CheckInput() || passwordInput->InputStr() == InputStr();
        case Rule::Phone: return ServiceFormatConfig::Instance().CheckMatchForPhone(InputStr());
        case Rule::Captcha: return ServiceFormatConfig::Instance().CheckMatchForCaptcha(InputStr());
    }
    return true;
}

bool InputForm::CheckToTips() {
    // In the order of the enum Rule.
    static constexpr std::string_view tips[] = {"账号名需5至16位", "需填写账号名/邮箱/手机号", "密码需8至12位",
                                                "密码不一致",      "输入正确的11位手机号码",   "输入6位验证码"};
    if (InputStr() != failedText_) failure_.clear();
    const bool isValid = CheckInput();
    SetText(text_Tips, isValid ? std::string_view(failure_) : tips[static_cast<int>(rule)]);
    return isValid;
}

void InputForm::ShowFailure(std::string message) {
    failure_ = std::move(message);
    failedText_ = InputStr();
}

void CaptchaButtonForm::Describe(Fields<CaptchaButtonForm>& f) {
    f("waitTime", &CaptchaButtonForm::waitTime);
    f("button_GetCaptcha", &CaptchaButtonForm::button_GetCaptcha);
    f("text_Captcha", &CaptchaButtonForm::text_Captcha);
    f("relationInputForm", &CaptchaButtonForm::relationInputForm);
    f("getCaptchaStr", &CaptchaButtonForm::getCaptchaStr);
    f("getCaptchaOverStr", &CaptchaButtonForm::getCaptchaOverStr);
}
REGISTER(CaptchaButtonForm);

void CaptchaButtonForm::OnCreated() { button_GetCaptcha->clicked.Add(this, &CaptchaButtonForm::UrlToGetCaptcha); }

void CaptchaButtonForm::CheckRelationInput() {
    button_GetCaptcha->SetInteractable(CanGetCaptcha());
    if (!gettingCaptcha_) SetText(text_Captcha, getCaptchaStr);
}

void CaptchaButtonForm::UrlToGetCaptcha() {
    if (!CanGetCaptcha()) return;
    gettingCaptcha_ = true;
    CheckRelationInput();
    const auto onSent = [self = Ref(this)](const SuccessResponse&) {
        if (self) self->CaptchaCountDown();
    };
    Visitor::Account()->user.SendSms({relationInputForm->InputStr()}, onSent, [self = Ref(this)](const FailResponse& failure) {
        if (!self) return;
        self->gettingCaptcha_ = false;
        self->relationInputForm->ShowFailure(failure.MessageForPlayer());
    });
}

Task<> CaptchaButtonForm::CaptchaCountDown() {
    for (int left = waitTime; left > 0; --left) {
        SetText(text_Captcha, "{0}({1}秒)", getCaptchaOverStr, left);
        co_await RealSeconds(1);
    }
    gettingCaptcha_ = false;
}

}  // namespace tallivar
