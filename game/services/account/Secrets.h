#pragma once

// Keeps passwords, tokens, names and identity numbers out of the log and off plain connections.

#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

// Whether a JSON text has such a member that isn't empty, at any depth.
bool CarriesSecret(std::string_view json);

// JSON with "***" for those members; of anything else, only the length.
std::string ReplyForLog(std::string_view reply);
// Without its query.
std::string_view AddressForLog(std::string_view url);

// A peer's error text, made fit for a label: well-formed, at most 300 letters, and with nothing that reads as a tag.
std::string TextForPlayer(std::string_view text);

}  // namespace tallivar
