#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace tallivar {

// The account service replies with {code, message, data}; each operation's response adds its own `data`.
struct BaseResponse {
    static void Describe(Fields<BaseResponse>& f);

    std::string code, message;
    std::string responseText, responseBytes;  // the reply as it came
};

struct SuccessResponse : BaseResponse {};

// Without a code the exchange itself has failed, and the message may be a whole reply.
struct FailResponse : BaseResponse {
    FailResponse() = default;
    FailResponse(std::string code, std::string message) : BaseResponse{std::move(code), std::move(message)} {}

    std::string MessageForLog() const;
    std::string MessageForPlayer() const;
};

// Exactly one of the two is called. Either may be empty.
template <class Response>
using OnResponse = std::function<void(const Response&)>;
using OnFailure = OnResponse<FailResponse>;

}  // namespace tallivar
