/*
 * Measures how long 300 walking figures of five kinds take to pose and mesh themselves. The
 * yardstick is a plain copy of as many vertices, gathered from the figures' meshes during the
 * setup. A second timing puts an update of the state machines before the same work, so that the
 * figures have a new state to show.
 */
#include <cstring>
#include <vector>

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/render/MeshVisual.h"
#include "tests/support/TestScreens.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Figures) {
    Engine engine;
    AddTestScreens();
    constexpr const char* kinds[] = {"NevaFigure", "Grudge", "Hearsay", "Grin", "StolenJoy"};
    std::vector<StateMachine*> machines;
    std::vector<StateFigure*> figures;
    std::vector<Quad> quads;
    for (int i = 0; i < 300; ++i) {
        // The kinds take turns, which gives 60 of each.
        const SceneObject& model = *CopyTemplate(kinds[i % std::size(kinds)]);
        StateMachine& machine = *machines.emplace_back(model.Get<StateMachine>());
        machine.SetFloat("Move", 1);
        // The last argument differs from figure to figure, 0, 0.37, 0.74 and so on, so that those
        // of one kind don't all begin alike.
        machine.Play("Walk", 0, static_cast<float>(i) * 0.37f);
        const std::span<const Quad> mesh = figures.emplace_back(model.Get<StateFigure>())->GetMesh()->Quads();
        // The quads are copied out at once, so the yardstick doesn't depend on the meshes that
        // ShowFrame works on later.
        quads.insert(quads.end(), mesh.begin(), mesh.end());
    }

    const auto show = [&] {
        for (StateFigure* figure : figures) figure->ShowFrame();
    };
    std::vector<Quad> copy = quads;
    const auto plainCopy = [&] { KeepResult(std::memcpy(static_cast<void*>(copy.data()), quads.data(), quads.size() * sizeof(Quad))); };
    bench.Compare("300 walking figures, posed and meshed", show, "copying their vertices", plainCopy, 40);
    bench.Time("the same with a step of their state machines", [&] {
        for (StateMachine* machine : machines) machine->Update(1.f / 60);
        show();
    });
}

}  // namespace tallivar
