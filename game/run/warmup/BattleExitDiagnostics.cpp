/*
 * Counts what is still registered for a battle and writes it to the log as one line. `LogSnapshot`
 * takes a snapshot, whose counts decide whether the names of leftovers are gathered, and then
 * picks the log level. The label matters beyond the text, since the final one makes a remaining
 * session count as a leftover.
 */
#include "game/run/warmup/BattleExitDiagnostics.h"

#include "engine/core/Log.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/rules/AffixesEffectGameManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/registries/VSProjectileController.h"

namespace tallivar {

namespace {

// Written into the snapshot and compared in `HasLeftovers`, so both must use this constant.
constexpr std::string_view noSession = "null";
constexpr int summaryLength = 8;

}  // namespace

bool BattleExitDiagnostics::Snapshot::HasLeftovers() const {
    // With the label "AfterExit", a session counts in whatever state it is, even if all the counts
    // are 0. With another label the same snapshot has no leftovers.
    return projectileCount + battleCoroutineCount + activeAffixCount + registeredAffixCount + battleUpdateableCount > 0 ||
           (label == FinalExitSnapshotLabel && sessionState != noSession);
}

std::string BattleExitDiagnostics::Snapshot::ToLogMessage() const {
    std::string message = Format(
        "[BattleExitDiagnostics] {0}: session={1}, projectiles={2}, battleCoroutines={3}, activeAffixes={4}, "
        "registeredAffixes={5}, battleUpdateables={6}",
        label, sessionState, projectileCount, battleCoroutineCount, activeAffixCount, registeredAffixCount, battleUpdateableCount);
    const auto append = [&](std::string_view name, const std::string& summary) {
        // Empty summaries are left out, which keeps the line short when nothing remains.
        if (!summary.empty()) message += Format(", {0}=[{1}]", name, summary);
    };
    append("battleUpdateableTypes", updateableSummary);
    append("affixes", affixSummary);
    append("registeredAffixesSummary", registeredAffixSummary);
    return message;
}

BattleExitDiagnostics::Snapshot BattleExitDiagnostics::CaptureSnapshot(std::string_view label) {
    // The session, the coroutine host and the runner may each be null here; their counts are then
    // 0.
    const BattleSession* session = VSBattleManager::CurrentSession();
    const CoroutineManager* host = CoroutineManager::CurrentInstance();
    const UpdateRunner* runner = UpdateRunner::CurrentInstance();
    const AffixesEffectGameManager& rules = *AffixesEffectGameManager::Instance();

    Snapshot snapshot{.label = std::string(label),
                      .sessionState = std::string(session ? NameOfMember(session->State()) : noSession),
                      .projectileCount = session ? session->Projectile->ActiveCount() : 0,
                      .battleCoroutineCount = host ? host->GetRunningCount(ManagedCoroutineGroup::Battle) : 0,
                      .activeAffixCount = rules.ActiveTriggerCount(),
                      .registeredAffixCount = rules.RegisteredTriggerCount(),
                      .battleUpdateableCount = runner ? runner->BattleUpdateableCount() : 0};
    // The counts must be filled in before this check, which reads them. The summaries are built
    // only if there is something to name.
    if (snapshot.HasLeftovers()) {
        if (runner) snapshot.updateableSummary = runner->GetBattleUpdateableDebugSummary(summaryLength);
        snapshot.affixSummary = rules.GetActiveTriggerDebugSummary(summaryLength);
        snapshot.registeredAffixSummary = rules.GetRegisteredTriggerDebugSummary(summaryLength);
    }
    return snapshot;
}

void BattleExitDiagnostics::LogSnapshot(std::string_view label) {
    const Snapshot snapshot = CaptureSnapshot(label);
    const BattleSession* session = VSBattleManager::CurrentSession();
    // Objects are normal while a run is in progress. Three projectiles are therefore plain
    // information during a run, but a warning if there is no session or its state is `None`.
    const bool isReset = !session || session->State() == BattleState::None;
    Log::Write(isReset && snapshot.HasLeftovers() ? LogLevel::Warning : LogLevel::Info, snapshot.ToLogMessage());
}

}  // namespace tallivar
