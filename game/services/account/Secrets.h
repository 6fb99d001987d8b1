#pragma once

// Keeps secrets out of the log and off unencrypted connections: passwords, tokens, names and identity numbers.

#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

// Whether a JSON text contains a secret that isn't empty, at any depth.
bool CarriesSecret(std::string_view json);

// Returns JSON with its secrets replaced by "***". For any other text, returns only its length.
std::string ReplyForLog(std::string_view reply);
// Returns the address without its query.
std::string_view AddressForLog(std::string_view url);

// Makes an error text from a server suitable for a label: valid UTF-8, at most 300 characters, and nothing that is read as a tag.
std::string TextForPlayer(std::string_view text);

}  // namespace tallivar
