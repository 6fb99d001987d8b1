#pragma once

#include <any>
#include <functional>

#include "game/services/messages/MessageID.h"
#include "game/services/messages/NetResult.h"

namespace tallivar {

struct MessageRecordType;

// One request, as a transport sees it.
struct NetRequest {
    int Sequence = 0;
    MessageID Id = MessageID::None;
    std::any Message;
    const MessageRecordType* ExpectedResponseType = nullptr;
    int Attempt = 0;  // from 1
};

using NetCompletion = std::function<void(const NetResult&)>;

// Carries requests to the server, or to what stands in for it.
class INetTransport {
public:
    virtual ~INetTransport() = default;

    // Calls `onCompleted` once, inside the call or later, on the game's thread.
    virtual void Send(const NetRequest& request, NetCompletion onCompleted) = 0;
};

}  // namespace tallivar
