#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/fields/Json.h"
#include "engine/core/time/Calendar.h"
#include "engine/net/WebRequest.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

// The backend's address and keys. They ship empty.
class CloudStorageSetting : public AssetSingleton<CloudStorageSetting> {
public:
    static void Describe(Fields<CloudStorageSetting>& f);

    std::string applicationId;
    std::string serverUrl;             // https, ending in "cloud-storage/1.1/"
    std::string clientKey, masterKey;  // they sign requests, and are never sent
};

// One request to the backend, before it is signed.
struct CloudCommand {
    // With a JSON body, or without any
    CloudCommand(std::string path, std::string method, const std::string& userToken = {}, const Json& json = {});
    CloudCommand(std::string path, std::string method, const std::string& userToken, std::string bytes, const std::string& contentType);

    bool HasHeader(std::string_view name) const;

    std::string path;
    WebOptions options;
};

// The backend's answer, whatever its status; or the reason why there is none.
struct CloudReply {
    bool IsNewUser() const { return status == 201; }

    int status = 0;
    Json body;  // a list is wrapped as {"results": [...]}
    std::string error;
};

// Signs requests to the cloud storage and reads its replies: `NetManager::ParseClient()`.
class CloudClient : public Object {
public:
    using Completion = std::function<void(const CloudReply&)>;

    explicit CloudClient(CloudStorageSetting setting) : setting_(std::move(setting)) {}

    // Each calls back once, never inside the call
    void Run(CloudCommand command, Completion onCompleted) const;
    void LogIn(const std::string& userName, const std::string& password, Completion onCompleted);
    void LogInWith(const std::string& provider, const Json& authData, Completion onCompleted);

    // The reply to the last login
    std::optional<CloudReply> Response;
    Event<CloudReply> onLoginResponse;

    // None if the digest can't be made.
    static std::optional<std::string> CreateSign(const std::string& timestamp, const std::string& key, bool isMaster);

    // "2024-01-31 23:59:00", the only form that the backend knows
    static std::string WriteDate(const DateTime& date) { return date.ToText("yyyy-MM-dd HH:mm:ss"); }
    static std::optional<DateTime> ReadDate(std::string_view text);

private:
    // Answers what went wrong, or the empty text.
    std::string AddCredentials(CloudCommand& command) const;
    void RunLogin(CloudCommand command, Completion onCompleted);

    CloudStorageSetting setting_;
};

}  // namespace tallivar
