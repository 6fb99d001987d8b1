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

// The way to all displays of feedback: numbers, bars, icons, warnings and tips. It stands in the main scene and serves every other.
// Where that scene isn't loaded its displays are none and its own operations do nothing, so test a display before you use it.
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

    // Health bars. The hit may be null
    bool IsShow(const CharacterTotalController* character) const;
    void HPShow(CharacterTotalController* character, const BeHurtInfo* hit);

    // Shield bars. Keep the answer as a `Loan`, to hide it by
    ExtraHPShowForm* ExtraHPShow(CharacterTotalController* character);
    void ExtraHPHide(ExtraHPShowForm* form);

    // One number at once, without a sign. Damage and healing that shall be summed go to `NumberShowManager`'s two events
    void ShowNum(Vec3 worldPos, int number, NumType type);
    void ShowNum(Vec3 worldPos, int number, std::string_view styleKey);

    // Takes away all that is shown, except for the hero's pips, the components of `uiComponentShow`, and circles and lanes.
    void Restart();

    static void Describe(Fields<TallivarEffectManager>& f);
};

}  // namespace tallivar
