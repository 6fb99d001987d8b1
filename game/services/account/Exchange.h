#pragma once

#include <functional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/net/WebRequest.h"

namespace tallivar {

using WebCompletion = std::function<void(const WebRequest& finished)>;

// Sends a request and calls back once, never inside this call. No pause holds it up.
void Exchange(std::string url, WebOptions options, WebCompletion onCompleted);

// A POST of JSON, confidential if the text carries a secret.
WebOptions JsonPostOptions(std::string json, std::string contentType = "application/json");

}  // namespace tallivar
