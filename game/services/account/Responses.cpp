/*
 * Names the JSON members of the common reply, and prepares a failure's message for its two
 * readers, the log and the player.
 */
#include "game/services/account/Responses.h"

#include "engine/core/Ref.h"
#include "engine/core/fields/Fields.h"
#include "game/services/account/Secrets.h"

namespace tallivar {

void BaseResponse::Describe(Fields<BaseResponse>& f) {
    f("code", &BaseResponse::code);
    f("message", &BaseResponse::message);
}

// Without a code, the message may be a raw reply.
std::string FailResponse::MessageForLog() const { return code.empty() ? ReplyForLog(message) : message; }
std::string FailResponse::MessageForPlayer() const { return TextForPlayer(message); }

}  // namespace tallivar
