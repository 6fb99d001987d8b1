#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/LayoutElement.h"
#include "game/config/enums/InputActionId.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

// A key prompt that is always hidden and ignored by layouts. Use the template part "action_key" instead.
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
