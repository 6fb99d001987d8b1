#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// Reports what still exists after a run has been left.
class BattleExitDiagnostics {
public:
    static constexpr std::string_view FinalExitSnapshotLabel = "AfterExit";

    struct Snapshot {
        // Whether anything of the run still exists. After the exit, a remaining session also counts.
        bool HasLeftovers() const;
        std::string ToLogMessage() const;

        std::string label, sessionState;
        int projectileCount = 0, battleCoroutineCount = 0, activeAffixCount = 0, registeredAffixCount = 0, battleUpdateableCount = 0;
        std::string updateableSummary, affixSummary, registeredAffixSummary;  // the names of leftovers; the last two list the same rules
    };

    static Snapshot CaptureSnapshot(std::string_view label);
    // Logs what still exists of the run. Once the run has been reset, leftovers are logged as a warning.
    static void LogSnapshot(std::string_view label);
};

}  // namespace tallivar
