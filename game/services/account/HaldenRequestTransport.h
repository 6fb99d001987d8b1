#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/services/messages/INetTransport.h"
#include "game/services/messages/NetResult.h"

namespace tallivar {

// Sends the game's messages to the account service, as JSON. The service's method is the name of the message's id, unless another one was
// registered with NetManager.
class HaldenRequestTransport : public INetTransport {
public:
    void Send(const NetRequest& request, NetCompletion onCompleted) override;

    // Converts an HTTP status to that of a message. `httpStatus` is 0 if there was no reply.
    static MessageStatus ConvertToMessageStatus(int httpStatus, const std::string& error);
};

}  // namespace tallivar
