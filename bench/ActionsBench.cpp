/*
 * Measures what 300 walking creatures cost with their actions and behaviours, against 300 state
 * machines that merely walk. One lambda plays a frame of the creatures: it steers them, runs both
 * updates of their actions and then the machine, which thus sees what the actions have set. The
 * other lambda updates the plain machines alone. Afterwards the first lambda runs on, warmed up,
 * for a count of its allocations.
 */
#include <vector>

#include "engine/animation/machines/StateMachine.h"
#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "tests/support/TestScreens.h"
#include "tools/bench/Allocations.h"
#include "tools/bench/Bench.h"

namespace tallivar {

BENCH(Actions) {
    Engine engine;
    AddTestScreens();
    engine.draws = false;
    constexpr float step = 1.f / 60;
    std::vector<CharacterTotalController*> creatures;
    std::vector<MoveAction*> moves;
    std::vector<StateMachine*> plainMachines;
    for (int i = 0; i < 300; ++i) {
        creatures.push_back(&CopyTemplate("sigh")->Need<CharacterTotalController>());
        moves.push_back(creatures.back()->actionManager->FindAction<MoveAction>());
        plainMachines.push_back(&CopyTemplate("Sigh")->Need<StateMachine>());
        plainMachines.back()->SetFloat("Move", 1);
    }

    // Each is pushed in every third frame, as its AI does it, and now and then flinches or strikes.
    size_t frame = 0;
    const auto act = [&] {
        ++frame;
        for (size_t i = 0; i < creatures.size(); ++i) {
            ActionManager& actions = *creatures[i]->actionManager;
            StateMachine& machine = *creatures[i]->Animator();
            // Adding the index spreads the work: creature 0 is pushed in frames 3 and 6, creature
            // 1 in frames 2 and 5, so that 100 of them are pushed in any one frame.
            if ((frame + i) % 3 == 0) moves[i]->Push({1, 0}, step);
            if ((frame + i) % 150 == 0) machine.SetInt("Hurt", 1);
            // Angry goes up at remainder 0 and down at remainder 1, so it is up for a single
            // update of the machine.
            if ((frame + i) % 600 < 2) machine.SetFloat("Angry", (frame + i) % 600 == 0 ? 1 : 0);
            actions.FrameUpdateAction(step);
            actions.FixedUpdateAction(step);
            machine.Update(step);
        }
    };
    const auto walkPlainly = [&] {
        for (StateMachine* machine : plainMachines) machine->Update(step);
    };
    bench.Compare("actions, behaviours and machines of 300 walking creatures", act, "300 machines without behaviours", walkPlainly, 10);

    // 1,200 frames are two full rounds of the 600-frame pattern, so that whatever grows on first
    // use has grown before the count.
    for (int i = 0; i < 1200; ++i) act();
    const int64_t before = AllocationsSoFar();
    for (int i = 0; i < 600; ++i) act();
    bench.Figure("allocations in ten seconds of that", static_cast<double>(AllocationsSoFar() - before), 0);
}

}  // namespace tallivar
