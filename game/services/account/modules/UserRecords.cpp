#include "game/services/account/modules/UserRecords.h"

#include "engine/core/fields/Fields.h"
#include "game/services/account/Responses.h"

namespace tallivar {

void TokenForm::Describe(Fields<TokenForm>& f) { f("token", &TokenForm::token); }

void PhoneForm::Describe(Fields<PhoneForm>& f) { f("phone", &PhoneForm::phone); }

void SendSms_Account_PostForm::Describe(Fields<SendSms_Account_PostForm>& f) { f("account", &SendSms_Account_PostForm::account); }

void AccountPasswordForm::Describe(Fields<AccountPasswordForm>& f) {
    f("operateType", &AccountPasswordForm::operateType);
    f("account", &AccountPasswordForm::account);
    f("password", &AccountPasswordForm::password);
}

void AccountPasswordRegisterForm::Describe(Fields<AccountPasswordRegisterForm>& f) {
    f.Base<AccountPasswordForm>();
    f("nickName", &AccountPasswordRegisterForm::nickName);
    f("phone", &AccountPasswordRegisterForm::phone);
    f("captcha", &AccountPasswordRegisterForm::captcha);
}

void PhoneCaptchaRegisterForm::Describe(Fields<PhoneCaptchaRegisterForm>& f) {
    f.Base<AccountPasswordForm>();
    f("captcha", &PhoneCaptchaRegisterForm::captcha);
}

void ModifyUserInfoPostForm::Describe(Fields<ModifyUserInfoPostForm>& f) { f("nickName", &ModifyUserInfoPostForm::nickName); }

void ModifyUserPostForm::Describe(Fields<ModifyUserPostForm>& f) {
    f("captcha", &ModifyUserPostForm::captcha);
    f("password", &ModifyUserPostForm::password);
    f("phone", &ModifyUserPostForm::phone);
}

void UserTokenData::Describe(Fields<UserTokenData>& f) {
    f("token", &UserTokenData::token);
    f("data", &UserTokenData::data);
}

void LoginSuccessResponse::Describe(Fields<LoginSuccessResponse>& f) {
    f.Base<BaseResponse>();
    f("data", &LoginSuccessResponse::data);
}

void SendSmsSuccessResponse::Describe(Fields<SendSmsSuccessResponse>& f) {
    f.Base<BaseResponse>();
    f("data", &SendSmsSuccessResponse::data);
}

}  // namespace tallivar
