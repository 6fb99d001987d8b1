#pragma once

#include <string>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Task.h"

namespace tallivar {

class Button;
class InputField;
class Label;

// An input field that checks its text. A message below it says what is wrong.
class InputForm : public Component {
public:
    enum class Rule { Account, AccountLogin, Password, ConfirmPassword, Phone, Captcha };

    static void Describe(Fields<InputForm>& f);

    // Clears the text and the message below it.
    void Init();
    const std::string& InputStr() const;
    bool CheckInput() const;
    // Returns whether the input is valid. If it isn't, the message below the field says why.
    bool CheckToTips();
    // Shows an error from the account service below the field until the text changes.
    void ShowFailure(std::string message);

    Rule rule = Rule::Account;
    Ref<InputField> input;
    Ref<Label> text_Tips;
    Ref<InputForm> passwordInput;  // if this field repeats a password: the field with that password

private:
    std::string failure_, failedText_;
};
ENUM_NAMES(InputForm::Rule, Account, AccountLogin, Password, ConfirmPassword, Phone, Captcha);

// Requests a code by text message for the phone number in another form. Then counts down, even while the object is inactive.
class CaptchaButtonForm : public Component {
public:
    static void Describe(Fields<CaptchaButtonForm>& f);

    bool CanGetCaptcha() const { return !gettingCaptcha_ && relationInputForm->CheckInput(); }
    void CheckRelationInput();
    void UrlToGetCaptcha();

    int waitTime = 60;
    Ref<Button> button_GetCaptcha;
    Ref<Label> text_Captcha;
    Ref<InputForm> relationInputForm;
    std::string getCaptchaStr = "发送短信验证码", getCaptchaOverStr = "已发送验证码短信";

    void OnCreated() override;

private:
    Task<> CaptchaCountDown();

    bool gettingCaptcha_ = false;  // true from the request of a code until the end of the countdown
};

}  // namespace tallivar
