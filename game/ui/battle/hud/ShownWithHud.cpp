#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/ui/drawing/Group.h"
#include "game/ui/battle/hud/KeshBattleParam.h"

namespace tallivar {

// Hides the Group on the same object while the battle view is hidden. For windows that look like a part of that view.
class ShownWithHud final : public Component {
public:
    void OnLate() override {
        const KeshBattleParam* view = CurrentBattleViewParam();
        Need<Group>().SetAlpha(view && view->IsShow);
    }
};
REGISTER(ShownWithHud);

}  // namespace tallivar
