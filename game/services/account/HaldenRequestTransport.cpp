#include "game/services/account/HaldenRequestTransport.h"

#include <memory>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/text/Format.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Requests.h"
#include "game/services/messages/INetTransport.h"
#include "game/services/messages/MessageProtocolRegistry.h"
#include "game/services/messages/NetManager.h"
#include "game/services/messages/NetResult.h"

namespace tallivar {

void NetManager::EnableHaldenRequestTransport(bool enable) {
    useHaldenRequestTransport = enable;
    SetTransport(enable ? std::make_shared<HaldenRequestTransport>() : nullptr);
}

void HaldenRequestTransport::Send(const NetRequest& request, NetCompletion onCompleted) {
    const std::string method = NetManager::instance()->ResolveMethodName(request.Id);
    if (method.empty()) {
        return onCompleted(
            NetResult::CreateFailed(MessageStatus::NotFound, Format("No backend method is configured for message id={0}.", request.Id)));
    }
    const MessageRecordType* kind = MessageProtocolRegistry::GetRequestType(request.Id);
    JsonRequest body(kind && request.Message.has_value() ? kind->toJson(request.Message) : "{}");
    RequestManager::SendRequestWithCfgUrl(method, std::move(body), [id = request.Id, method, onCompleted](const RequestOverData& outcome) {
        const std::string error = outcome.ErrorMessage();
        const MessageStatus status = ConvertToMessageStatus(outcome.status, error);
        if (status == MessageStatus::Success) return onCompleted(NetResult::CreateSuccess({}, outcome.responseText));
        onCompleted(
            NetResult::CreateFailed(status, Format("Request failed. id={0}, method={1}, error={2}", NameOfMember(id), method, error)));
    });
}

MessageStatus HaldenRequestTransport::ConvertToMessageStatus(int httpStatus, const std::string& error) {
    if (httpStatus == 0) return error.empty() ? MessageStatus::Success : MessageStatus::Failed;
    if (httpStatus == 200 || httpStatus == 201 || httpStatus == 202 || httpStatus == 204) return MessageStatus::Success;
    if (httpStatus == 401 || httpStatus == 403) return MessageStatus::Unauthorized;
    if (httpStatus == 404) return MessageStatus::NotFound;
    return httpStatus == 408 || httpStatus == 504 ? MessageStatus::Timeout : MessageStatus::Failed;
}

}  // namespace tallivar
