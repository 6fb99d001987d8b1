// Handlers for the two messages that fetch and store the save. They use the save on this device and reply within the call, so that code
// written for a server works offline. Without `onCompleted` the work is done as well.
#pragma once

#include <any>
#include <functional>

#include "game/services/messages/NetResult.h"

namespace tallivar {

// Loads the save from the device and replies with a GetPlayerDataS2C.
void HandleRequestGetPlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted);

// Saves the text of a SavePlayerDataC2S on the device, and replies with a SavePlayerDataS2C. If the request is no such message, the copy of
// the save in the preferences is written to the save's file.
void HandlePostSavePlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted);

}  // namespace tallivar
