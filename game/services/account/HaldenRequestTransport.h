#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/services/messages/INetTransport.h"
#include "game/services/messages/NetResult.h"

namespace tallivar {

// Posts the game's messages as JSON to the account service, each under its id's name or the one registered with the manager.
class HaldenRequestTransport : public INetTransport {
public:
    void Send(const NetRequest& request, NetCompletion onCompleted) override;

    // The status is 0 if there was no reply.
    static MessageStatus ConvertToMessageStatus(int httpStatus, const std::string& error);
};

}  // namespace tallivar
