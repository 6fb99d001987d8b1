#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Group.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/run/VSBattleManager.h"

namespace tallivar {

// Fades out the hint for walking when the hero has walked some metres, and those for dodging when he has dodged.
class ControlsHints final : public Component {
public:
    Ref<Group> walk;
    std::vector<Ref<Group>> dodge;

    static void Describe(Fields<ControlsHints>& f) {
        f("walk", &ControlsHints::walk);
        f("dodge", &ControlsHints::dodge);
    }

    void OnFrame() override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        if (!hero || !VSBattleManager::IsRunning()) return;

        constexpr float farEnough = 5;
        metres_ += glm::distance(hero->Position(), std::exchange(place_, hero->Position()).value_or(hero->Position()));
        if (metres_ > farEnough) FadeOut(*walk);

        const int charges = hero->dodgeManager->ValueManager.CurrentCharges();
        hasDodged_ |= charges < std::exchange(charges_, charges);
        if (!hasDodged_) return;
        for (const Ref<Group>& hint : dodge) FadeOut(*hint);
    }

private:
    static void FadeOut(Group& hint) { hint.SetAlpha(hint.Alpha() - 2 * Time::Delta()); }

    std::optional<Vec3> place_;
    float metres_ = 0;
    int charges_ = 0;
    bool hasDodged_ = false;
};
REGISTER(ControlsHints);

}  // namespace tallivar
