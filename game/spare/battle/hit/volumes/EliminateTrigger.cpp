#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"

namespace tallivar {

namespace {

// A volume that kills valid characters at once, without a hit. For example a pit.
class EliminateTrigger final : public BattleObjectTrigger {
public:
    void OnCreated() override { OnValidCommonEnter.Add(this, &EliminateTrigger::Eliminate); }

private:
    void Eliminate(Collider& entering) {
        if (CharacterTotalController* total = entering.GetObject().InParents<CharacterTotalController>()) total->Eliminate();
    }
};
REGISTER(EliminateTrigger);

}  // namespace

}  // namespace tallivar
