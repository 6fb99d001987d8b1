#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/services/messages/INetTransport.h"
#include "game/services/messages/NetResult.h"

namespace tallivar {

// Posts the game's messages as JSON to the account service. The method is the name of the message's id, or the one registered with
// NetManager.
class HaldenRequestTransport : public INetTransport {
public:
    void Send(const NetRequest& request, NetCompletion onCompleted) override;

    // The HTTP status is 0 if there was no reply.
    static MessageStatus ConvertToMessageStatus(int httpStatus, const std::string& error);
};

}  // namespace tallivar
