#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Keeps twenty blows in one frame from being twenty times as loud: a channel plays one clip only so often within a short real time.
class AudioChecker {
public:
    // Without a limit of at least 1 everything may play.
    struct Limit {
        int times = 0;
        float seconds = 0;
    };

    // Whether the clip may play now; if so, that play counts. Letter case doesn't tell clips apart.
    bool Admit(std::string_view clipName, Limit limit);

private:
    struct RecentPlay {
        std::string clipName;
        std::int64_t milliseconds = 0;
    };

    // Expired entries are written over, so that their texts keep their memory.
    std::vector<RecentPlay> plays_;
};

}  // namespace tallivar
