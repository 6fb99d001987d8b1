#include "game/ui/battle/hud/KeshBattleParam.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/battle/Needs.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/skills/specials/HAtkSkillBase.h"
#include "game/config/enums/RunKinds.h"
#include "game/ui/battle/cards/ComMainAttribute.h"
#include "game/ui/battle/controls/KeshControllerParam.h"
#include "game/ui/battle/hud/buttons/SkillButtons.h"
#include "game/ui/battle/hud/panels/DamageDetailUI.h"
#include "game/ui/battle/hud/panels/ImportentTargetUI.h"
#include "game/ui/battle/hud/panels/RoleInfoShow.h"
#include "game/ui/battle/hud/panels/UITargetingInstructions.h"
#include "game/ui/battle/hud/rows/BuffRows.h"
#include "game/ui/battle/hud/rows/ListBattleModule.h"

namespace tallivar {

void KeshBattleParam::Describe(Fields<KeshBattleParam>& f) {
    f.Base<KeshControllerParam>();
    f("roleInfo", &KeshBattleParam::roleInfo);
    f("timeUI", &KeshBattleParam::timeUI);
    f("targetInstruUI", &KeshBattleParam::targetInstruUI);
    f("switchTrans", &KeshBattleParam::switchTrans);
    f("damageDetailUI", &KeshBattleParam::damageDetailUI);
    f("hatkBtn", &KeshBattleParam::hatkBtn);
    f("activeProps", &KeshBattleParam::activeProps);
    f("listBattleModule", &KeshBattleParam::listBattleModule);
    f("listBattleBuff", &KeshBattleParam::listBattleBuff);
    f("comMainAttribute", &KeshBattleParam::comMainAttribute);
    f("expBar", &KeshBattleParam::expBar);
    f("pauseButton", &KeshBattleParam::pauseButton);
    f("roleInfoButton", &KeshBattleParam::roleInfoButton);
    f("offersStatus", &KeshBattleParam::offersStatus);
}
REGISTER(KeshBattleParam);

KeshBattleParam* CurrentBattleViewParam() {
    const IBattleView* view = Visitor::View() ? Visitor::View()->CurrentViewAs<IBattleView>() : nullptr;
    return view ? view->BattleViewParam() : nullptr;
}

// ---- Functions for the run

bool HasBattleView() { return CurrentBattleViewParam() != nullptr; }

void ShowBattleHud(bool show) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->UIDisplay(show);
}

void ShowWavePanel(bool show) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->timeUI->ChangeAllVisibleState(show);
}

void ShowWaveNumber(int wave) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->timeUI->SetWaveText(wave);
}

void ShowWaveTime(float seconds) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->timeUI->SetTime(seconds);
}

void ShowRoomTransition(bool show) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->switchTrans->SetActive(show);
}

void BindSpecialAttackButton(HAtkSkillBase&) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->hatkBtn->Init();
}

void ForceShowPlayerDeadHP() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (KeshBattleParam* view = hero ? CurrentBattleViewParam() : nullptr) view->roleInfo->ForceShowPlayerDeadHP(*hero->status);
}

void ShowPlayerRevivedHP() {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->roleInfo->ClearForceShowDeadHP();
}

void PointAt(SceneObject& target, TargetInstructionType type) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->targetInstruUI->Register(target, type);
}

void StopPointingAt(SceneObject& target) {
    if (KeshBattleParam* view = CurrentBattleViewParam()) view->targetInstruUI->UnRegister(target);
}

}  // namespace tallivar
