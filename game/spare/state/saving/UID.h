#pragma once

#include <string>
#include <string_view>

#include "engine/core/The.h"
#include "game/common/text/Text.h"

namespace tallivar {

// Returns unique numbers, counted from 0. A module that stores such numbers must also store the counter.
class UID {
public:
    static int GetInstanceID() { return The<UID>().next_++; }

    static std::string GetUIDSaveData() { return std::to_string(The<UID>().next_); }
    static void SetUIDSaveData(std::string_view text) { The<UID>().next_ = ToInt32(text); }

private:
    int next_ = 0;
};

}  // namespace tallivar
