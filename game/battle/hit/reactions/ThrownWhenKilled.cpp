#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/reactions/RepelBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {
namespace {

// Knocks a character back in the direction of the hit that killed it. The distance is multiplied by its `repelRate`. The component is on
// the object of the BattleObjectManager.
class ThrownWhenKilled final : public Component {
public:
    static void Describe(Fields<ThrownWhenKilled>& f) {
        f("distance", &ThrownWhenKilled::distance);
        f("critDistance", &ThrownWhenKilled::critDistance);
    }

    float distance = 1.3f, critDistance = 2.2f;  // metres

    void OnCreated() override { Need<BattleObjectManager>().onBeDamageDead.Add(this, &ThrownWhenKilled::OnKilled); }

private:
    void OnKilled(BeHurtInfo& blow) {
        // A hit with a RepelBattleComponent already knocks the character back.
        if (blow.damage->battleObject->GetBattleComponent<RepelBattleComponent>()) return;

        const Ref<ActionManager> actions = blow.target->actionManager;
        BeRepelledAction* flight = actions ? actions->FindAction<BeRepelledAction>() : nullptr;
        if (flight) flight->EnterBeRepelled(blow.damage.Get(), blow.IsCrit() ? critDistance : distance, blow.attacker.Get(), blow.hitDir);
    }
};
REGISTER(ThrownWhenKilled);

}  // namespace
}  // namespace tallivar
