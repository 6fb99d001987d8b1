#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace tallivar {

// Base of all replies from the account service: {code, message, data}. Each operation adds its own `data`.
struct BaseResponse {
    static void Describe(Fields<BaseResponse>& f);

    std::string code, message;
    std::string responseText, responseBytes;  // the original reply
};

struct SuccessResponse : BaseResponse {};

// The reply to a request that has failed. If `code` is empty, the service couldn't be reached or gave no valid answer. `message` may then
// be everything that the server has sent, so use the two functions for showing and logging it.
struct FailResponse : BaseResponse {
    FailResponse() = default;
    FailResponse(std::string code, std::string message) : BaseResponse{std::move(code), std::move(message)} {}

    std::string MessageForLog() const;
    std::string MessageForPlayer() const;
};

// Callbacks of a request, of which exactly one is called. Either may be empty.
template <class Response>
using OnResponse = std::function<void(const Response&)>;
using OnFailure = OnResponse<FailResponse>;

}  // namespace tallivar
