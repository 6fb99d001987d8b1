// trace SECONDS: plays that long, and prints for each frame where the hero is, its main states, and whether it can be hit.
#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {
namespace {

// Each label is followed by a space, so two layers A and B give "A B ". That's why the format in
// TraceHero has no space before its last word.
std::string MainStatesOf(const StateMachine& machine) {
    std::string names;
    for (int layer = 0; layer < machine.LayerCount(); ++layer) {
        const MachineLayerPlan& plan = machine.Controller()->layers[layer];
        // Main gives the state's path, Find turns that into an index, and the label stands in the
        // plan at that index.
        names += plan.states[plan.Find(machine.Main(layer).path)].label + " ";
    }
    return names;
}

void TraceHero(Script& script) {
    for (int frames = Script::FramesIn(script.Seconds()); frames > 0; --frames) {
        script.PlayFrame();
        // Fetched again after each frame, so a hero that goes away during the trace ends the line
        // instead of being read through an old pointer.
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        if (!hero) script.Fail("there is no hero");
        const BattleObjectManager& hub = *hero->battleObjectManager;
        // One enabled trigger is enough. With an empty body list this is false, and the frame is
        // printed as safe.
        const bool hasBody = std::ranges::any_of(hub.bodyList, [](const auto& body) { return body.battleTrigger->Enabled(); });
        script.Print(Format("{0:F3} {1:F3} {2}{3}", hero->Position().x, hero->Position().z, MainStatesOf(*hero->Animator()),
                            hasBody && !hub.IsAllInvincible() ? "open" : "safe"));
    }
}
SCRIPT_LINE("trace", TraceHero);

}  // namespace
}  // namespace tallivar
