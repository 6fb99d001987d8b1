#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/LayoutElement.h"
#include "game/config/enums/InputActionId.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// A prompt for an action that is always suppressed: invisible, and without a place in a layout. The part "action_key" is the one to use.
class ComInputTips final : public UIComponent {
public:
    static void Describe(Fields<ComInputTips>& f);

    InputActionId inputID = InputActionId::None;

    void OnEnabled() override {
        UIComponent::OnEnabled();
        Group& group = GetObject().GetOrAdd<Group>();
        group.SetAlpha(0);
        group.SetInteractable(false);
        group.SetBlocks(false);
        GetObject().GetOrAdd<LayoutElement>().SetIgnored(true);
    }
};

void ComInputTips::Describe(Fields<ComInputTips>& f) {
    f.Base<UIComponent>();
    f("inputID", &ComInputTips::inputID);
}
REGISTER(ComInputTips);

}  // namespace tallivar
