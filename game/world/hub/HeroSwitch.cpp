#include "engine/core/fields/Fields.h"
#include "game/world/hub/BaseMapInitter.h"
#include "game/world/interaction/Interactable.h"

namespace tallivar {
namespace {

// Stands on each hero of the square: who uses it becomes that hero.
class HeroSwitch final : public InteractableBase {
public:
    static void Describe(Fields<HeroSwitch>& f) {
        f.Base<InteractableBase>();
        f("heroId", &HeroSwitch::heroId);
    }

    int heroId = 0;

    // The end is reported first, or it would set the hero who is left searching again.
    void Interact(SceneObject&, std::function<void()> onComplete) override {
        if (onComplete) onComplete();
        if (BaseMapInitter* square = BaseMapInitter::CurrentInstance()) square->SetCurrentPlayer(heroId);
    }
};
REGISTER(HeroSwitch);

}  // namespace
}  // namespace tallivar
