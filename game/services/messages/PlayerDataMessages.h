// Records of the two messages that load and store the save.
#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Object.h"

namespace tallivar {

struct GetPlayerDataS2C {
    static void Describe(Fields<GetPlayerDataS2C>& f);

    std::int64_t code = 0;
    std::string message;
    std::string blob;
};

struct GetPlayerDataC2S {};

struct SavePlayerDataC2S {
    static void Describe(Fields<SavePlayerDataC2S>& f);

    std::string blob;
};

struct SavePlayerDataS2C {
    static void Describe(Fields<SavePlayerDataS2C>& f);

    std::int64_t code = 0;
    std::string message;
};

}  // namespace tallivar
