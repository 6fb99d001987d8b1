#pragma once

#include <functional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/net/WebRequest.h"

namespace tallivar {

using WebCompletion = std::function<void(const WebRequest& finished)>;

// Sends a web request. The callback is called once, and never before this function returns. Pausing the game doesn't delay it.
void Exchange(std::string url, WebOptions options, WebCompletion onCompleted);

// Returns the options for posting JSON. If the text contains a secret such as a password or an identity number (see `CarriesSecret`), the
// request is marked as confidential.
WebOptions JsonPostOptions(std::string json, std::string contentType = "application/json");

}  // namespace tallivar
