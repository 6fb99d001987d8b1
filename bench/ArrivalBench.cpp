// From the start of the program to a walk on the square. Nothing here is drawn, so the graphics driver has no share in it.
#include <algorithm>
#include <cstring>
#include <ctime>

#include "engine/app/App.h"
#include "engine/app/PlayScript.h"
#include "engine/app/ScriptInput.h"
#include "engine/core/Log.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/render/stage/StagePainter.h"
#include "engine/ui/Visible.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/progress/PlayerManager.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/ui/hub/square/UI_View_OutSide.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

constexpr double frameMilliseconds = 1000 * Script::frameSeconds, splashMilliseconds = 4500;

// By the processor's time: what can be done only once has no second chance on a busy machine.
template <class Work>
double MillisecondsOf(Work work) {
    const std::clock_t start = std::clock();
    work();
    return 1000.0 * (std::clock() - start) / CLOCKS_PER_SEC;
}

// Plays until "done", and answers how long that takes for a player: a frame lasts a sixtieth of a second, or as long as its work.
double Stretch(Bench& bench, App& app, std::string_view what, const std::function<bool()>& done) {
    constexpr double patience = 10'000;
    double total = 0, longest = 0;
    while (!done() && total < patience) {
        const double frame = MillisecondsOf([&] { app.Step(); });
        total += std::max(frame, frameMilliseconds);
        longest = std::max(longest, frame);
    }
    bench.Detail(Format("{0} (longest frame {1:0} ms)", what, longest), total / 1000);
    return total;
}

template <class View>
bool IsCurrent() {
    return Visitor::View() && Visitor::View()->IsCurrentView<View>() && Visitor::View()->CurrentViewAs<View>()->IsActive();
}

void TimeSplash(Bench& bench, App& app) {
    double total = Stretch(bench, app, "first scene", [] { return !Scenes::IsLoading(); });
    total += Stretch(bench, app, "splash", [] { return Scenes::IsLoading(); });
    total += Stretch(bench, app, "start-up and menu", IsCurrent<UI_View_Menu>);
    bench.Figure("ms that loading adds to the splash's own waits", total - splashMilliseconds, 500);
}

void TimeWayToSquare(Bench& bench, App& app) {
    PlayerManager::Instance()->OnCompleteTutorialsLevel();
    The<ScriptInput>().SetKey(Key::E, true);
    The<ScriptInput>().SetKey(Key::E, false);
    double total = Stretch(bench, app, "the press", [] { return !IsCurrent<UI_View_Menu>(); });
    total += Stretch(bench, app, "the scene", [] { return Scenes::MainName() == "Base"; });
    total += Stretch(bench, app, "heroes, lingering, view", IsCurrent<UI_View_OutSide>);
    bench.Figure("ms from Start to the square", total, 1000);
}

// Decoding the music is no part of the picture.
void TimeFrame(Bench& bench, App& app, std::string_view what, const Bench::Work& act) {
    Visitor::Audio()->Music().StopAll();
    size_t quadCount = 0;
    const auto frame = [&] {
        act();
        app.GetEngine().Step();
        The<StagePainter>().Paint();
        quadCount = The<StagePainter>().QuadCount() + The<InterfacePainting>().Write().Quads().size();
    };
    frame();

    std::vector<Quad> from(quadCount), to(quadCount);
    const auto copyVertices = [&] {
        std::memcpy(static_cast<void*>(to.data()), from.data(), from.size() * sizeof(Quad));
        KeepResult(to);
    };
    bench.Compare(what, frame, Format("copying its {0} quads", quadCount), copyVertices, std::numeric_limits<double>::infinity());
    bench.TimePlaces(app.GetEngine(), frame);
    bench.Time("  of it, writing the stage", [] { The<StagePainter>().Paint(); });
    bench.Time("  of it, writing the interface", [] { KeepResult(The<InterfacePainting>().Write()); });
}

// The hero stands in front of the bar, so that its slip shows.
void TimeSquare(Bench& bench, App& app) {
    PlayScript(app, "hold A 0.45s\nhold W 0.6s\nhold A 0.95s\nhold W 0.3s");
    TimeFrame(bench, app, "a frame of the square", [] {});
    bench.Figure("slips that were missing meanwhile", FindVisible("The Low Tide") ? 0 : 1, 0);
}

void BenchArrival(Bench& bench) {
    const bool wasPrinted = Log::SetPrinted(false);
    App app(AppOptions::ForGame(Display::None));
    TimeSplash(bench, app);
    // Until the settings of a first start have saved themselves.
    app.Run(6);
    TimeFrame(bench, app, "a frame of the title picture", [] {});
    bench.Figure("draw calls for the menu", The<InterfacePainting>().Write().Calls(), 2);
    TimeWayToSquare(bench, app);
    TimeSquare(bench, app);
    Log::SetPrinted(wasPrinted);
}
const BenchRegistration arrival("first-light", BenchArrival);

}  // namespace
}  // namespace tallivar
