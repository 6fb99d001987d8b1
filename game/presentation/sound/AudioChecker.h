#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Keeps twenty blows in one frame from being twenty times as loud: a channel plays one id only so often within a short real time,
// whichever of its takes is drawn.
class AudioChecker {
public:
    // Without a limit of at least 1 everything may play.
    struct Limit {
        int times = 0;
        float seconds = 0;
    };

    // Whether the sound may play now; if so, that play counts.
    bool Admit(std::string_view audioId, Limit limit);

private:
    struct RecentPlay {
        std::string audioId;
        std::int64_t milliseconds = 0;
    };

    // Expired entries are written over, so that their texts keep their memory.
    std::vector<RecentPlay> plays_;
};

}  // namespace tallivar
