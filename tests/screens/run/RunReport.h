#pragma once

#include <map>
#include <optional>
#include <string>

namespace tallivar {

// How a run stands, as the line "report" prints it.
struct RunReport {
    // Of the run under way; once that is won or lost, as it stood at that moment. None before the first run.
    static std::optional<RunReport> Current();
    // Cheap enough for every frame.
    static bool IsRunUnderWay();

    std::string ToJson() const;

    std::string outcome;  // "running", "won" or "lost"
    int wave = 0;         // from 1
    float time = 0;
    int health = 0, level = 0, kills = 0, alive = 0, shots = 0, coin = 0;
    std::map<std::string, int> modules, damage;
};

}  // namespace tallivar
