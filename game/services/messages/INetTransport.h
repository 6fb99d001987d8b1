#pragma once

#include <any>
#include <functional>

#include "game/services/messages/MessageID.h"
#include "game/services/messages/NetResult.h"

namespace tallivar {

struct MessageRecordType;

// A message with all information that a transport needs.
struct NetRequest {
    int Sequence = 0;
    MessageID Id = MessageID::None;
    std::any Message;
    const MessageRecordType* ExpectedResponseType = nullptr;
    int Attempt = 0;  // the number of this attempt to send the message, from 1
};

using NetCompletion = std::function<void(const NetResult&)>;

// Sends messages to the server, or to a replacement for it.
class INetTransport {
public:
    virtual ~INetTransport() = default;

    // Sends a message. `onCompleted` must be called once and on the main thread, before this function returns or later.
    virtual void Send(const NetRequest& request, NetCompletion onCompleted) = 0;
};

}  // namespace tallivar
