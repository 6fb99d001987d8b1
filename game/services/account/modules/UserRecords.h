#pragma once

// Records that the user module sends and receives. Their fields have the names used in the JSON.

#include <optional>
#include <string>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"
#include "game/services/messages/MessageRecords.h"

namespace tallivar {

struct TokenForm {
    static void Describe(Fields<TokenForm>& f);
    std::string token;
};

struct PhoneForm {
    static void Describe(Fields<PhoneForm>& f);
    std::string phone;
};

struct SendSms_Account_PostForm {
    static void Describe(Fields<SendSms_Account_PostForm>& f);
    std::string account;
};

struct AccountPasswordForm {
    static void Describe(Fields<AccountPasswordForm>& f);
    int operateType = 0;  // 0: account and password, 1: phone and code
    std::string account, password;
};

struct AccountPasswordRegisterForm : AccountPasswordForm {
    static void Describe(Fields<AccountPasswordRegisterForm>& f);
    AccountPasswordRegisterForm(std::string account, std::string password, std::string nickName, std::optional<std::string> phone = {},
                                std::optional<std::string> code = {})
        : AccountPasswordForm{0, std::move(account), std::move(password)},
          nickName(std::move(nickName)),
          phone(std::move(phone)),
          captcha(std::move(code)) {}

    std::string nickName;
    std::optional<std::string> phone, captcha;
};

struct PhoneCaptchaRegisterForm : AccountPasswordForm {
    static void Describe(Fields<PhoneCaptchaRegisterForm>& f);
    PhoneCaptchaRegisterForm(std::string phone, std::string code, std::string password)
        : AccountPasswordForm{1, std::move(phone), std::move(password)}, captcha(std::move(code)) {}

    std::string captcha;
};

struct ModifyUserInfoPostForm {
    static void Describe(Fields<ModifyUserInfoPostForm>& f);
    std::string nickName;
};

struct ModifyUserPostForm {
    static void Describe(Fields<ModifyUserPostForm>& f);
    std::string captcha, password, phone;
};

// The `data` in the reply to a login. If the login itself used a token, the reply doesn't contain one.
struct UserTokenData {
    static void Describe(Fields<UserTokenData>& f);
    std::string token;
    std::optional<UserInfoData> data;
};

struct LoginSuccessResponse : SuccessResponse {
    static void Describe(Fields<LoginSuccessResponse>& f);
    UserTokenData data;
};
using TokenLoginResponse = LoginSuccessResponse;

struct SendSmsSuccessResponse : SuccessResponse {
    static void Describe(Fields<SendSmsSuccessResponse>& f);
    std::string data;
};

}  // namespace tallivar
