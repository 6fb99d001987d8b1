// Components that give each member of a crowd a different appearance.

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Sets a random skin for the figure on its object, but never the first one, which is the figure as drawn.
class InitialWithRandomSkeletonSkin : public Component {
public:
    void OnStarted() override { ApplyRandomSkin(); }

    void ApplyRandomSkin() {
        StateFigure* figure = Get<StateFigure>();
        if (!figure || !figure->skeleton) return;
        const std::span<const FigureSkin> skins = figure->skeleton->Skins();
        if (skins.size() < 2) return;
        figure->SetSkin(skins[The<CosmeticRandom>().Range(1, static_cast<int>(skins.size()))]);
        figure->RestDrawings();
    }

    static void Describe(Fields<InitialWithRandomSkeletonSkin>& f) {
        f.Operation("ApplyRandomSkin", &InitialWithRandomSkeletonSkin::ApplyRandomSkin);
    }
};
REGISTER(InitialWithRandomSkeletonSkin);

// Starts all state machines at and below its object at the same random time of their states.
class RandomTimePlayAnim : public Component {
public:
    void OnCreated() override {
        const float moment = The<CosmeticRandom>().Value();
        for (StateMachine* machine : GetObject().AllInChildren<StateMachine>()) {
            if (const StateInfo state = machine->Current()) machine->Play(state.path, 0, moment);
        }
    }
};
REGISTER(RandomTimePlayAnim);

}  // namespace
}  // namespace tallivar
