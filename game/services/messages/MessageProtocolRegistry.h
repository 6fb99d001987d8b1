#pragma once

#include <any>
#include <string>
#include <string_view>
#include <typeinfo>

#include "game/services/messages/MessageID.h"

namespace tallivar {

// A kind of record, and what the message layer does with one whose class it doesn't know.
struct MessageRecordType {
    const std::type_info& type;
    std::any (*make)();
    std::string (*toJson)(const std::any& record);
    std::any (*fromJson)(std::string_view json);  // empty if it is unreadable
};

// Either may be null: then any record passes unchecked.
struct MessageProtocol {
    const MessageRecordType* RequestType = nullptr;
    const MessageRecordType* ResponseType = nullptr;
};

// Which records belong to which message.
class MessageProtocolRegistry {
public:
    // All three answer null for a number that is no message
    static const MessageProtocol* TryGetProtocol(MessageID id);
    static const MessageRecordType* GetRequestType(MessageID id);
    static const MessageRecordType* GetResponseType(MessageID id);
};

}  // namespace tallivar
