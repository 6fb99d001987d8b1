/*
 * Passes requests for feedback on to the display that handles them. Each function tests its
 * display first, so that game code can call it in scenes where the displays don't exist. Restart
 * reaches displays of different types through their common base class.
 */
#include "game/battle/feedback/TallivarEffectManager.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/feedback/AttackSignRangeShowManager.h"
#include "game/battle/feedback/UIComponentShowManager.h"
#include "game/battle/feedback/bars/DodgePointShowManager.h"
#include "game/battle/feedback/bars/ExtraHPShowManager.h"
#include "game/battle/feedback/bars/HPShowManager.h"
#include "game/battle/feedback/icons/IconKeepShowManager.h"
#include "game/battle/feedback/numbers/NumberShowManager.h"
#include "game/battle/feedback/tips/BuffInfoTipsShowManager.h"
#include "game/battle/feedback/tips/MainAttributeInfoTipsShowManager.h"

namespace tallivar {

// A new display needs an entry here as well as its field. It also needs one in the list in Restart
// if its objects must disappear at the end of a run.
void TallivarEffectManager::Describe(Fields<TallivarEffectManager>& f) {
    f("extraHPShow", &TallivarEffectManager::extraHPShow);
    f("hpShow", &TallivarEffectManager::hpShow);
    f("numberShow", &TallivarEffectManager::numberShow);
    f("iconKeepShow", &TallivarEffectManager::iconKeepShow);
    f("uiTextShow", &TallivarEffectManager::uiTextShow);
    f("uiComponentShow", &TallivarEffectManager::uiComponentShow);
    f("signRangeShow", &TallivarEffectManager::signRangeShow);
    f("buffInfoTipsShow", &TallivarEffectManager::buffInfoTipsShow);
    f("dialogueShow", &TallivarEffectManager::dialogueShow);
    f("dodgePointShow", &TallivarEffectManager::dodgePointShow);
    f("mainAttributeInfoTipsShow", &TallivarEffectManager::mainAttributeInfoTipsShow);
}
REGISTER(TallivarEffectManager);

// Without the display the result is false, the same as for a character whose bar is hidden.
bool TallivarEffectManager::IsShow(const CharacterTotalController* character) const { return hpShow && hpShow->IsShow(character); }

void TallivarEffectManager::HPShow(CharacterTotalController* character, const BeHurtInfo* hit) {
    if (hpShow) hpShow->ShowHP(character, hit);
}

ExtraHPShowForm* TallivarEffectManager::ExtraHPShow(CharacterTotalController* character) {
    // Callers must expect null, because there is no form without the display.
    return extraHPShow ? extraHPShow->ShowExtraHP(character) : nullptr;
}

void TallivarEffectManager::ExtraHPHide(ExtraHPShowForm* form) {
    if (extraHPShow) extraHPShow->HideExtraHP(form);
}

void TallivarEffectManager::ShowNum(Vec3 worldPos, int number, NumType type) {
    if (numberShow) numberShow->ShowNum(worldPos, number, type);
}

void TallivarEffectManager::ShowNum(Vec3 worldPos, int number, std::string_view styleKey) {
    if (numberShow) numberShow->ShowNum(worldPos, number, styleKey);
}

// `dodgePointShow` is left out because the Restart it inherits from EffectHPShowManager would hide
// its forms. `uiComponentShow` inherits the empty Restart of the base class, so adding it to the
// list would remove nothing; its objects are removed with ClearUI or for each caller.
void TallivarEffectManager::Restart() {
    for (const Ref<EffectShowManagerBase>& display :
         std::initializer_list<Ref<EffectShowManagerBase>>{extraHPShow, hpShow, numberShow, iconKeepShow, uiTextShow, signRangeShow,
                                                           buffInfoTipsShow, mainAttributeInfoTipsShow, dialogueShow}) {
        if (display) display->Restart();
    }
}

}  // namespace tallivar
