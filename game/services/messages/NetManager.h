#pragma once

#include <any>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>

#include "engine/core/time/Routine.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "game/services/messages/INetTransport.h"

namespace tallivar {

class CloudClient;

// Sends all messages to the game server. Checks the record, sends it, waits, retries, and calls back exactly once. Without a transport the
// result is `Success` at once, without a record. Every caller must support that.
//
//     NetManager::instance()->Call<RandomDrinkS2C>(MessageID::RequestRandomDrink, {}, [](MessageStatus status, const RandomDrinkS2C* drawn)
//     {});
class NetManager : public SceneSingleton<NetManager> {
public:
    using Callback = std::function<void(MessageStatus, const std::any& response)>;
    template <class Response>
    using TypedCallback = std::function<void(MessageStatus, const Response*)>;
    using Sender = std::function<void(const NetRequest&, NetCompletion)>;
    using ResponseBuilder = std::function<std::any(const std::any& request)>;

    static void Describe(Fields<NetManager>& f);

    // The time to wait for a reply and the pause before the next attempt, in real seconds, and how often `Call` and `Post` try again
    float requestTimeoutSeconds = 8, retryIntervalSeconds = 0.2f;
    int callRetryCount = 1, postRetryCount = 0;
    bool useNetworkMask = true;
    bool useHaldenRequestTransport = false;
    bool showLog = false;

    // Send a message after all previous ones have been answered. Meanwhile a mask covers the screen. An empty message is replaced by a
    // default record for the id
    void Call(MessageID id, std::any message, Callback callback);
    template <class Response>
    void Call(MessageID id, std::any message, TypedCallback<Response> callback) {
        Call(id, std::move(message), Untyped(std::move(callback)));
    }

    // Send a message at once, in parallel with others and without covering the screen
    void Post(MessageID id, std::any message = {}, Callback callback = {});
    template <class Response>
    void Post(MessageID id, std::any message, TypedCallback<Response> callback) {
        Post(id, std::move(message), Untyped(std::move(callback)));
    }

    // Set who answers messages. For each message this is the sender registered for its id, otherwise the transport, otherwise the mock
    // response. Registering an empty function removes the previous one
    void RegisterCustomSender(MessageID id, Sender sender) { customSenders_[id] = std::move(sender); }
    void UnregisterCustomSender(MessageID id) { customSenders_.erase(id); }
    void SetTransport(std::shared_ptr<INetTransport> transport) { transport_ = std::move(transport); }
    void RegisterMockResponse(MessageID id, ResponseBuilder builder) { responseBuilders_[id] = std::move(builder); }
    void UnregisterMockResponse(MessageID id) { responseBuilders_.erase(id); }

    // Send messages to the account service, or stop doing so. The service's method is the name of the message's id, unless another one is
    // registered
    void EnableHaldenRequestTransport(bool enable);
    void RegisterMethod(MessageID id, std::string method) { methodOverrides_[id] = std::move(method); }
    void UnregisterMethod(MessageID id) { methodOverrides_.erase(id); }
    std::string ResolveMethodName(MessageID id) const;

    // Create and return the client for the cloud storage. Before it is created, the result is null
    void InitParseClient();
    CloudClient* ParseClient() const { return cloudClient_.get(); }

    void Init() override { EnableHaldenRequestTransport(useHaldenRequestTransport); }

    // Would fetch the user's data after a login. There is nothing to fetch, so this reports success at once.
    static void SyncAfterLogin(const std::function<void(MessageStatus)>& callback = {}) {
        if (callback) callback(MessageStatus::Success);
    }

private:
    struct PendingRequest {
        NetRequest request;
        Callback callback;
        int retryCount = 0;
    };

    template <class Response>
    static Callback Untyped(TypedCallback<Response> callback) {
        if (!callback) return {};
        return [callback](MessageStatus status, const std::any& response) { callback(status, std::any_cast<Response>(&response)); };
    }

    std::optional<PendingRequest> TryBuildPendingRequest(MessageID id, std::any message, Callback callback, int retryCount);
    int GetNextSequence();
    Routine ProcessBlockingQueueRoutine();
    Routine SendWithRetryRoutine(PendingRequest pending);
    void Send(const NetRequest& request, const NetCompletion& onCompleted);
    std::any BuildMockResponse(const NetRequest& request);
    void Trace(const std::string& text) const;

    std::deque<PendingRequest> blockingQueue_;
    std::map<MessageID, ResponseBuilder> responseBuilders_;
    std::map<MessageID, Sender> customSenders_;
    std::shared_ptr<INetTransport> transport_;
    std::map<MessageID, std::string> methodOverrides_;
    std::shared_ptr<CloudClient> cloudClient_;
    int sequenceSeed_ = 1;
    bool isProcessingQueue_ = false;
};

}  // namespace tallivar
