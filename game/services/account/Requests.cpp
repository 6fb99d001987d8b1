/*
 * Carries a request from its options to its completion callback. Send asks the subclass for the
 * WebOptions, hands them to Exchange, and sorts the reply into a RequestOverData: an error, bytes
 * or text. ErrorMessage later decides from that record whether the request succeeded.
 */
#include "game/services/account/Requests.h"

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/MendUtf8.h"
#include "engine/net/WebRequest.h"
#include "game/services/account/Exchange.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceConfig.h"

namespace tallivar {

void LogUtils::Log(std::string_view message) {
    if (ServiceConfig::Instance().showLog) tallivar::Log::Info(message);
}

std::string RequestOverData::ErrorMessage() const {
    // Dividing by 100 accepts 200 to 299: 204 gives 2, but 404 gives 4 and goes on to the body.
    if (!error.empty() || status == 0 || status / 100 == 2) return error;
    if (!responseText.empty()) return responseText;
    // A failed download of bytes has its error text in responseBytes. With no body at all, the
    // name of the status has to do.
    return responseBytes.empty() ? HttpStatusName(status) : MendUtf8(responseBytes);
}

void BaseRequest::Send(const std::string& url, RequestCompletion onCompleted) const {
    LogUtils::Log(Format("{0}url请求：{1}", LogTag(), AddressForLog(url)));  // the request
    const std::string subject = Format("{0}{1}", LogTag(), AddressForLog(url));
    // The callback captures copies and not `this`, because the request may be gone when the reply
    // arrives.
    Exchange(url, Options(), [subject, wantsBytes = WantsBytes(), onCompleted](const WebRequest& request) {
        RequestOverData outcome{request.Status()};
        if (outcome.status == 0) {
            outcome.error = request.Error();
            Log::Error("{0}请求失败：{1}", subject, outcome.error);  // the request failed
        } else if (wantsBytes) {
            outcome.responseBytes = request.Body();
            LogUtils::Log(Format("{0}请求返回byte数量：{1}", subject, request.Body().size()));  // the size of the reply
        } else {
            outcome.responseText = request.Body();
            // The setting is checked here, before ReplyForLog parses the whole reply.
            // LogUtils::Log would check it only afterwards.
            if (ServiceConfig::Instance().showLog) Log::Info("{0}请求返回：{1}", subject, ReplyForLog(request.Body()));  // the reply
        }
        if (onCompleted) onCompleted(outcome);
    });
}

WebOptions JsonRequest::Options() const {
    WebOptions options = JsonPostOptions(jsonData);
    options.usesProxy = false;
    // The |= keeps a mark that JsonPostOptions has already set.
    options.isConfidential |= !Token.empty();
    options.headers.emplace_back("token", Token);
    options.headers.insert(options.headers.end(), headers.begin(), headers.end());
    return options;
}

WebOptions MultiRequest::Options() const {
    WebOptions options{.method = "POST", .parts = content, .isConfidential = !Token.empty()};
    if (!Token.empty()) options.headers.emplace_back("token", Token);
    return options;
}

}  // namespace tallivar
