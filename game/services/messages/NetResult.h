#pragma once

#include <any>
#include <string>
#include <utility>

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

enum class MessageStatus { None, Success, Failed, Timeout, Unauthorized, NotFound };
ENUM_NAMES(MessageStatus, None, Success, Failed, Timeout, Unauthorized, NotFound);

// The result of one attempt to send a message.
struct NetResult {
    static NetResult CreateSuccess(std::any message = {}, std::string rawMessage = {}) {
        return {MessageStatus::Success, std::move(message), std::move(rawMessage), {}};
    }
    static NetResult CreateFailed(MessageStatus status, std::string error = {}) { return {status, {}, {}, std::move(error)}; }

    MessageStatus status = MessageStatus::None;
    std::any message;  // the reply as a struct, such as `GetPlayerDataS2C`; if empty, `NetManager` reads it from `rawMessage`
    std::string rawMessage;
    std::string error;
};

}  // namespace tallivar
