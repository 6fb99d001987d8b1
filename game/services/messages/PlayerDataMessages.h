// The records of the two messages that fetch and store the save.
#pragma once

#include <cstdint>
#include <string>

namespace tallivar {

struct GetPlayerDataS2C {
    std::int64_t code = 0;
    std::string message;
    std::string blob;
};

struct SavePlayerDataC2S {
    std::string blob;
};

struct SavePlayerDataS2C {
    std::int64_t code = 0;
    std::string message;
};

}  // namespace tallivar
