#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/messages/MessageRecords.h"

namespace tallivar {

// Registration, login and the current user: `Visitor::Account()->user`. Offline, a login succeeds at once as the local player, while
// registrations and verification codes fail with "OFFLINE_MODE".
class UserModule {
public:
    static FailResponse OfflineRegisterFailure() { return {"OFFLINE_MODE", "Offline mode: account register is disabled."}; }
    static FailResponse OfflineSmsFailure() { return {"OFFLINE_MODE", "Offline mode: SMS verification is disabled."}; }

    void Register(const AccountPasswordRegisterForm& form, OnResponse<SuccessResponse> success, OnFailure failure);
    void Register(const PhoneCaptchaRegisterForm& form, OnResponse<SuccessResponse> success, OnFailure failure);
    void SendSms(const PhoneForm& form, OnResponse<SuccessResponse> success, OnFailure failure);
    void ModifyUserInfo(const ModifyUserInfoPostForm& form, OnResponse<SuccessResponse> success, OnFailure failure);
    void ModifyUser(const ModifyUserPostForm& form, OnResponse<SuccessResponse> success, OnFailure failure);

    // Log in with a password, which uses the cloud storage's accounts, or with a token, which uses the account service
    void Login(const std::string& account, const std::string& password, OnResponse<LoginSuccessResponse> success, OnFailure failure);
    void LoginWithToken(const std::string& loginToken, OnResponse<TokenLoginResponse> success, OnFailure failure);
    // Makes the user of a login's reply the current one, and stores the token. Returns the reason if that isn't possible.
    std::optional<FailResponse> TryApplyLoginResponse(const LoginSuccessResponse& response);
    void SetUserData(UserInfoData user) { CurrentUserInfo = std::move(user); }
    void Logout() { *this = {}; }

    // Information on the current user. Texts are empty if there is none
    std::string UserId() const { return CurrentUserInfo ? CurrentUserInfo->userId : ""; }
    std::string NickName() const { return CurrentUserInfo ? CurrentUserInfo->nickName : ""; }
    std::string PlatformId() const { return CurrentUserInfo ? CurrentUserInfo->platformId : ""; }
    std::string BirthDay() const;
    bool IsUserRegistration() const { return CurrentUserInfo && CurrentUserInfo->identity; }

    std::string token;
    std::optional<UserInfoData> CurrentUserInfo;

private:
    LoginSuccessResponse CreateOfflineLoginResponse(const std::string& preferredUserId);
    void LoginSuccess(const LoginSuccessResponse& response, const OnResponse<LoginSuccessResponse>& success, const OnFailure& failure);
};

// Requests that a verification code is sent to a phone.
class CaptchaModule {
public:
    void SendSmsByPhone(const std::string& phone, OnResponse<SendSmsSuccessResponse> success, OnFailure failure);
    void SendSmsByAccount(const std::string& account, OnResponse<SendSmsSuccessResponse> success, OnFailure failure);
};

}  // namespace tallivar
