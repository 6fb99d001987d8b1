#pragma once

#include <string>
#include <utility>

#include "engine/core/Ref.h"
#include "game/services/account/Requests.h"
#include "game/services/account/Responses.h"
#include "game/services/account/ServiceJson.h"

namespace tallivar {

// Sends requests to the account service. Builds the address, adds the user's token, and calls either the success or the failure callback.
class RequestManager {
public:
    static const std::string& ServerUrl();
    static const std::string& SuccessCode();
    static std::string CombineUrl(const std::string& url, const std::string& method);
    static std::string CombineUrlAndProjectName(const std::string& url);

    // Send a request to a method of the service. Functions with "WithCfgUrl" use the address and the project name from `ServiceConfig`
    static void SendRequest(const std::string& url, const std::string& method, BaseRequest&& request, RequestCompletion onCompleted);
    static void SendRequestWithCfgUrl(const std::string& method, BaseRequest&& request, RequestCompletion onCompleted) {
        SendRequest(CombineUrlAndProjectName(ServerUrl()), method, std::move(request), std::move(onCompleted));
    }

    template <class T>
    static void Post(const std::string& url, const std::string& method, BaseRequest&& request, OnResponse<T> success, OnFailure failure) {
        const bool isJson = request.AnswersWithJson();
        SendRequest(url, method, std::move(request),
                    [=](const RequestOverData& outcome) { ResponseDispose<T>(isJson, outcome, success, failure); });
    }
    template <class T>
    static void PostWithCfgUrl(const std::string& method, BaseRequest&& request, OnResponse<T> success, OnFailure failure) {
        Post<T>(CombineUrlAndProjectName(ServerUrl()), method, std::move(request), std::move(success), std::move(failure));
    }

    // Posts a record as JSON to a method of the service, and converts the reply to a T. Most modules use this.
    template <class T, class Form>
    static void PostData(const std::string& method, const Form& form, OnResponse<T> success, OnFailure failure) {
        PostWithCfgUrl<T>(method, JsonRequest(ServiceJson::ToJson(form)), std::move(success), std::move(failure));
    }

private:
    template <class T>
    static void ResponseDispose(bool isJson, const RequestOverData& outcome, const OnResponse<T>& success, const OnFailure& failure) {
        if (outcome.ErrorMessage().empty()) {
            T response = isJson ? ServiceJson::ParserResponse<T>(outcome.responseText) : T();
            if (!isJson) static_cast<BaseResponse&>(response) = {SuccessCode(), {}, outcome.responseText, outcome.responseBytes};
            if (response.code == SuccessCode()) return success ? success(response) : void();
        }
        if (failure) failure(FailureOf(outcome));
    }
    static FailResponse FailureOf(const RequestOverData& outcome);
};

}  // namespace tallivar
