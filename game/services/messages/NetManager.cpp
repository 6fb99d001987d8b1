/*
 * Takes messages from the game, gets an answer for each and hands the outcome to the caller's
 * callback. `Call` and `Post` both build a `PendingRequest`; `Call` puts it into a queue that one
 * routine empties in order, while `Post` starts a routine of its own. Both ways meet in
 * `SendWithRetryRoutine`, which waits for each attempt and repeats it if needed. `Send` chooses
 * who answers: a custom sender, the transport or a mock response.
 */
#include "game/services/messages/NetManager.h"

#include <limits>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/common/Logger.h"
#include "game/services/messages/MessageProtocolRegistry.h"
#include "game/state/Needs.h"
#include "game/state/saving/PlayerDataSenders.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/overlays/UI_Top_NetworkMask.h"

namespace tallivar {

namespace {

// The lower limit for `requestTimeoutSeconds`. With a timeout of 0 the wait loop would not run at
// all, and each reply that arrives in a later frame would be lost.
constexpr float shortestTimeout = 0.5f;

// Other statuses, such as `Unauthorized` and `NotFound`, go to the callback at once, even if
// retries are left.
bool IsRetryable(MessageStatus status) { return status == MessageStatus::Failed || status == MessageStatus::Timeout; }

void SafeInvoke(const NetManager::Callback& callback, MessageStatus status, const std::any& response) {
    if (callback) Guarded("the callback of a message", [&] { callback(status, response); });
}

// After a success, the result contains a record of the expected type or none.
void ParseResponse(const MessageRecordType* expected, NetResult& result) {
    if (result.status != MessageStatus::Success || !expected) return;
    if (result.message.has_value()) {
        if (result.message.type() == expected->type) return;
        Log::Warning("[NetManager] Response type mismatch. expected={0}, actual={1}", NameOf(expected->type),
                     NameOf(result.message.type()));
        // Only the record is dropped. The status stays `Success`, so a typed callback gets
        // `Success` with a null pointer, the same as after text that can't be parsed.
        result.message.reset();
        return;
    }
    if (result.rawMessage.empty()) return;
    result.message = expected->fromJson(result.rawMessage);
    if (!result.message.has_value()) Log::Warning("[NetManager] Parse response failed: {0}", NameOf(expected->type));
}

// Returns whether this call opened the mask. If it was already open, the code that opened it must close it.
bool TryOpenNetworkMask() {
    TopUIManager& overlays = *TopUILayer::instance()->manager;
    if (overlays.IsOpened(UI_Top_NetworkMask::Instance())) return false;
    overlays.OpenTop(UI_Top_NetworkMask::Instance());
    return true;
}

}  // namespace

void NetManager::Describe(Fields<NetManager>& f) {
    f("requestTimeoutSeconds", &NetManager::requestTimeoutSeconds);
    f("callRetryCount", &NetManager::callRetryCount);
    f("postRetryCount", &NetManager::postRetryCount);
    f("retryIntervalSeconds", &NetManager::retryIntervalSeconds);
    f("useNetworkMask", &NetManager::useNetworkMask);
    f("useHaldenRequestTransport", &NetManager::useHaldenRequestTransport);
    f("showLog", &NetManager::showLog);
}
REGISTER(NetManager);

// Adapts handlers that take only the message and the completion to the `Sender` signature. Custom
// senders come before the transport, so while these are registered the two messages for saves
// don't reach it.
void RegisterPlayerDataSenders() {
    const auto answer = [](MessageID id, auto handle) {
        NetManager::instance()->RegisterCustomSender(
            id, [handle](const NetRequest& request, NetCompletion done) { handle(request.Message, done); });
    };
    answer(MessageID::RequestGetPlayerData, &HandleRequestGetPlayerData);
    answer(MessageID::PostSavePlayerData, &HandlePostSavePlayerData);
}

void NetManager::Call(MessageID id, std::any message, Callback callback) {
    std::optional<PendingRequest> pending = TryBuildPendingRequest(id, std::move(message), std::move(callback), callRetryCount);
    if (!pending) return;
    blockingQueue_.push_back(std::move(*pending));
    // A running routine tests the queue again after each message, so it also sends what a callback
    // adds. A second routine would break the order of the messages.
    if (!isProcessingQueue_) Start(ProcessBlockingQueueRoutine());
}

void NetManager::Post(MessageID id, std::any message, Callback callback) {
    std::optional<PendingRequest> pending = TryBuildPendingRequest(id, std::move(message), std::move(callback), postRetryCount);
    if (pending) Start(SendWithRetryRoutine(std::move(*pending)));
}

std::optional<NetManager::PendingRequest> NetManager::TryBuildPendingRequest(MessageID id, std::any message, Callback callback,
                                                                             int retryCount) {
    const MessageRecordType* kind = MessageProtocolRegistry::GetRequestType(id);
    if (kind && !message.has_value()) message = kind->make();
    // Without a registered type, any message passes, even an empty one. On a mismatch the callback
    // runs before `Call` or `Post` returns, and no sequence number is used up.
    if (kind && message.type() != kind->type) {
        if (const Logger* logger = Logger::Instance()) {
            logger->LogError(
                Format("[NetManager] Build request failed. id={0}, error=Message type mismatch. id={0}, expected={1}, actual={2}",
                       NameOfMember(id), NameOf(kind->type), NameOf(message.type())));
        }
        SafeInvoke(callback, MessageStatus::Failed, {});
        return std::nullopt;
    }
    NetRequest request{GetNextSequence(), id, std::move(message), MessageProtocolRegistry::GetResponseType(id)};
    // A negative count becomes 0, which still means one attempt. Otherwise -1 would be traced as
    // "attempt=1/0".
    return PendingRequest{std::move(request), std::move(callback), std::max(retryCount, 0)};
}

std::string NetManager::ResolveMethodName(MessageID id) const {
    const auto found = methodOverrides_.find(id);
    // An override with an empty name counts as none, so the name of the id is used.
    return found == methodOverrides_.end() || found->second.empty() ? std::string(NameOfMember(id)) : found->second;
}

int NetManager::GetNextSequence() {
    // Restarts at 1 before the increment could overflow. The numbers run from 1 to one below the
    // maximum of `int`, so 0 isn't handed out.
    if (sequenceSeed_ == std::numeric_limits<int>::max()) sequenceSeed_ = 1;
    return sequenceSeed_++;
}

Routine NetManager::ProcessBlockingQueueRoutine() {
    isProcessingQueue_ = true;
    // The mask is opened once for the whole queue, so it doesn't flicker between messages. The
    // local flag remembers who must close it, even if `useNetworkMask` changes meanwhile.
    const bool hasOpenedMask = useNetworkMask && TryOpenNetworkMask();
    while (!blockingQueue_.empty()) {
        // The routine takes the request by value, so the entry can be removed before the wait,
        // during which callbacks may add others.
        Routine sending = SendWithRetryRoutine(std::move(blockingQueue_.front()));
        blockingQueue_.pop_front();
        co_await std::move(sending);
    }
    if (hasOpenedMask) TopUILayer::instance()->manager->Close(UI_Top_NetworkMask::Instance());
    isProcessingQueue_ = false;
}

Routine NetManager::SendWithRetryRoutine(PendingRequest pending) {
    NetRequest& request = pending.request;
    const std::string subject = Format("seq={0}, id={1}", request.Sequence, NameOfMember(request.Id));
    const float timeout = std::max(requestTimeoutSeconds, shortestTimeout);

    // With `retryCount` = 1, attempt 1 may be repeated because 1 <= 1, and attempt 2 is the last
    // because 2 > 1. All attempts have the same sequence number.
    for (request.Attempt = 1;; ++request.Attempt) {
        Trace(Format("Send {0}, attempt={1}/{2}", subject, request.Attempt, pending.retryCount + 1));
        // Each attempt has its own slot, so that a late reply to an earlier attempt is ignored.
        const auto slot = std::make_shared<std::optional<NetResult>>();
        Send(request, [slot](const NetResult& result) { *slot = result; });
        // If the answer came during `Send`, as with a mock response, this waits for no frame.
        // Unscaled time lets the timeout run on while the game's time is slowed or stopped.
        for (float elapsed = 0; !*slot && elapsed < timeout; elapsed += Time::UnscaledDelta()) co_await NextFrame();

        NetResult result = slot->value_or(NetResult{MessageStatus::Timeout});
        // Parsing doesn't change the status, so a success with an unreadable reply isn't sent
        // again.
        ParseResponse(request.ExpectedResponseType, result);
        const bool retries = request.Attempt <= pending.retryCount && IsRetryable(result.status);
        Trace(Format("{0} {1}, status={2}", retries ? "Retry" : "Complete", subject, NameOfMember(result.status)));
        if (!retries) co_return SafeInvoke(pending.callback, result.status, result.message);
        // With a pause of 0 the next attempt starts in the same frame.
        if (retryIntervalSeconds > 0) co_await RealSeconds(retryIntervalSeconds);
    }
}

// An attempt fails if the sender or transport throws. Both are copied before the call, because they may replace themselves.
void NetManager::Send(const NetRequest& request, const NetCompletion& onCompleted) try {
    // `operator[]` adds an empty function for an unknown id, which tests as false just like a
    // sender registered as empty.
    if (const Sender sender = customSenders_[request.Id]) return sender(request, onCompleted);
    if (const std::shared_ptr<INetTransport> transport = transport_) return transport->Send(request, onCompleted);
    onCompleted(NetResult::CreateSuccess(BuildMockResponse(request)));
} catch (const std::exception& error) {
    Log::Caught("the sender of a message");
    // `Failed` can be retried, so a sender that throws is called again while attempts are left.
    onCompleted(NetResult::CreateFailed(MessageStatus::Failed,
                                        Format("Custom sender exception. id={0}, error={1}", NameOfMember(request.Id), error.what())));
}

std::any NetManager::BuildMockResponse(const NetRequest& request) {
    std::any response;
    // The builder is copied because it may replace or remove its own entry while it runs. Without
    // a builder the response stays empty, which `Send` still reports as a success.
    if (const ResponseBuilder build = responseBuilders_[request.Id]) Guarded("a mock response", [&] { response = build(request.Message); });
    return response;
}

void NetManager::Trace(const std::string& text) const {
    // The logger is looked up only if `showLog` is set, and it may be null.
    if (const Logger* logger = showLog ? Logger::Instance() : nullptr) logger->Log("[NetManager] " + text);
}

}  // namespace tallivar
