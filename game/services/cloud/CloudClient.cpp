#include "game/services/cloud/CloudClient.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Calendar.h"
#include "engine/core/time/Task.h"
#include "engine/net/WebRequest.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Exchange.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/UserModule.h"
#include "game/services/messages/NetManager.h"

namespace tallivar {
namespace {

void WarnOfErrorReply(const Json& body) {
    if (!body.Find("code")) return;
    if (body.Find("error")) return Log::Warning(ServiceJson::TextOf(body["error"]));
    if (body.Find("message") && ServiceJson::TextOf(body["code"]) != "200") Log::Warning(ServiceJson::TextOf(body["message"]));
}

CloudReply ReadCloudReply(const WebRequest& request) {
    if (request.Status() == 0) return {.error = request.Error()};
    CloudReply reply{request.Status()};
    if (request.Body().empty()) return reply;
    const Json json = ServiceJson::TryParse(request.Body()).value_or(Json());
    if (json.IsList()) reply.body.Set("results", json);
    if (json.IsRecord()) reply.body = json;
    if (reply.body.IsNull()) reply.error = "Invalid or alternatively-formatted response recieved from server.";
    WarnOfErrorReply(reply.body);
    return reply;
}

Task<> FailNextFrame(std::string error, CloudClient::Completion onCompleted) {
    co_await NextFrame();
    if (onCompleted) onCompleted({.error = error});
}

}  // namespace

void CloudStorageSetting::Describe(Fields<CloudStorageSetting>& f) {
    f("applicationId", &CloudStorageSetting::applicationId);
    f("serverUrl", &CloudStorageSetting::serverUrl);
    f("clientKey", &CloudStorageSetting::clientKey);
    f("masterKey", &CloudStorageSetting::masterKey);
}
REGISTER(CloudStorageSetting);

void NetManager::InitParseClient() {
    if (!cloudClient_) cloudClient_ = std::make_shared<CloudClient>(*CloudStorageSetting::instance());
}

CloudCommand::CloudCommand(std::string path, std::string method, const std::string& userToken, const Json& json)
    : CloudCommand(std::move(path), std::move(method), userToken, json.IsNull() ? "" : json.Dump(),
                   json.IsNull() ? "" : "application/json") {}

CloudCommand::CloudCommand(std::string path, std::string method, const std::string& userToken, std::string bytes,
                           const std::string& contentType)
    : path(std::move(path)), options{.method = std::move(method), .body = std::move(bytes)} {
    if (!userToken.empty()) options.headers.emplace_back("token", userToken);
    if (!contentType.empty()) options.headers.emplace_back("Content-Type", contentType);
}

bool CloudCommand::HasHeader(std::string_view name) const {
    return std::ranges::any_of(options.headers, [&](const auto& header) { return header.first == name; });
}

void CloudClient::Run(CloudCommand command, Completion onCompleted) const {
    if (std::string error = AddCredentials(command); !error.empty()) return void(FailNextFrame(std::move(error), std::move(onCompleted)));
    // A signature could be used again by others, so every command is as confidential as a login.
    command.options.isConfidential = true;
    Exchange(RequestManager::CombineUrl(setting_.serverUrl, command.path), std::move(command.options),
             [onCompleted](const WebRequest& request) {
                 const CloudReply reply = ReadCloudReply(request);
                 if (onCompleted) onCompleted(reply);
             });
}

std::string CloudClient::AddCredentials(CloudCommand& command) const {
    if (command.HasHeader("App-Id")) return {};
    const bool isMaster = !setting_.masterKey.empty();
    const std::string& key = isMaster ? setting_.masterKey : setting_.clientKey;
    if (setting_.applicationId.empty()) return "AppId不能为空!";  // must not be empty
    if (key.empty()) return "Key不能为空!";                       // must not be empty

    const std::string timestamp = std::to_string(The<Calendar>().UnixMilliseconds());
    const std::optional<std::string> sign = CreateSign(timestamp, key, isMaster);
    if (!sign) return "The request could not be signed";
    auto& headers = command.options.headers;
    headers.insert(headers.end(), {{"App-Id", setting_.applicationId}, {"Sign", *sign}, {"Timestamp", timestamp}});

    const UserModule& user = Visitor::Account()->user;
    if (user.CurrentUserInfo && !command.HasHeader("token")) headers.emplace_back("token", user.token);
    return {};
}

// MD5 is weak, but the cloud storage requires it.
std::optional<std::string> CloudClient::CreateSign(const std::string& timestamp, const std::string& key, bool isMaster) {
    const std::string signedText = timestamp + key;
    std::array<unsigned char, 16> digest{};
    if (!EVP_Digest(signedText.data(), signedText.size(), digest.data(), nullptr, EVP_md5(), nullptr)) return std::nullopt;
    constexpr std::string_view digits = "0123456789abcdef";
    std::string sign;
    for (const unsigned char byte : digest) sign += {digits[byte >> 4], digits[byte & 15]};
    return sign + "," + timestamp + (isMaster ? ",master" : "");
}

void CloudClient::LogIn(const std::string& userName, const std::string& password, Completion onCompleted) {
    RunLogin({Format("login?username={0}&password={1}", PercentEncoded(userName), PercentEncoded(password)), "GET"},
             std::move(onCompleted));
}

void CloudClient::LogInWith(const std::string& provider, const Json& authData, Completion onCompleted) {
    Json body;
    body.Set("authData", Json::Record()).Set(provider, authData);
    RunLogin({"users", "POST", {}, body}, std::move(onCompleted));
}

void CloudClient::RunLogin(CloudCommand command, Completion onCompleted) {
    Run(std::move(command), [self = Ref(this), onCompleted](const CloudReply& reply) {
        if (self && reply.error.empty()) self->onLoginResponse.Raise(self->Response.emplace(reply));
        if (onCompleted) onCompleted(reply);
    });
}

std::optional<DateTime> CloudClient::ReadDate(std::string_view text) {
    DateTime date;
    std::sscanf(std::string(text).c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &date.year, &date.month, &date.day, &date.hour, &date.minute,
                &date.second);
    // Rejects impossible dates and other formats, because they don't give the same text when written again.
    return WriteDate(date.PlusSeconds(0)) == text ? std::optional(date) : std::nullopt;
}

}  // namespace tallivar
