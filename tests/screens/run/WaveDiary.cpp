// What each wave of a run costs the hero, for whoever balances the game.
#include <algorithm>
#include <map>
#include <string>

#include "engine/core/BeforeFirstScene.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/run/BattleSession.h"
#include "game/run/RunEvents.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {
namespace {

// Of the run under way, or of the last one.
struct WaveDiary : Object {
    // In shares of the maximum health: "all" that was lost, whatever was healed, and of it what hits took, by whose they were.
    using Losses = std::map<std::string, float>;

    WaveDiary() {
        RunEvents& events = The<RunEvents>();
        events.onStarted.Add(this, &WaveDiary::Begin);
        events.onSettled.Add(this, [this](bool) { End(); });
        events.onLeaving.Add(this, [this](BattleSession&) { End(); });
    }

    void Begin(BattleSession& session) {
        run = &session;
        startedAt = Time::Frame();
        seconds = 0;
        waves.clear();
        end.clear();
        lastHitBy.clear();
        CharacterTotalController& hero = *RoleAssetManager::Hero();
        health = hero.status->HP();
        hero.status->onHPChange.Add(this, &WaveDiary::NoteHealth);
        hero.battleObjectManager->onBeDamagedOver.Add(this, &WaveDiary::NoteHit);
    }

    void End() {
        if (!run) return;
        end = Place();
        run = nullptr;
        seconds = static_cast<float>(Time::Frame() - startedAt) / 60;
    }

    // The wave's number. A tide has its boss's, and a "t".
    std::string Place() const { return Format("{0}{1}", run->Wave->CurrentWave + 1, run->Wave->isSurviveTide() ? "t" : ""); }
    Losses& Now() { return waves[Place()]; }

    void NoteHealth(CharacterStatus& status) {
        const float now = std::max(status.HP(), 0.f), before = std::exchange(health, now);
        if (run && now < before) Now()["all"] += (before - now) / status.MaxHP();
    }

    void NoteHit(BeHurtInfo& hit) {
        if (!run || hit.expectHP >= hit.oriHp || !hit.attacker) return;
        lastHitBy = hit.attacker->GetObject().Name();
        Now()[lastHitBy] += (hit.oriHp - hit.expectHP) / hit.target->status->MaxHP();
    }

    BattleSession* run = nullptr;
    std::int64_t startedAt = 0;
    float seconds = 0, health = 0;  // windows included
    std::map<std::string, Losses> waves;
    std::string end, lastHitBy;
};
const BeforeFirstScene keepingTheDiary([] { The<WaveDiary>(); });

std::string JsonOf(const WaveDiary::Losses& losses) {
    std::string members;
    for (const auto& [name, share] : losses) members += Format("{0}\"{1}\":{2:0.000}", members.empty() ? "" : ",", name, share);
    return "{" + members + "}";
}

// diary
void PrintDiary(Script& script) {
    const WaveDiary& diary = The<WaveDiary>();
    std::string waves;
    for (const auto& [number, losses] : diary.waves) waves += Format("{0}\"{1}\":{2}", waves.empty() ? "" : ",", number, JsonOf(losses));
    script.Print(Format(R"({{"seconds":{0:0},"end":"{1}","by":"{2}","lost":{{{3}}}}})", diary.seconds, diary.end, diary.lastHitBy, waves));
}
SCRIPT_LINE("diary", PrintDiary);

}  // namespace
}  // namespace tallivar
