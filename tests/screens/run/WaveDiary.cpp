// What each wave of a run costs the hero and how full its stage was, for whoever balances the game.
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/core/BeforeFirstScene.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/Framework/ticks/DriverManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/run/BattleSession.h"
#include "game/run/RunEvents.h"
#include "game/run/loot/VSEnemyRewardController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {
namespace {

// Of the run under way, or of the last one.
struct WaveDiary : Object {
    // In shares of the maximum health: "all" that was lost, whatever was healed, and of it what hits took, by whose they were.
    using Losses = std::map<std::string, float>;
    // Counted twice a second: creatures alive, the large ones of them without bosses, and pickups on the floor.
    struct Crowd {
        std::vector<int> alive;
        int mostLarge = 0, mostPickups = 0;
    };

    WaveDiary() {
        RunEvents& events = The<RunEvents>();
        events.onStarted.Add(this, &WaveDiary::Begin);
        events.onSettled.Add(this, [this](bool) { End(); });
        events.onLeaving.Add(this, [this](BattleSession&) { End(); });
    }

    void Begin(BattleSession& session) {
        run = &session;
        startedAt = Time::Frame();
        night = session.Data->planID;
        seconds = 0;
        waves.clear();
        crowds.clear();
        end.clear();
        lastHitBy.clear();
        CharacterTotalController& hero = *RoleAssetManager::Hero();
        health = hero.status->HP();
        hero.status->onHPChange.Add(this, &WaveDiary::NoteHealth);
        hero.battleObjectManager->onBeDamagedOver.Add(this, &WaveDiary::NoteHit);
        Visitor::Driver()->updateHandle.RemoveAllOf(this);
        Visitor::Driver()->updateHandle.Add(this, &WaveDiary::NoteCrowd);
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

    void NoteCrowd() {
        constexpr int framesPerCount = 30;
        if (!run || !BattleFlags::Now().isRunning || (Time::Frame() - startedAt) % framesPerCount != 0) return;
        Crowd& crowd = crowds[Place()];
        crowd.alive.push_back(run->Total->count);
        const auto isLarge = [](const CharacterTotalController* enemy) { return enemy->status->characterSize == CharacterSize::Medium; };
        crowd.mostLarge = std::max(crowd.mostLarge, static_cast<int>(std::ranges::count_if(run->Total->Enemies(), isLarge)));
        crowd.mostPickups = std::max(crowd.mostPickups, static_cast<int>(run->Reward->RewardList().size()));
    }

    BattleSession* run = nullptr;
    int night = 0;
    std::int64_t startedAt = 0;
    float seconds = 0, health = 0;  // windows included
    std::map<std::string, Losses> waves;
    std::map<std::string, Crowd> crowds;
    std::string end, lastHitBy;
};
const BeforeFirstScene keepingTheDiary([] { The<WaveDiary>(); });

std::string JsonOf(const auto& map, const auto& valueOf) {
    std::string members;
    for (const auto& [name, value] : map) members += Format("{0}\"{1}\":{2}", members.empty() ? "" : ",", name, valueOf(value));
    return "{" + members + "}";
}

int Median(std::vector<int> numbers) {
    const auto middle = numbers.begin() + std::ssize(numbers) / 2;
    std::ranges::nth_element(numbers, middle);
    return *middle;
}

// The share of the time with more creatures than one can tell apart.
float Crowded(const std::vector<int>& alive) {
    constexpr int readable = 35;
    const auto isCrowded = [](int number) { return number > readable; };
    return static_cast<float>(std::ranges::count_if(alive, isCrowded)) / static_cast<float>(alive.size());
}

// diary
void PrintDiary(Script& script) {
    const WaveDiary& diary = The<WaveDiary>();
    const auto share = [](float value) { return Format("{0:0.000}", value); };
    const std::string lost = JsonOf(diary.waves, [&](const WaveDiary::Losses& losses) { return JsonOf(losses, share); });
    const auto count = [&](int (*of)(const WaveDiary::Crowd&)) {
        return JsonOf(diary.crowds, [&](const WaveDiary::Crowd& crowd) { return std::to_string(of(crowd)); });
    };
    const std::string alive = count([](const WaveDiary::Crowd& crowd) { return Median(crowd.alive); });
    const std::string most = count([](const WaveDiary::Crowd& crowd) { return std::ranges::max(crowd.alive); });
    const std::string large = count([](const WaveDiary::Crowd& crowd) { return crowd.mostLarge; });
    const std::string pickups = count([](const WaveDiary::Crowd& crowd) { return crowd.mostPickups; });
    const std::string crowded = JsonOf(diary.crowds, [&](const WaveDiary::Crowd& crowd) { return share(Crowded(crowd.alive)); });
    script.Print(Format(R"({{"night":{0},"seconds":{1:0},"end":"{2}","by":"{3}","lost":{4},"alive":{5},)", diary.night, diary.seconds,
                        diary.end, diary.lastHitBy, lost, alive) +
                 Format(R"("most":{0},"large":{1},"crowded":{2},"pickups":{3}}})", most, large, crowded, pickups));
}
SCRIPT_LINE("diary", PrintDiary);

}  // namespace
}  // namespace tallivar
