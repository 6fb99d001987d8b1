#pragma once

// Keeps secrets out of the log and off unencrypted connections: passwords, tokens, names and identity numbers.

#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace tallivar {

// Returns whether a JSON text contains a secret, at any depth: a value under a name such as "token" or "password" that isn't empty.
bool CarriesSecret(std::string_view json);

// Returns a reply in a form that may be logged: JSON with its secrets replaced by "***", or only the length of any other text.
std::string ReplyForLog(std::string_view reply);
// Returns an address in a form that may be logged, without the part after the "?".
std::string_view AddressForLog(std::string_view url);

// Makes an error text from a server suitable for a label: valid UTF-8, at most 300 characters, and nothing that is read as a tag.
std::string TextForPlayer(std::string_view text);

}  // namespace tallivar
