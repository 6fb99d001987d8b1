/*
 * Turns a method name and a request into a call to the account service, and a failed outcome into
 * a FailResponse. The address, the project name and the success code come from ServiceConfig at
 * each call, and the token comes from the signed-in user's module.
 */
#include "game/services/account/RequestManager.h"

#include <algorithm>

#include "engine/core/Ref.h"
#include "game/Framework/boot/Visitor.h"
#include "game/services/account/Requests.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/account/modules/AccountModules.h"

namespace tallivar {

const std::string& RequestManager::ServerUrl() { return ServiceConfig::Instance().url; }
const std::string& RequestManager::SuccessCode() { return ServiceConfig::Instance().responseCode_Success; }

std::string RequestManager::CombineUrl(const std::string& url, const std::string& method) {
    return url + (url.ends_with('/') ? "" : "/") + method;
}
std::string RequestManager::CombineUrlAndProjectName(const std::string& url) {
    // With "a" and the project "b" this gives "a/b/". CombineUrl then adds no second slash before
    // the method.
    return CombineUrl(url, ServiceConfig::Instance().projectName) + "/";
}

void RequestManager::SendRequest(const std::string& url, const std::string& method, BaseRequest&& request, RequestCompletion onCompleted) {
    // This must happen before Send, which copies the token into the headers.
    if (std::ranges::count(ServiceConfig::Instance().ignoreTokenMethods, method) == 0) request.Token = Visitor::Account()->user.token;
    request.Send(CombineUrl(url, method), std::move(onCompleted));
}

FailResponse RequestManager::FailureOf(const RequestOverData& outcome) {
    std::string error = outcome.ErrorMessage();
    // An empty error means that the HTTP call worked but the reply's code wasn't the success code.
    // The code and message are then read from the reply itself.
    return error.empty() ? ServiceJson::ParserResponse<FailResponse>(outcome.responseText) : FailResponse("", std::move(error));
}

}  // namespace tallivar
