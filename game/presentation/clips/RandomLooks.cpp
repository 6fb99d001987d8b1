// Components that keep a crowd made from one template from looking like one.

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Dresses the figure beside it in one of its skins, but never in the first, which is the figure as drawn.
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

// Starts all state machines at and below it at one random moment of their states.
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
