/*
 * Draws a shield bar above a character, based on the first shield among its skills. `OnBound`
 * looks the shield up once and keeps it, and `Follow` then places the bar and moves its fill
 * towards the shield's rate. Without a shield, `Follow` returns false, which removes the bar.
 */
#include "game/battle/feedback/bars/ExtraHPShowManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "game/battle/skills/SkillManager.h"

namespace tallivar {

ExtraHPSkillAbility* ShieldOf(const CharacterTotalController& character) {
    if (!character.skillManager) return nullptr;
    for (const Ref<SkillAbility>& ability : character.skillManager->skillList) {
        // The cast gives null for other kinds of abilities, so the search goes on past them.
        if (auto* shield = dynamic_cast<ExtraHPSkillAbility*>(ability.Get())) return shield;
    }
    return nullptr;
}

void ExtraHPShowForm::Describe(Fields<ExtraHPShowForm>& f) {
    f.Base<UIComponent>();
    f("image_ExtraHPShow", &ExtraHPShowForm::image_ExtraHPShow);
    f("changeSpeed", &ExtraHPShowForm::changeSpeed);
}
REGISTER(ExtraHPShowForm);
REGISTER(ExtraHPShowManager);

void ExtraHPShowForm::OnBound(CharacterTotalController& character) {
    extraHPSkill_ = ShieldOf(character);
    // Sets the fill at once, so that a pooled bar doesn't glide from its previous character's
    // value.
    image_ExtraHPShow->SetFill(extraHPSkill_ ? extraHPSkill_->ExtraHPRate() : 0);
}

bool ExtraHPShowForm::Follow(CharacterTotalController& character, float deltaTime) {
    if (!extraHPSkill_) return false;
    const SceneObject& point = character.pointManager ? character.pointManager->GetPoint(extraHPSkill_->skillID) : character.GetObject();
    PlaceOverWorldPoint(GetObject(), point.Position() + Vec3(0, character.Height(), 0));
    // With a speed of 10 and a frame of 0.02 s, this closes a fifth of the gap.
    image_ExtraHPShow->SetFill(Lerp(image_ExtraHPShow->Fill(), extraHPSkill_->ExtraHPRate(), deltaTime * changeSpeed));
    return true;
}

}  // namespace tallivar
