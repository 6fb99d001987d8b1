#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class AttackSignRangeShowManager;
class BuffInfoTipsShowManager;
class CharacterTotalController;
class DodgePointShowManager;
class EffectShowManagerBase;
class ExtraHPShowForm;
class ExtraHPShowManager;
class HPShowManager;
class IconKeepShowManager;
class MainAttributeInfoTipsShowManager;
class NumberShowManager;
class UIComponentShowManager;
enum class NumType;
struct BeHurtInfo;

// Access to all displays of feedback: numbers, bars, icons, warnings and tips. The object is in the main scene, and is used by all others.
// Without that scene all displays are null, so check a display before using it. The functions below do nothing then.
class TallivarEffectManager : public SceneSingleton<TallivarEffectManager> {
public:
    Ref<ExtraHPShowManager> extraHPShow;
    Ref<HPShowManager> hpShow;
    Ref<NumberShowManager> numberShow;
    Ref<IconKeepShowManager> iconKeepShow;
    Ref<EffectShowManagerBase> uiTextShow;
    Ref<UIComponentShowManager> uiComponentShow;
    Ref<AttackSignRangeShowManager> signRangeShow;
    Ref<BuffInfoTipsShowManager> buffInfoTipsShow;
    Ref<EffectShowManagerBase> dialogueShow;
    Ref<DodgePointShowManager> dodgePointShow;
    Ref<MainAttributeInfoTipsShowManager> mainAttributeInfoTipsShow;

    // IsShow returns whether a character's health bar is currently displayed. HPShow displays it for a limited time, and highlights the
    // health that was lost by `hit`, which can be null
    bool IsShow(const CharacterTotalController* character) const;
    void HPShow(CharacterTotalController* character, const BeHurtInfo* hit);

    // Show and hide the shield bar of a character. Store the result as a `Loan`, because the bar may disappear by itself
    ExtraHPShowForm* ExtraHPShow(CharacterTotalController* character);
    void ExtraHPHide(ExtraHPShowForm* form);

    // Shows a number at once, without a sign. For damage and heals that should be added up, use the two events of `NumberShowManager`
    void ShowNum(Vec3 worldPos, int number, NumType type);
    void ShowNum(Vec3 worldPos, int number, std::string_view styleKey);

    // Removes what the displays show when the player leaves a run. Exceptions are the hero's dodge charges, the objects of
    // `uiComponentShow`, and warnings that are circles or lanes.
    void Restart();

    static void Describe(Fields<TallivarEffectManager>& f);
};

}  // namespace tallivar
