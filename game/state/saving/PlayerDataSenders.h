// Handlers for the two messages that fetch and store the save. They use the save on this device and reply within the call, so that code
// written for a server works offline. Without `onCompleted` the work is done as well.
#pragma once

#include <any>
#include <functional>

#include "game/services/messages/NetResult.h"

namespace tallivar {

// Replies with a GetPlayerDataS2C.
void HandleRequestGetPlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted);

// Stores the text of a SavePlayerDataC2S, or the mirror's text if there is no such message. Replies with a SavePlayerDataS2C.
void HandlePostSavePlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted);

}  // namespace tallivar
