#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/core/Ref.h"

namespace tallivar {

// Stores named secrets in the desktop's keyring: The<Keyring>(). Without a keyring nothing is stored. A simulated system keeps them in
// memory. A call may block while the player unlocks the keyring.
class Keyring {
public:
    std::optional<std::string> Read(const std::string& name);
    void Keep(const std::string& name, const std::string& secret);
    void Forget(const std::string& name);

    std::map<std::string, std::string> simulated;
};

}  // namespace tallivar
