#include "game/services/account/modules/UserModule.h"

#include <cstdint>
#include <map>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/ParseNumber.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/text/Text.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/cloud/CloudClient.h"
#include "game/services/messages/MessageRecords.h"
#include "game/services/messages/NetManager.h"
#include "game/state/Needs.h"
#include "game/state/saving/GameManager.h"

namespace tallivar {
namespace {

bool FailsOffline(const OnFailure& failure, const FailResponse& reason) {
    if (!GameManager::UseStandaloneOfflineMode()) return false;
    if (failure) failure(reason);
    return true;
}

// Uses the code and message in the reply, if there are any, instead of the HTTP status and its name.
BaseResponse GetResponseStatus(const CloudReply& reply) {
    if (!reply.error.empty()) return {"-1", reply.error};
    const std::optional<std::int64_t> code = ParseNumber<std::int64_t>(ServiceJson::TextOf(reply.body["code"]));
    const Json& message = reply.body["message"];
    return {std::to_string(code.value_or(reply.status)), message.IsNull() ? HttpStatusName(reply.status) : ServiceJson::TextOf(message)};
}

// An id or token counts as missing if it is a list or a record.
UserTokenData ReadCloudUser(const Json& data) {
    const auto plain = [&](std::string_view key) {
        return data[key].IsText() || data[key].IsNumber() ? ServiceJson::TextOf(data[key]) : "";
    };
    if (plain("userId").empty() || !data.Find("platformId")) return {};
    UserInfoData user{.userId = plain("userId"), .platformId = plain("platformId")};
    if (!data["identity"].IsNull()) user.identity = ServiceJson::TextOf(data["identity"]);
    return {plain("token"), user};
}

// Reads a flat record of simple values. Values are cut off at a comma or colon.
std::map<std::string, std::string> JsonToDictionary(std::string_view text) {
    const auto bare = [](std::string_view piece) {
        std::string unquoted(piece);
        std::erase(unquoted, '"');
        return std::string(Trimmed(unquoted));
    };
    if (text.starts_with('{')) text.remove_prefix(1);
    if (text.ends_with('}')) text.remove_suffix(1);
    std::map<std::string, std::string> values;
    for (const std::string_view member : SplitText(text, ',')) {
        if (const auto parts = SplitText(member, ':'); parts.size() >= 2) values[bare(parts[0])] = bare(parts[1]);
    }
    return values;
}

}  // namespace

void SignInOffline(const OfflineUser& offline) {
    UserModule& user = Visitor::Account()->user;
    user.SetUserData({offline.nickName, offline.userId, offline.platformId});
    user.token = offline.token;
}

void UserModule::Register(const AccountPasswordRegisterForm& form, OnResponse<SuccessResponse> success, OnFailure failure) {
    if (!FailsOffline(failure, OfflineRegisterFailure())) RequestManager::PostData("register", form, success, failure);
}

void UserModule::Register(const PhoneCaptchaRegisterForm& form, OnResponse<SuccessResponse> success, OnFailure failure) {
    if (!FailsOffline(failure, OfflineRegisterFailure())) RequestManager::PostData("userRegister", form, success, failure);
}

void UserModule::SendSms(const PhoneForm& form, OnResponse<SuccessResponse> success, OnFailure failure) {
    if (!FailsOffline(failure, OfflineSmsFailure())) RequestManager::PostData("sendSms", form, success, failure);
}

void UserModule::ModifyUserInfo(const ModifyUserInfoPostForm& form, OnResponse<SuccessResponse> success, OnFailure failure) {
    RequestManager::PostData("modifyUserInfo", form, success, failure);
}

void UserModule::ModifyUser(const ModifyUserPostForm& form, OnResponse<SuccessResponse> success, OnFailure failure) {
    RequestManager::PostData("ModifyUser", form, success, failure);
}

void UserModule::Login(const std::string& account, const std::string& password, OnResponse<LoginSuccessResponse> success,
                       OnFailure failure) {
    if (GameManager::UseStandaloneOfflineMode()) {
        const LoginSuccessResponse response = CreateOfflineLoginResponse(account);
        if (success) success(response);
        return Log::Info("Offline login success");
    }
    NetManager::instance()->InitParseClient();
    NetManager::instance()->ParseClient()->LogIn(account, password, [this, success, failure](const CloudReply& reply) {
        const BaseResponse status = GetResponseStatus(reply);
        if (status.code == "200" && !reply.body.Find("errer") && reply.body.Find("_data")) {
            return LoginSuccess({{status}, ReadCloudUser(reply.body["_data"])}, success, failure);
        }
        if (failure) failure({status.code, status.message});
    });
}

void UserModule::LoginWithToken(const std::string& loginToken, OnResponse<TokenLoginResponse> success, OnFailure failure) {
    if (GameManager::UseStandaloneOfflineMode()) {
        const LoginSuccessResponse response = CreateOfflineLoginResponse({});
        return success ? success(response) : void();
    }
    const auto onAnswer = [this, loginToken, success, failure](TokenLoginResponse response) {
        response.data.token = loginToken;
        LoginSuccess(response, success, failure);
    };
    RequestManager::PostData<TokenLoginResponse>("loginWithToken", TokenForm{loginToken}, onAnswer, failure);
}

LoginSuccessResponse UserModule::CreateOfflineLoginResponse(const std::string& preferredUserId) {
    if (!preferredUserId.empty()) KeshSetting::instance()->gameSetting.SetUserId(preferredUserId);
    GameManager::instance()->EnsureOfflineUserContext();
    if (!preferredUserId.empty()) CurrentUserInfo->userId = preferredUserId;
    return {{{"200", "offline"}}, {token, CurrentUserInfo}};
}

std::optional<FailResponse> UserModule::TryApplyLoginResponse(const LoginSuccessResponse& response) {
    const auto& [newToken, user] = response.data;
    if (!user || newToken.empty() || HasControlCharacters(newToken)) {
        return FailResponse(response.code, response.message.empty() ? "Login response is invalid" : response.message);
    }
    token = newToken;
    CurrentUserInfo = user;
    return std::nullopt;
}

void UserModule::LoginSuccess(const LoginSuccessResponse& response, const OnResponse<LoginSuccessResponse>& success,
                              const OnFailure& failure) {
    if (const std::optional<FailResponse> refusal = TryApplyLoginResponse(response)) {
        Log::Error("Login response invalid: {0}", refusal->message);
        return failure ? failure(*refusal) : void();
    }
    if (success) success(response);
    Log::Info("Login success");
}

std::string UserModule::BirthDay() const {
    return IsUserRegistration() ? JsonToDictionary(*CurrentUserInfo->identity)["Anti_BirthDay"] : "";
}

void CaptchaModule::SendSmsByPhone(const std::string& phone, OnResponse<SendSmsSuccessResponse> success, OnFailure failure) {
    if (FailsOffline(failure, UserModule::OfflineSmsFailure())) return;
    RequestManager::PostData(ServiceConfig::Instance().codePostName, PhoneForm{phone}, success, failure);
}

void CaptchaModule::SendSmsByAccount(const std::string& account, OnResponse<SendSmsSuccessResponse> success, OnFailure failure) {
    if (FailsOffline(failure, UserModule::OfflineSmsFailure())) return;
    RequestManager::PostData(ServiceConfig::Instance().codePostName, SendSms_Account_PostForm{account}, success, failure);
}

}  // namespace tallivar
