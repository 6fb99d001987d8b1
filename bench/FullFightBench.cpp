// The fullest fight that the game can bring, a whole run, and the loading before it. The game's speed is judged by these limits alone.
#include <algorithm>
#include <ctime>
#include <iostream>
#include <span>
#include <stdexcept>
#include <vector>

#include "bench/PlainCrowd.h"
#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/render/stage/StagePainter.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/run/Departure.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/run/registries/VSProjectileController.h"
#include "game/run/spawning/VSEnemySpawnController.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// By the time that this thread has worked: on a busy machine a frame may also wait.
double SecondsIn(const auto& work) {
    // Seconds and nanoseconds become one number: 2 s and 500,000,000 ns give 2.5. Work that other
    // threads do is not in it.
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
    };
    const double start = now();
    work();
    return now() - start;
}

// The same play several times, frame by frame. Runs are alike, and noise only ever adds time: the quickest of each frame counts.
template <class Play>
std::vector<double> QuickestFrames(Play play) {
    constexpr int rounds = 4;
    std::vector<double> quickest = play();
    for (int round = 1; round < rounds; ++round) {
        const std::vector<double> times = play();
        // Frame by frame, the minimum makes sense only if the same number means the same moment in
        // each round. Different lengths prove that it doesn't, so this gives up rather than mix
        // them.
        if (times.size() != quickest.size()) throw std::runtime_error("two runs differ");
        // For example, rounds of 4, 9, 5 and 6, 5, 5 leave 4, 5, 5: a disturbance has to hit the
        // same frame in all four rounds to get through.
        for (size_t frame = 0; frame < times.size(); ++frame) quickest[frame] = std::min(quickest[frame], times[frame]);
    }
    return quickest;
}

// The time that this share of all frames stays within.
double TimeOf(std::vector<double> frames, double share) {
    // With 600 frames the share 0.5 gives 299.5 and so place 299, and 0.99 gives 593.01 and so
    // place 593, which leaves six frames above it. The list is taken by value because nth_element
    // reorders it, and the caller still needs the order.
    const auto place = frames.begin() + static_cast<std::ptrdiff_t>(share * static_cast<double>(frames.size() - 1));
    std::ranges::nth_element(frames, place);
    return *place;
}

// The unit in which the fight is judged: the median step of a crowd that has physics and nothing
// else. Dividing by it takes most of the machine's own speed out of the figures.
double SecondsOfPlainStep() {
    const std::vector<double> steps = QuickestFrames([] {
        PlainCrowd crowd;
        // These steps go untimed, so that the crowd has come together before the measuring starts.
        for (int i = 0; i < 300; ++i) crowd.Step();
        std::vector<double> times(300);
        for (double& time : times) time = SecondsIn([&] { crowd.Step(); });
        return times;
    });
    return TimeOf(steps, 0.5);
}

void PlayOrThrow(App& app, std::string_view script) {
    // The failure is a text, and an empty one means success. Throwing keeps a script that broke
    // off from being measured as if it had played.
    if (const std::string failure = PlayScript(app, script).failure; !failure.empty()) throw std::runtime_error(failure);
}

// All of a frame up to the hand-over to the graphics driver.
void PlayFrame(App& app) {
    app.Step();
    The<StagePainter>().Paint();
    // The stage and the interface are written after the step, so they show what it has just
    // changed.
    KeepResult(The<InterfacePainting>().Write());
}

// Creatures and shots press on a hero who can't be hurt, and are replaced as they go. With the share 1 there are 300 and 500.
class FullFight {
public:
    // A tenth gives 30 creatures, 50 shots and, further down, one module of the ten.
    explicit FullFight(double share) : creatureCount_(RoundToInt(300 * share)), shotCount_(RoundToInt(500 * share)) {
        constexpr int modules[] = {102, 103, 104, 105, 202, 203, 204, 303, 304, 305};
        PlayOrThrow(app, "begin neva 101 1 calm\nqa \"/tgm 1\"\nspawn undertow 1 2 -2");
        // The share must not exceed 1, since the span has no more than ten modules to give.
        for (const int id : std::span(modules).first(static_cast<size_t>(RoundToInt(10 * share)))) {
            PlayOrThrow(app, Format("qa \"/adde {0} 5\"", id));
        }
        // A new level would stop the fight for its gift.
        RoleAssetManager::Hero()->status->ExpExtraAddRate.SetBaseValue(0);
        // Ten seconds go by untimed. The first of these frames brings in all creatures and shots
        // at once, which would otherwise spoil the slowest frames of the measurement.
        for (int frame = 0; frame < 600; ++frame) Play();
    }

    void Play() {
        Refill();
        PlayFrame(app);
    }

    // The times of ten seconds' frames
    std::vector<double> Measure() {
        std::vector<double> times(600);
        // Refilling is part of the time, as spawning is part of a fight.
        for (double& time : times) time = SecondsIn([&] { Play(); });
        // Frames after the end of a fight would be quick and look like a good result, so a fight
        // that is over counts as an error.
        if (!VSBattleManager::IsRunning()) throw std::runtime_error("something has stopped the fight");
        return times;
    }

    App app{AppOptions::ForGame(Display::None)};

private:
    void Refill() {
        constexpr const char* kinds[] = {"sigh", "grin", "qualm", "hearsay", "grudge"};
        BattleSession& run = *VSBattleManager::CurrentSession();
        // A reference to the run's own list, not a copy: the loop below ends because the spawned
        // creatures turn up in it.
        const auto& creatures = run.Total->totalList;
        while (std::ssize(creatures) < creatureCount_) {
            const float health = dice_.Range(100.f, 600.f);
            // The kinds take turns over the whole fight, since the counter is a member: births 0
            // and 5 are both a sigh.
            CharacterTotalController& creature = *run.Spawn->Spawn(kinds[born_++ % std::size(kinds)], PlaceFarFromHero(), {}, true);
            // Maximum and current health get the same number, so each newcomer starts with full
            // health. The spread lets them die at different times, not in waves.
            creature.status->GetStatusByType(CharacterStatusType::maxHP)->SetBaseValue(health);
            creature.status->SetHP(health);
        }
        while (run.Projectile->ActiveCount() < shotCount_) ShootPastHero(*creatures[dice_.Range(0, static_cast<int>(creatures.size()))]);
    }

    Vec3 PlaceFarFromHero() {
        const Bounds& room = VSBattleManager::currentRoom()->RoomEnvelope();
        // Draws again until a place is more than 3 away from the hero. The room has to offer such
        // places at least 1 inside its bounds, or this wouldn't end.
        for (;;) {
            const Vec3 place(dice_.Range(room.min.x + 1, room.max.x - 1), 0, dice_.Range(room.min.z + 1, room.max.z - 1));
            if (glm::distance(place, RoleAssetManager::Hero()->Position()) > 3) return place;
        }
    }

    void ShootPastHero(CharacterTotalController& shooter) {
        ProjectileBase& shot = *ProjectileLoadManager::CreateAssetProjectileBase("spit", &shooter);
        const Vec3 mouth = shooter.Position() + Vec3(0, 0.8f, 0), way = RoleAssetManager::Hero()->Position() - mouth;
        shot.Init(shooter);
        // The height is dropped, so the shot flies level, and x is shifted by up to 3 to either
        // side. With the hero 4 to the right, the direction is drawn from 1 to 7 before it is
        // brought to length one, so the distance has no effect on the speed.
        shot.ComponentManager().InitMoveComponent(
            {.Position = mouth, .Direction = Normalised(Vec3(way.x + dice_.Range(-3.f, 3.f), 0, way.z)), .Speed = 5});
    }

    int creatureCount_, shotCount_, born_ = 0;
    // The fixed seed gives each fight the same healths, places and shots. QuickestFrames depends
    // on that when it compares frame with frame.
    Random dice_{7};
};

void PrintShares(Bench& bench) {
    // A fight of its own, so that looking into the places doesn't touch the frames that are
    // judged.
    FullFight fight(1);
    const std::unique_ptr<VSBattleDataController>& counts = VSBattleManager::CurrentSession()->Data;
    // Both counters are noted before the frames, since the warm-up has already raised them; the
    // line at the end prints the differences.
    const int64_t allocations = AllocationsSoFar(), kills = counts->killCount;
    bench.TimePlaces(fight.app.GetEngine(), [&] { fight.Play(); });
    bench.Detail("writing the stage", SecondsIn([] { The<StagePainter>().Paint(); }));
    bench.Detail("writing the interface", SecondsIn([] { The<InterfacePainting>().Write(); }));
    std::cout << Format("    {0} kills, {1} allocations in these 200 frames", counts->killCount - kills, AllocationsSoFar() - allocations)
              << std::endl;
}

void JudgeFight(Bench& bench) {
    const double plainStep = SecondsOfPlainStep();
    // Each round builds a new fight and warms it up again, so all of them start from the same
    // state.
    const std::vector<double> full = QuickestFrames([] { return FullFight(1).Measure(); });
    const std::vector<double> tenth = QuickestFrames([] { return FullFight(0.1).Measure(); });
    const double median = TimeOf(full, 0.5);
    bench.Detail("a frame of the full fight", median);
    PrintShares(bench);
    // With a median of 9 ms and a plain step of 2 ms this would be 4.5, just at the limit.
    bench.Figure("that frame in steps of the plain physics library", median / plainStep, 4.5);
    bench.Figure("its slowest in a hundred / the median", TimeOf(full, 0.99) / median, 2);
    // Ten times the creatures and shots may take up to twelve times as long. Work that compares
    // all with all would grow far beyond that.
    bench.Figure("the median / that with a tenth of everything", median / TimeOf(tenth, 0.5), 12);
}

// A slow frame is what a player notices of something that is loaded or made only when it is first needed.
void JudgeWholeRun(Bench& bench) {
    std::vector<std::string> moments;
    const std::vector<double> times = QuickestFrames([&] {
        App app(AppOptions::ForGame(Display::None));
        std::vector<double> frames;
        // Each round writes the labels anew, so at the end they are those of the last round. They
        // fit the times because the rounds have the same number of frames.
        moments.clear();
        Script script([&] {
            const double time = SecondsIn([&] { PlayFrame(app); });
            const BattleSession* run = VSBattleManager::CurrentSession();
            const bool isCovered = !run || IsLoadingViewShown() || run->Wave->state == VSBattleWaveState::WaveInterval;
            // The frame has been played by now and is merely left out. Loading screens and the
            // pauses between waves are passed over, as a slow frame there hardly shows.
            if (isCovered || !VSBattleManager::IsStartBattle()) return;
            frames.push_back(time);
            // Pushed together with the time, so that one index finds both. The wave is counted
            // from 0 and printed from 1.
            moments.push_back(Format("wave {0}, \"{1}\"", run->Wave->CurrentWave + 1, Visitor::Window()->TopWindowName()));
        });
        const std::string failure = script.Run("run", "begin neva 101 1\nqa \"/tgm 1\"\npilot good end");
        if (!failure.empty()) throw std::runtime_error(failure);
        return frames;
    });
    const auto slowest = std::ranges::max_element(times);
    // The iterator's distance from the start is the frame's number, which picks the label of that
    // moment.
    bench.Detail(Format("the slowest frame of a run ({0})", moments[slowest - times.begin()]), *slowest);
    bench.Figure("that frame in steps of the plain physics library", *slowest / SecondsOfPlainStep(), 10);
}

void JudgeDeparture(Bench& bench) {
    App app(AppOptions::ForGame(Display::None));
    // The walk and the two seconds after it come before the clock starts, so the loading that
    // leads up to them isn't counted.
    PlayOrThrow(app, "skip-tutorial\nrun 8s\npress E\nexpect walk 15s\nrun 2s");
    // Other threads load too.
    const std::clock_t start = std::clock();
    DepartForRun(1, 101, 1);
    while (!VSBattleManager::currentRoom() || IsLoadingViewShown()) app.Step();
    bench.Figure("s of work from the ferry to the room's entrance", static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC, 2);
}

void BenchFullFight(Bench& bench) {
    const bool wasPrinted = Log::SetPrinted(false);
    // The departure comes first, before the fights below have loaded anything that it would then
    // find ready.
    JudgeDeparture(bench);
    JudgeFight(bench);
    JudgeWholeRun(bench);
    Log::SetPrinted(wasPrinted);
}
// Constructed before main begins, which is how the bench is known by its name without a call from
// here.
const BenchRegistration fullFight("full-fight", BenchFullFight);

}  // namespace
}  // namespace tallivar
