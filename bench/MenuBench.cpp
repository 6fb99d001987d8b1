#include <chrono>
#include <cstring>

#include "engine/app/App.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/DrawList.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/presentation/sound/AudioSystem.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// Frames follow each other at once here, so all the time until the menu stands is work; none of it is the splash's waiting.
BENCH(Menu) {
    const bool wasPrinted = Log::SetPrinted(false);
    const auto start = std::chrono::steady_clock::now();
    App app(AppOptions::ForGame(Display::None));
    app.RunWhileLoading();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    bench.Figure("ms of work from the start until the menu stands", taken.count(), 500);

    // Decoding the music is no part of the picture.
    Visitor::Audio()->Music().StopAll();
    const auto frame = [&] {
        app.GetEngine().draws = false;
        app.GetEngine().Step();
        KeepResult(The<InterfacePainting>().Write());
    };
    const DrawList& list = The<InterfacePainting>().Write();
    const std::vector<Quad> quads(list.Quads().begin(), list.Quads().end());
    std::vector<Quad> copy(quads.size());
    const auto copyVertices = [&] {
        std::memcpy(static_cast<void*>(copy.data()), quads.data(), quads.size() * sizeof(Quad));
        KeepResult(copy);
    };
    bench.Figure("draw calls for the menu", list.Calls(), 2);
    bench.Compare("a frame of the title picture", frame, Format("copying its {0} quads", quads.size()), copyVertices, 60);
    Log::SetPrinted(wasPrinted);
}

}  // namespace tallivar
