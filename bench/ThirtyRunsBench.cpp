// An evening in one process: thirty runs, with a look at the square after each. From the third on nothing may grow but the pools, which
// keep what the fullest moment so far has needed. It takes some minutes.
#include <malloc.h>

#include <algorithm>
#include <array>
#include <iostream>
#include <map>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "engine/audio/Mixer.h"
#include "engine/core/LivingObjects.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/render/gpu/Page.h"
#include "engine/render/stage/StagePainter.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/Needs.h"
#include "game/run/VSBattleManager.h"
#include "tests/screens/run/pilot/Pilot.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// Without the pilot's record of its own presses.
double BytesInUse() {
    // The C library maps large blocks separately and counts them in hblkhd, so uordblks alone
    // would miss them. The record is taken off by its capacity, since a vector holds its whole
    // buffer however little of it is filled.
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) - double(The<Pilot>().Hands().Record().capacity() * sizeof(PilotHands::Move));
}

// A figure to follow over the evening. A share of 0.06 lets it end at 1.06 times what it was after
// the third run.
struct Measure {
    const char* name;
    double mayGrowBy;  // a share
    double (*now)();
};

// A Look holds its figures in this order, and its length follows from this list, so a new measure
// needs only a new row.
constexpr Measure measures[] = {
    {"objects", 0.06, [] { return double(CountLivingObjects()); }},
    {"events with listeners", 0.01, [] { return double(Visitor::EventCenter()->NameCount()); }},
    {"voices", 0, [] { return double(The<Mixer>().VoiceCount()); }},
    {"texture pages", 0, [] { return double(The<PageStack>().MostAtOnce()); }},
    {"megabytes in use", 0.06, [] { return BytesInUse() / 1e6; }},
};
using Look = std::array<double, std::size(measures)>;

Look TakeLook() {
    Look look;
    for (size_t i = 0; i < look.size(); ++i) look[i] = measures[i].now();
    return look;
}

// By their class, and scene objects by their name.
std::map<std::string, int> CountByKind() {
    std::map<std::string, int> counts;
    for (const Object* object : LivingObjects()) {
        const auto* inScene = dynamic_cast<const SceneObject*>(object);
        // Scene objects share a class, so their names tell more. The quotes keep a name apart from
        // a class that is called the same.
        ++counts[inScene ? Format("\"{0}\"", inScene->Name()) : NameOf(typeid(*object))];
    }
    return counts;
}

// The kinds of which there are more than before, those that have grown most first.
void PrintGrowth(const std::map<std::string, int>& before) {
    std::vector<std::pair<int, std::string>> growth;
    // A kind that wasn't there before counts from zero. Kinds that have vanished don't appear,
    // because only the present ones are gone through.
    for (const auto& [kind, count] : CountByKind()) growth.emplace_back(count - (before.contains(kind) ? before.at(kind) : 0), kind);
    // Pairs compare by their number first, so the names only order kinds that have grown equally.
    std::ranges::sort(growth, std::greater());
    // Twenty lines at most. The minimum keeps resize from filling up a shorter list with empty
    // entries.
    growth.resize(std::min<size_t>(growth.size(), 20));
    for (const auto& [more, kind] : growth) std::cout << Format("    {0} more {1}", more, kind) << std::endl;
}

void BenchThirtyRuns(Bench& bench) {
    // Keeps the log from mixing with the printed figures. The former setting is put back at the
    // end.
    const bool wasPrinted = Log::SetPrinted(false);
    App app(AppOptions::ForGame(Display::None));
    // What a frame of the script does. The stage and the interface are painted here too, so that
    // what painting keeps in memory is part of the figures.
    Script script([&] {
        app.Step();
        The<StagePainter>().Paint();
        The<InterfacePainting>().Write();
    });
    // Run gives an empty text when all went well. Any other text ends the bench, since figures
    // after a failed run would mean nothing.
    const auto play = [&](std::string_view lines) {
        if (const std::string failure = script.Run("run", lines); !failure.empty()) throw std::runtime_error(failure);
    };

    std::vector<Look> looks;
    std::map<std::string, int> kinds;
    for (int run = 1; run <= 30; ++run) {
        play("begin neva 101 1\nqa \"/tgm 1\"\npilot good end");
        // The return takes frames, so the script plays on until the session is gone, the main
        // scene is Base and the loading view is closed. A look taken earlier could still count
        // parts of the run.
        VSBattleManager::instance()->ReturnToBase();
        while (VSBattleManager::CurrentSession() || Scenes::MainName() != "Base" || IsLoadingViewShown()) script.PlayFrame();
        // Each look comes after the same five seconds in the square, so the looks can be compared
        // with each other.
        play("run 5s");
        looks.push_back(TakeLook());
        std::cout << Format("  after run {0}:", run);
        for (size_t i = 0; i < std::size(measures); ++i) std::cout << Format(" {0:0.#} {1}", looks.back()[i], measures[i].name);
        std::cout << std::endl;
        // The same moment as looks[2], so the printed kinds explain the figures below.
        if (run == 3) kinds = CountByKind();
    }
    PrintGrowth(kinds);
    for (size_t i = 0; i < std::size(measures); ++i) {
        // 1000 objects after the third run and 1050 after the last give 1.05, within the limit of
        // 1.06. The divisor is at least 1, so a figure that was 0 causes no division by zero.
        bench.Figure(Format("{0} after the last run / after the third", measures[i].name), looks.back()[i] / std::max(looks[2][i], 1.0),
                     1 + measures[i].mayGrowBy);
    }
    Log::SetPrinted(wasPrinted);
}
const BenchRegistration thirtyRuns("thirty-runs", BenchThirtyRuns);

}  // namespace
}  // namespace tallivar
