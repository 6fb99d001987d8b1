#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Prevents twenty hits in a frame from being twenty times as loud: each id can only be played a limited number of times within a short
// period of real time, whichever of its files is chosen.
class AudioChecker {
public:
    // How many times a sound may be played within a period. A number below 1 allows any number of times.
    struct Limit {
        int times = 0;
        float seconds = 0;
    };

    // Returns whether the sound may play now. If so, it is counted.
    bool Admit(std::string_view audioId, Limit limit);

private:
    struct RecentPlay {
        std::string audioId;
        std::int64_t milliseconds = 0;
    };

    // Expired entries are overwritten, so that their texts reuse their memory.
    std::vector<RecentPlay> plays_;
};

}  // namespace tallivar
