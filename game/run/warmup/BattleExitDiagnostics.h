#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// Tells what is still alive when a run is left.
class BattleExitDiagnostics {
public:
    static constexpr std::string_view FinalExitSnapshotLabel = "AfterExit";

    struct Snapshot {
        // After the exit, a session counts too.
        bool HasLeftovers() const;
        std::string ToLogMessage() const;

        std::string label, sessionState;
        int projectileCount = 0, battleCoroutineCount = 0, activeAffixCount = 0, registeredAffixCount = 0, battleUpdateableCount = 0;
        std::string updateableSummary, affixSummary, registeredAffixSummary;  // only if something is left over
    };

    static Snapshot CaptureSnapshot(std::string_view label);
    // Leftovers are a warning once the run has been reset.
    static void LogSnapshot(std::string_view label);
};

}  // namespace tallivar
