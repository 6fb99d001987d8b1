// The two messages that fetch and store the save are answered from the device, inside the call, so that code which was written against
// a server works offline. Without `onCompleted` the work is done all the same.
#pragma once

#include <any>
#include <functional>

#include "game/services/messages/NetResult.h"

namespace tallivar {

// Answers with a GetPlayerDataS2C.
void HandleRequestGetPlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted);

// Stores the text of a SavePlayerDataC2S, or else what the mirror holds. Answers with a SavePlayerDataS2C.
void HandlePostSavePlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted);

}  // namespace tallivar
