#pragma once

#include <any>
#include <string>
#include <string_view>
#include <typeinfo>

#include "game/services/messages/MessageID.h"

namespace tallivar {

// Describes the class of a message's record. With this, the code that sends messages can create and convert records of any class.
struct MessageRecordType {
    const std::type_info& type;
    std::any (*make)();
    std::string (*toJson)(const std::any& record);
    std::any (*fromJson)(std::string_view json);  // returns an empty value if the text is invalid
};

// The classes of the records for a message and its reply. If one is null, any record is accepted.
struct MessageProtocol {
    const MessageRecordType* RequestType = nullptr;
    const MessageRecordType* ResponseType = nullptr;
};

// Returns the classes of the records for each message.
class MessageProtocolRegistry {
public:
    // Return null if there is no message with this number
    static const MessageProtocol* TryGetProtocol(MessageID id);
    static const MessageRecordType* GetRequestType(MessageID id);
    static const MessageRecordType* GetResponseType(MessageID id);
};

}  // namespace tallivar
