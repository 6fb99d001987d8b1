#pragma once

#include "game/battle/feedback/bars/EffectHPShowManager.h"

namespace tallivar {

class ExtraHPSkillAbility;
class Picture;

// Returns the first shield among a character's skills, or null.
ExtraHPSkillAbility* ShieldOf(const CharacterTotalController& character);

// The bar of a character's shield. It hides itself if the character has none.
class ExtraHPShowForm : public CharacterForm {
public:
    Ref<Picture> image_ExtraHPShow;
    float changeSpeed = 10;

    static void Describe(Fields<ExtraHPShowForm>& f);

private:
    void OnBound(CharacterTotalController& character) override;
    bool Follow(CharacterTotalController& character, float deltaTime) override;

    Ref<ExtraHPSkillAbility> extraHPSkill_;
};

class ExtraHPShowManager : public EffectHPShowManager {
public:
    ExtraHPShowForm* ShowExtraHP(CharacterTotalController* character) { return dynamic_cast<ExtraHPShowForm*>(Show(character)); }
    void HideExtraHP(ExtraHPShowForm* form) { Hide(form); }
};

}  // namespace tallivar
