#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/ui/battle/controls/CooldownFace.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// Shows the number of available dodges and the progress towards the next one.
class DodgeButton final : public Component {
public:
    static void Describe(Fields<DodgeButton>& f);

    Ref<Picture> fillBar;
    Ref<Label> txtCanDodgeTimes;

    void OnEnabled() override { OnFrame(); }

    void OnFrame() override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        const DodgeValueManager* dodges = hero && hero->dodgeManager ? &hero->dodgeManager->ValueManager : nullptr;
        SetText(txtCanDodgeTimes, "{0}", dodges ? dodges->CurrentCharges() : 0);
        SetSteppedFill(fillBar, dodges ? dodges->LayerProgress01() : 0, 1000);
    }
};

void DodgeButton::Describe(Fields<DodgeButton>& f) {
    f("fillBar", &DodgeButton::fillBar);
    f("txtCanDodgeTimes", &DodgeButton::txtCanDodgeTimes);
}
REGISTER(DodgeButton);

}  // namespace tallivar
