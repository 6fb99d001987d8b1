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

// The address and keys of the cloud storage. They are empty when the game ships.
class CloudStorageSetting : public AssetSingleton<CloudStorageSetting> {
public:
    static void Describe(Fields<CloudStorageSetting>& f);

    std::string applicationId;
    std::string serverUrl;             // https, ending in "cloud-storage/1.1/"
    std::string clientKey, masterKey;  // they sign requests, and are never sent
};

// A request to the cloud storage, before it is signed.
struct CloudCommand {
    // Creates a request with JSON or without a body
    CloudCommand(std::string path, std::string method, const std::string& userToken = {}, const Json& json = {});
    CloudCommand(std::string path, std::string method, const std::string& userToken, std::string bytes, const std::string& contentType);

    bool HasHeader(std::string_view name) const;

    std::string path;
    WebOptions options;
};

// The reply of the cloud storage with its HTTP status, or the reason why there is none.
struct CloudReply {
    bool IsNewUser() const { return status == 201; }

    int status = 0;
    Json body;  // a list is stored as {"results": [...]}
    std::string error;
};

// Signs requests to the cloud storage and reads the replies: `NetManager::ParseClient()`.
class CloudClient : public Object {
public:
    using Completion = std::function<void(const CloudReply&)>;

    explicit CloudClient(CloudStorageSetting setting) : setting_(std::move(setting)) {}

    // Send a request or log in. The callback is called once, and never before the function returns
    void Run(CloudCommand command, Completion onCompleted) const;
    void LogIn(const std::string& userName, const std::string& password, Completion onCompleted);
    void LogInWith(const std::string& provider, const Json& authData, Completion onCompleted);

    // The reply to the last login, and an event that is raised for each one
    std::optional<CloudReply> Response;
    Event<CloudReply> onLoginResponse;

    // Returns the signature for a request. `isMaster` tells whether `key` is the master key instead of the client key. The result is empty
    // if it can't be calculated.
    static std::optional<std::string> CreateSign(const std::string& timestamp, const std::string& key, bool isMaster);

    // Dates are written as "2024-01-31 23:59:00", the only format that the cloud storage supports
    static std::string WriteDate(const DateTime& date) { return date.ToText("yyyy-MM-dd HH:mm:ss"); }
    static std::optional<DateTime> ReadDate(std::string_view text);

private:
    // Adds the headers that identify and sign the request. Returns the reason if this fails, otherwise an empty text.
    std::string AddCredentials(CloudCommand& command) const;
    void RunLogin(CloudCommand command, Completion onCompleted);

    CloudStorageSetting setting_;
};

}  // namespace tallivar
