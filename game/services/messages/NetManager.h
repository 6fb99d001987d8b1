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

// Every request to a game server goes through this: it checks the record, sends it, waits, retries, and calls back exactly once. Without a
// transport the answer is `Success` inside the call, and has no record. Every caller must accept that.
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

    // Real seconds, and the attempts after the first
    float requestTimeoutSeconds = 8, retryIntervalSeconds = 0.2f;
    int callRetryCount = 1, postRetryCount = 0;
    bool useNetworkMask = true;
    bool useHaldenRequestTransport = false;
    bool showLog = false;

    // One at a time, in order, behind the network mask. An empty message stands for a new record of the id's kind
    void Call(MessageID id, std::any message, Callback callback);
    template <class Response>
    void Call(MessageID id, std::any message, TypedCallback<Response> callback) {
        Call(id, std::move(message), Untyped(std::move(callback)));
    }

    // At once, beside all others, and without the mask
    void Post(MessageID id, std::any message = {}, Callback callback = {});
    template <class Response>
    void Post(MessageID id, std::any message, TypedCallback<Response> callback) {
        Post(id, std::move(message), Untyped(std::move(callback)));
    }

    // Who answers: an id's own sender, else the transport, else its mock response. An empty one takes the registration away
    void RegisterCustomSender(MessageID id, Sender sender) { customSenders_[id] = std::move(sender); }
    void UnregisterCustomSender(MessageID id) { customSenders_.erase(id); }
    void SetTransport(std::shared_ptr<INetTransport> transport) { transport_ = std::move(transport); }
    void RegisterMockResponse(MessageID id, ResponseBuilder builder) { responseBuilders_[id] = std::move(builder); }
    void UnregisterMockResponse(MessageID id) { responseBuilders_.erase(id); }

    // The account service as the transport. A message goes to the method of its id's name, unless another is registered
    void EnableHaldenRequestTransport(bool enable);
    void RegisterMethod(MessageID id, std::string method) { methodOverrides_[id] = std::move(method); }
    void UnregisterMethod(MessageID id) { methodOverrides_.erase(id); }
    std::string ResolveMethodName(MessageID id) const;

    // The client of the cloud storage; none until it is first needed
    void InitParseClient();
    CloudClient* ParseClient() const { return cloudClient_.get(); }

    void Init() override { EnableHaldenRequestTransport(useHaldenRequestTransport); }

    // There is nothing to fetch after a login.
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
