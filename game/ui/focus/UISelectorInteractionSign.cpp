#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Selectable.h"
#include "game/ui/focus/UISelectorInteractionState.h"

namespace tallivar {

// Shows an object while the directions change the value of the slider on this component's object.
class AdjustSign : public Component {
public:
    Ref<SceneObject> sign;

    void OnLate() override { sign->SetActive(UISelectorInteractionState::IsAdjusting(Get<Selectable>())); }

    static void Describe(Fields<AdjustSign>& f) { f("sign", &AdjustSign::sign); }
};
REGISTER(AdjustSign);

}  // namespace tallivar
