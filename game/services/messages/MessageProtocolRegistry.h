#pragma once

#include <any>
#include <string>
#include <string_view>
#include <typeinfo>

#include "game/services/messages/MessageID.h"

namespace tallivar {

// Lets the message layer create and convert records whose class it doesn't know.
struct MessageRecordType {
    const std::type_info& type;
    std::any (*make)();
    std::string (*toJson)(const std::any& record);
    std::any (*fromJson)(std::string_view json);  // returns an empty value if the text is invalid
};

// The records of a message. If a type is null, any record is accepted.
struct MessageProtocol {
    const MessageRecordType* RequestType = nullptr;
    const MessageRecordType* ResponseType = nullptr;
};

// Finds the types of the records for each message.
class MessageProtocolRegistry {
public:
    // All three return null if the number isn't a message
    static const MessageProtocol* TryGetProtocol(MessageID id);
    static const MessageRecordType* GetRequestType(MessageID id);
    static const MessageRecordType* GetResponseType(MessageID id);
};

}  // namespace tallivar
