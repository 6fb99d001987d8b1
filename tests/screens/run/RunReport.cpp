#include "tests/screens/run/RunReport.h"

#include <cmath>

#include "engine/core/BeforeFirstScene.h"
#include "engine/core/text/Format.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/run/RunEvents.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSTimer.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/records/VSDamageDetailManager.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/registries/VSProjectileController.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {

namespace {

RunReport ReportOf(const BattleSession& run, std::string outcome) {
    RunReport report{.outcome = std::move(outcome),
                     .wave = run.Wave->CurrentWave + 1,
                     .time = run.Timer->TotalTime(),
                     .kills = run.Data->killCount,
                     .alive = run.Total->count,
                     .shots = run.Projectile->ActiveCount(),
                     .coin = run.Data->markStatistics.GetPickedCoinNum()};
    if (const CharacterTotalController* hero = RoleAssetManager::Hero()) {
        report.health = static_cast<int>(std::ceil(std::max(hero->status->HP(), 0.f)));
        report.level = hero->status->Lv;
        if (hero->enhanceManager) {
            for (const auto& module : hero->enhanceManager->ModuleList())
                report.modules[std::to_string(module->ID())] = module->CurrentEnhanceLevel();
        }
    }
    for (const auto& [key, detail] : run.DamageDetail->detailDic) {
        const bool isByName = !detail.fromEnhanceVo && !detail.projectileName.empty();
        report.damage[isByName ? detail.projectileName : std::to_string(detail.damageDetailID)] += RoundToInt(detail.damage);
    }
    return report;
}

// Listens from the start, because a run may also begin by the ferry.
struct RunWatcher : Object {
    RunWatcher() {
        RunEvents& events = The<RunEvents>();
        events.onStarted.Add(this, [this] { isUnderWay = true; });
        events.onSettled.Add(this, [this](bool isWon) { End(isWon ? "won" : "lost"); });
        events.onLeaving.Add(this, [this] { End("lost"); });
    }

    void End(std::string outcome) {
        if (std::exchange(isUnderWay, false)) last = ReportOf(*VSBattleManager::CurrentSession(), std::move(outcome));
    }

    bool isUnderWay = false;
    std::optional<RunReport> last;
};
const BeforeFirstScene watchingRuns([] { The<RunWatcher>(); });

std::string JsonOf(const std::map<std::string, int>& numbers) {
    std::string members;
    for (const auto& [key, number] : numbers) members += Format("{0}\"{1}\":{2}", members.empty() ? "" : ",", key, number);
    return "{" + members + "}";
}

}  // namespace

bool RunReport::IsRunUnderWay() { return The<RunWatcher>().isUnderWay; }

std::optional<RunReport> RunReport::Current() {
    return IsRunUnderWay() ? ReportOf(*VSBattleManager::CurrentSession(), "running") : The<RunWatcher>().last;
}

std::string RunReport::ToJson() const {
    return Format(R"({{"outcome":"{0}","wave":{1},"time":{2:0.0},"health":{3},"level":{4},"kills":{5},"alive":{6},"shots":{7},"coin":{8},)"
                  R"("modules":{9},"damage":{10}}})",
                  outcome, wave, time, health, level, kills, alive, shots, coin, JsonOf(modules), JsonOf(damage));
}

}  // namespace tallivar
