/*
 * Fills the status window from the current hero and moves the focus between its sections.
 * OnInitialize connects the buttons, OnShowing fills the parts, and OnShowed then places the focus
 * on the first attribute row. Each navigation step builds a new focus map from the items present
 * at that moment, so nothing has to be kept in step when buffs or enhancements change. Closing
 * hides the tips and clears the focus within the window.
 */
#include "game/ui/battle/status/UI_Win_CharacterStatus.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/LayoutGroups.h"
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
#include "game/ui/battle/hud/rows/BuffRows.h"
#include "game/ui/battle/status/ComAttributeDesList.h"
#include "game/ui/battle/status/ComExtraEnhanceList.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/hub/handbook/UI_Win_Handbook.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"

namespace tallivar {

namespace {

// Used before each focus move and at closing. The effect manager and either of its tips may be
// missing, so each is checked by itself.
void HideStatusTips() {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    if (effects && effects->mainAttributeInfoTipsShow) effects->mainAttributeInfoTipsShow->Hide();
    if (effects && effects->buffInfoTipsShow) effects->buffInfoTipsShow->Hide();
}

// `&*item` turns raw pointers and reference handles alike into plain pointers, so one template
// serves list items and child objects. The order of the items is kept, and FirstOf and LastOf
// depend on it.
std::vector<Selectable*> ElementsOf(const auto& items) {
    std::vector<Selectable*> elements;
    for (const auto& item : items) AppendSelectable(elements, SelectableOfItem(&*item));
    return elements;
}

// Null stands for an empty section, which lets the links in Page() name a further candidate.
Selectable* FirstOf(const std::vector<Selectable*>& elements) { return elements.empty() ? nullptr : elements.front(); }
Selectable* LastOf(const std::vector<Selectable*>& elements) { return elements.empty() ? nullptr : elements.back(); }

}  // namespace

void KeshCharacterStatusParam::Describe(Fields<KeshCharacterStatusParam>& f) {
    f.Base<KeshWindowParam>();
    f("portrait", &KeshCharacterStatusParam::portrait);
    f("comAttributeDesList", &KeshCharacterStatusParam::comAttributeDesList);
    f("comMainAttributeList", &KeshCharacterStatusParam::comMainAttributeList);
    f("comExtraEnhanceList", &KeshCharacterStatusParam::comExtraEnhanceList);
    f("listModule", &KeshCharacterStatusParam::listModule);
    f("listStatusBuff", &KeshCharacterStatusParam::listStatusBuff);
    f("btnClose", &KeshCharacterStatusParam::btnClose);
    f("btnHandbook", &KeshCharacterStatusParam::btnHandbook);
}
REGISTER(KeshCharacterStatusParam);

// The key that opens the window also closes it.
void KeshCharacterStatusParam::OnFrame() {
    const auto window = UI_Win_CharacterStatus::Instance();
    // The key counts only while this window is shown and in charge. If another window is in
    // charge, the press doesn't close this one underneath it.
    const bool isInCharge = window->IsShowed() && Visitor::Window()->WindowInCharge() == window.get();
    if (isInCharge && InputCenter::IsActionDown(0, InputActionId::PauseStatus)) window->CloseSelf();
}

REGISTER_SCREEN(UI_Win_CharacterStatus);

void UI_Win_CharacterStatus::OnInitialize() {
    // The handlers are added here and not in OnShowing, which would add them again with each
    // showing.
    Parts().btnClose->clicked.Add(this, &UI_Win_CharacterStatus::CloseSelf);
    Parts().btnHandbook->clicked.Add(this, [] { OpenDealt(UI_Win_Handbook::Instance()); });
}

void UI_Win_CharacterStatus::OnShowing(const UIParam&) {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    // Without a hero nothing is refreshed, and the parts keep what they held before.
    if (!hero) return;
    Parts().portrait->SetSprite(HeroPortrait());
    Parts().comAttributeDesList->Refresh(*hero->status);
    Parts().comMainAttributeList->ShowHero();
    Parts().comMainAttributeList->SnapAllToTarget();
    // A click on a module opens the same details as a click in the extra list, also by the id of
    // the enhancement.
    Parts().listModule->Refresh(
        false, [](ComModuleSlot& slot) { UI_Win_GeneralRewardDetialShow::Show(StuffType::Enhance, slot.Enhance()->enhanceTemplateID); });

    EnhanceManager::List extras = hero->enhanceManager->EnhanceList();
    // `extras` is a list of its own, so erasing from it doesn't take anything from the hero. Only
    // enhancements of the slot type `extra` stay.
    std::erase_if(extras, [](const EnhanceManager::Shared& enhance) { return enhance->Define()->slotType != EnhanceSlotType::extra; });
    Parts().comExtraEnhanceList->Refresh(std::move(extras));
}

void UI_Win_CharacterStatus::OnShowed() { FocusUnlessPointing(Parts().comAttributeDesList->FirstRow()); }

void UI_Win_CharacterStatus::OnClosing() {
    HideStatusTips();
    SelectFormsManager::ClearWithin(*Asset());
}

// Builds the map of where each direction leads from each section. Attributes form a column, buffs
// and modules a row each, and the extra enhancements a grid. Since sections can be empty, most
// links name a fallback. For example, with no extras but two modules, right from the attributes
// leads to the first module, and up from the modules to the handbook button.
FocusPage UI_Win_CharacterStatus::Page() const {
    const KeshCharacterStatusParam& parts = Parts();
    const UIListComponent& extraList = *parts.comExtraEnhanceList->list;
    const std::vector<Selectable*> attributes = ElementsOf(parts.comAttributeDesList->listAttributeValue->Items());
    const std::vector<Selectable*> buffs = ElementsOf(parts.listStatusBuff->GetObject().Children());
    const std::vector<Selectable*> extras = ElementsOf(extraList.Items());
    std::vector<Selectable*> modules;
    // Only filled slots take part, so the focus passes over empty ones.
    for (ComModuleSlot* slot : parts.listModule->FilledSlots()) AppendSelectable(modules, slot->GetPrimarySelectable());
    Selectable *const handbook = parts.btnHandbook.Get(), *const close = parts.btnClose.Get();
    // The first extra enhancement, or the first module if there are no extras. With neither it is
    // null: the links that wrap it in FirstUsable then lead to a button or the entry, while down
    // from the buffs has no target.
    Selectable* const owned = FirstUsable({FirstOf(extras), FirstOf(modules)});

    FocusPage page;
    page.entry = FirstOf(attributes);
    page.AddColumn(attributes, {.up = handbook, .down = FirstOf(buffs), .right = FirstUsable({owned, handbook})});
    page.AddRow(buffs, {.up = LastOf(attributes), .down = owned, .left = page.entry, .right = FirstUsable({owned, close})});
    page.Add(handbook, {.down = FirstUsable({owned, close}), .left = FirstUsable({owned, page.entry})});
    // Up leads to the last extra and not the first, and left to the last buff, so that the focus
    // enters those sections at their ends.
    page.AddRow(modules,
                {.up = FirstUsable({LastOf(extras), handbook}), .left = FirstUsable({LastOf(buffs), LastOf(attributes)}), .right = close});
    page.Add(close, {.up = FirstUsable({LastOf(extras), handbook}), .left = FirstUsable({LastOf(modules), LastOf(attributes)})});

    // The column count comes from the grid that lays the slots out, so that up and down follow the
    // lines as they are on the screen.
    page.AddGrid(extras, extraList.listParent->Need<Grid>().Columns(),
                 {.up = handbook, .down = FirstUsable({FirstOf(modules), close}), .left = page.entry, .right = handbook});
    return page;
}

bool UI_Win_CharacterStatus::TryHandleNavigation(Vec2 direction) {
    // The tips go before the focus moves. Hiding them afterwards could also take away a tip that
    // the newly focused element has just brought up.
    HideStatusTips();
    Page().MoveFocus(direction);
    // The answer is true even if the focus had nowhere to go.
    return true;
}

bool UI_Win_CharacterStatus::TryHandleCancelAction() {
    CloseSelf();
    return true;
}

}  // namespace tallivar
