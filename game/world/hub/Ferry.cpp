#include "engine/core/fields/Fields.h"
#include "game/battle/run/Departure.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/progress/PlayerManager.h"
#include "game/world/interaction/Interactable.h"

namespace tallivar {

// The night ferry. Boarding it starts a run with the hero one leads, and with the stored special attack and difficulty.
class Ferry final : public InteractableBase {
public:
    void Interact(SceneObject& entity, std::function<void()> onComplete) override {
        if (Interactable()) Depart();
        if (onComplete) onComplete();
    }

private:
    void Depart() {
        SetInteractable(false);
        PlaySound("FerryLeaves");
        const PlayerData& choices = PlayerManager::Instance()->PlayerData();
        DepartForRun(choices.DefaultAgentID, SpecialAttackOf(choices), choices.SelectedDifficulty);
    }

    // The stored one may be another hero's.
    static int SpecialAttackOf(const PlayerData& choices) {
        const AgentVO* hero = AgentCfg::Instance().GetData(choices.DefaultAgentID);
        if (!hero || hero->skillIDs.empty()) return 0;
        const bool isOwn = std::ranges::count(hero->skillIDs, choices.SelectedHAtkSkillID) > 0;
        return isOwn ? choices.SelectedHAtkSkillID : hero->skillIDs.front();
    }
};
REGISTER(Ferry);

}  // namespace tallivar
