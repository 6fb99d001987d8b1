#include "game/ui/battle/status/UI_Win_CharacterStatus.h"

#include <utility>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/tips/BuffInfoTipsShowManager.h"
#include "game/battle/feedback/tips/MainAttributeInfoTipsShowManager.h"
#include "game/config/enums/EnhanceKinds.h"
#include "game/config/enums/InputActionId.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/input/bindings/InputCenter.h"
#include "game/ui/battle/cards/ComMainAttribute.h"
#include "game/ui/battle/cards/ListModule.h"
#include "game/ui/battle/controls/HeroAgent.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/battle/status/ComAttributeDesList.h"
#include "game/ui/battle/status/ComExtraEnhanceList.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/hub/handbook/UI_Win_Handbook.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"

namespace tallivar {

namespace {

void HideStatusTips() {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    if (effects && effects->mainAttributeInfoTipsShow) effects->mainAttributeInfoTipsShow->Hide();
    if (effects && effects->buffInfoTipsShow) effects->buffInfoTipsShow->Hide();
}

}  // namespace

void KeshCharacterStatusParam::Describe(Fields<KeshCharacterStatusParam>& f) {
    f.Base<KeshWindowParam>();
    f("portrait", &KeshCharacterStatusParam::portrait);
    f("comAttributeDesList", &KeshCharacterStatusParam::comAttributeDesList);
    f("comMainAttributeList", &KeshCharacterStatusParam::comMainAttributeList);
    f("comExtraEnhanceList", &KeshCharacterStatusParam::comExtraEnhanceList);
    f("listModule", &KeshCharacterStatusParam::listModule);
    f("btnClose", &KeshCharacterStatusParam::btnClose);
    f("btnHandbook", &KeshCharacterStatusParam::btnHandbook);
}
REGISTER(KeshCharacterStatusParam);

// The key that opened it closes it.
void KeshCharacterStatusParam::OnFrame() {
    const auto window = UI_Win_CharacterStatus::Instance();
    const bool isInCharge = window->IsShowed() && Visitor::Window()->WindowInCharge() == window.get();
    if (isInCharge && InputCenter::IsActionDown(0, InputActionId::PauseStatus)) window->CloseSelf();
}

REGISTER_SCREEN(UI_Win_CharacterStatus);

void UI_Win_CharacterStatus::OnInitialize() {
    Parts().btnClose->clicked.Add(this, &UI_Win_CharacterStatus::CloseSelf);
    Parts().btnHandbook->clicked.Add(this, [] { OpenDealt(UI_Win_Handbook::Instance()); });
}

void UI_Win_CharacterStatus::OnShowing(const UIParam&) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!hero) return;
    Parts().portrait->SetSprite(HeroPortrait());
    Parts().comAttributeDesList->Refresh(*hero->status);
    Parts().comMainAttributeList->ShowHero();
    Parts().comMainAttributeList->SnapAllToTarget();
    Parts().listModule->Refresh(
        false, [](ComModuleSlot& slot) { UI_Win_GeneralRewardDetialShow::Show(StuffType::Enhance, slot.Enhance()->enhanceTemplateID); });

    EnhanceManager::List extras = hero->enhanceManager->EnhanceList();
    std::erase_if(extras, [](const EnhanceManager::Shared& enhance) { return enhance->Define()->slotType != EnhanceSlotType::extra; });
    Parts().comExtraEnhanceList->Refresh(std::move(extras));
}

void UI_Win_CharacterStatus::OnShowed() { FocusForGamepad(Parts().comAttributeDesList->FirstRow()); }

void UI_Win_CharacterStatus::OnResume() { FocusForGamepad(confirmed_ ? confirmed_.Get() : Parts().comAttributeDesList->FirstRow()); }

void UI_Win_CharacterStatus::OnClosing() {
    confirmed_ = nullptr;
    HideStatusTips();
    SelectFormsManager::ClearWithin(*Asset());
}

// The focus comes in at the first attribute, and finds its own way from there.
bool UI_Win_CharacterStatus::TryHandleNavigation(Vec2) {
    HideStatusTips();
    if (SelectFormsManager::IsWithin(*Asset())) return false;
    SelectFormsManager::SetCurrentSelect(Parts().comAttributeDesList->FirstRow());
    return true;
}

bool UI_Win_CharacterStatus::TryHandleConfirm() {
    if (SelectFormsManager::IsWithin(*Asset())) confirmed_ = SelectFormsManager::CurrentSelect();
    return false;
}

bool UI_Win_CharacterStatus::TryHandleCancelAction() {
    CloseSelf();
    return true;
}

}  // namespace tallivar
