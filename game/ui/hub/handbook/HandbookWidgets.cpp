/*
 * Draws the tiles of the handbook and its details panel, and carries out purchases from that
 * panel. Hero tiles report clicks as window commands, while module tiles call the function that
 * their tab passes in. The details panel shows one entry with its price and unlock conditions, and
 * its purchase button works on a copy of that entry. The Bind methods run again whenever an item
 * gets new content, so they remove their old handlers before adding new ones.
 */
#include "game/ui/hub/handbook/HandbookWidgets.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/AchievementViews.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/meta/collection/handbook/HandbookManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardShow.h"

namespace tallivar {
namespace {

// Buys the entry and celebrates only if the manager confirms it afterwards. The entry is a copy
// from when the panel was bound, so ownership is asked from the manager instead of read from the
// entry.
void PurchaseEntry(const HandbookEntry& entry) {
    if (HandbookManager::IsPurchase(entry)) return;
    std::string reason;
    if (entry.Kind == StuffType::Enhance) {
        HandbookManager::RequestPurchase(entry);
    } else if (entry.Kind == StuffType::Hero && !AgentManager::Instance()->TryPurchaseAgent(entry.Id, &reason)) {
        UI_Win_NoticeTips::Show(MessageType::PurchaseCostNotEnough);
        Log::Info("购买英雄失败:{0}", reason);  // failed to buy the hero
    } else if (entry.Kind == StuffType::HeroSkill && !AgentManager::Instance()->TryPurchaseSkill(entry.Id, &reason)) {
        UI_Win_NoticeTips::Show(MessageType::PurchaseCostNotEnough);
        Log::Info("购买英雄特技失败:{0}", reason);  // failed to buy the hero's special attack
    }
    // This one check covers all kinds. A failed purchase ends here, without the sound and the
    // reward window.
    if (!HandbookManager::IsPurchase(entry)) return;
    PlaySound("UIUnlock");
    // The purchase of a module opens the window by itself.
    if (entry.Kind != StuffType::Enhance) UI_Win_GeneralRewardShow::Show({MakeStuffData(entry.Kind, entry.Id, 1)});
}

// One row in the list of conditions. Rows of the same group are required together.
struct Requirement {
    UnlockAtom atom;
    bool isAlternative;  // begins another group, which is enough by itself
};

// Flattens the groups into rows. The groups (A, B) and (C) become A, B and C, where only C is
// marked as an alternative. Conditions that can't be shown are left out, so each returned row has
// an achievement with a definition.
std::vector<Requirement> RequirementsOf(const UnlockFormula& formula) {
    std::vector<Requirement> requirements;
    for (const UnlockGroup& group : formula.groups) {
        // The first row in the list is no alternative, even if it comes from a later group because
        // the earlier ones had nothing to show.
        bool isAlternative = !requirements.empty();
        for (const UnlockAtom& atom : group.atoms) {
            if (atom.type != UnlockCondType::AchievementComplete && atom.type != UnlockCondType::AchievementClaimed)
                // Unlock conditions other than achievements can't be shown in the handbook.
                Log::WarningOnce("图鉴解锁的条件配置了非成就条件，显示会错误，解锁条件为:{0}", NameOfMember(atom.type));
            else if (!AchievementManager::Instance()->GetDefinition(atom.a))
                Log::ErrorOnce("配置了成就条件({0})但是没有这个成就", atom.a);  // an achievement is required that doesn't exist
            else
                requirements.push_back({atom, std::exchange(isAlternative, false)});
        }
    }
    return requirements;
}

}  // namespace

// ---- Tiles

void ComHandbookTile::Describe(Fields<ComHandbookTile>& f) {
    f.Base<UIButton>();
    f("icon", &ComHandbookTile::icon);
    f("price", &ComHandbookTile::price);
    f("ctrlPurse", &ComHandbookTile::ctrlPurse);
    f("ctrlUnlock", &ComHandbookTile::ctrlUnlock);
    f("selectCtrl", &ComHandbookTile::selectCtrl);
    f("ctrlRarity", &ComHandbookTile::ctrlRarity);
}
REGISTER(ComHandbookTile);

void ComHandbookTile::Bind(const HandbookEntry& entry, bool isSelected, std::function<void()> onClick) {
    ShowIconNamed(icon, entry.Icon);
    const bool isForSale = entry.State() == HandbookEntryState::ForSale;
    // Without a value, no price is passed for entries that are locked or already owned.
    price->Show(isForSale ? std::optional(entry.cost) : std::nullopt);
    // Index 1 means that the entry is for sale but the player can't pay for it.
    ctrlPurse->SetSelectedIndex(isForSale && !Price(entry.cost).IsCovered());
    // The pages of this controller must be in the order of the enumerators of HandbookEntryState.
    ctrlUnlock->SetSelectedIndex(static_cast<int>(entry.State()));
    selectCtrl->SetSelectedIndex(isSelected);
    const EnhanceTemplateVO* row = entry.Kind == StuffType::Enhance ? EnhanceTemplateCfg::Instance().GetData(entry.Id) : nullptr;
    // Quality counts from 1 and the pages from 0, so quality 3 selects page 2. Heroes, special
    // attacks and modules without a row use page 0.
    ctrlRarity->SetSelectedIndex(row ? row->quality - 1 : 0);

    UIRewardFocusUtility::PrepareRewardSelectable(this);
    // Without this, a tile that is bound again would also run the click handler of its former
    // entry.
    onUIBeClick.RemoveAllOf(this);
    onUIBeClick.Add(this, [onClick] { onClick(); });
}

void ComHandbookAgentTile::Describe(Fields<ComHandbookAgentTile>& f) {
    f.Base<UIComponent>();
    f("icon", &ComHandbookAgentTile::icon);
    f("txtName", &ComHandbookAgentTile::txtName);
    f("txtSubtitle", &ComHandbookAgentTile::txtSubtitle);
    f("listSkills", &ComHandbookAgentTile::listSkills);
}
REGISTER(ComHandbookAgentTile);

// Highlights either the hero's icon or one special attack. A selected skill id counts only on the
// tile of the selected hero.
void ComHandbookAgentTile::Bind(const HandbookEntry& agent, int selectedAgentId, int selectedSkillId) const {
    const bool isSelected = agent.Id == selectedAgentId;
    SetText(txtName, agent.Title);
    SetRichText(txtSubtitle, agent.Subtitle);
    // Only the id is kept, because the entry may be replaced before the click.
    icon->Bind(agent, isSelected && selectedSkillId < 0, [id = agent.Id] { Visitor::Window()->SendCmd(UICMD::OnClickAgent, {id}); });
    listSkills->Rebuild(static_cast<int>(agent.Children.size()), [&](int index, SceneObject& item) {
        const HandbookEntry& skill = agent.Children[index];
        item.Need<ComHandbookTile>().Bind(skill, isSelected && skill.Id == selectedSkillId, [agentId = agent.Id, skillId = skill.Id] {
            Visitor::Window()->SendCmd(UICMD::OnClickAgentSkill, {agentId, skillId});
        });
    });
}

// ---- Details

void ComUnlockDes::Describe(Fields<ComUnlockDes>& f) {
    f("ctrlState", &ComUnlockDes::ctrlState);
    f("txtUnlockDes", &ComUnlockDes::txtUnlockDes);
    f("txtProgress", &ComUnlockDes::txtProgress);
    f("comProgressBar", &ComUnlockDes::comProgressBar);
}
REGISTER(ComUnlockDes);

// The achievement must have a definition, because the result is dereferenced unchecked.
// RequirementsOf guarantees this by dropping conditions without one.
void ComUnlockDes::Show(const UnlockAtom& atom, bool isAlternative) const {
    const AchievementManager& achievements = *AchievementManager::Instance();
    const AchievementShowData view = AchievementShowData::From(*achievements.GetDefinition(atom.a));
    const std::string task = ToLocalizeStr(view.def->CompleteDesc());
    SetRichText(txtUnlockDes, isAlternative ? ToLocalizeStr("125_26", task) : task);
    SetText(txtProgress, "{0}/{1}", view.progress, view.def->targetValue);
    comProgressBar->SetFill(view.ratio);
    // A condition can demand that the reward was claimed, not just that the goal was reached. A
    // full progress bar can therefore belong to a condition that isn't met yet.
    ctrlState->SetSelectedIndex(atom.type == UnlockCondType::AchievementClaimed ? achievements.IsClaimed(atom.a)
                                                                                : achievements.IsCompleted(atom.a));
}

void ComHandbookSelected::Describe(Fields<ComHandbookSelected>& f) {
    f("ctrlSelected", &ComHandbookSelected::ctrlSelected);
    f("icon", &ComHandbookSelected::icon);
    f("txtTitle", &ComHandbookSelected::txtTitle);
    f("txtSubtitle", &ComHandbookSelected::txtSubtitle);
    f("txtUnlockHeroFirst", &ComHandbookSelected::txtUnlockHeroFirst);
    f("ctrlState", &ComHandbookSelected::ctrlState);
    f("listUnlockDes", &ComHandbookSelected::listUnlockDes);
    f("btnPurchase", &ComHandbookSelected::btnPurchase);
    f("btnDesc", &ComHandbookSelected::btnDesc);
    f("price", &ComHandbookSelected::price);
}
REGISTER(ComHandbookSelected);

// Null switches the panel to its state without a selection. The other widgets and handlers then
// keep their former content.
void ComHandbookSelected::Bind(const HandbookEntry* entry) {
    ctrlSelected->SetSelectedIndex(entry != nullptr);
    if (!entry) return;
    ShowIconNamed(icon, entry->Icon);
    SetText(txtTitle, entry->Title);
    SetRichText(txtSubtitle, ResolveTemplateVariables(entry->Subtitle));
    ctrlState->SetSelectedIndex(static_cast<int>(entry->State()));
    ShowConditions(*entry);

    price->Show(entry->cost);
    btnPurchase->SetLook(Price(entry->cost).IsCovered() ? "price" : "dear");
    // Both buttons lose their former handlers first, otherwise one click could buy or describe
    // entries that were shown earlier.
    for (const Ref<Button>& button : {btnPurchase, btnDesc}) {
        UIRewardFocusUtility::EnsureSelectableSetup(button.Get());
        button->clicked.RemoveAllOf(this);
    }
    // The whole entry is copied, since the pointer leads into the tab's list, which the next
    // refresh replaces.
    btnPurchase->clicked.Add(this, [entry = *entry] { PurchaseEntry(entry); });
    btnDesc->clicked.Add(this, [kind = entry->Kind, id = entry->Id] { UI_Win_GeneralRewardDetialShow::Show(kind, id); });
}

void ComHandbookSelected::ShowConditions(const HandbookEntry& entry) const {
    // Modules stop showing conditions once unlocked, even if they aren't bought yet. Heroes and
    // special attacks show them until they are owned.
    const bool showsConditions = entry.Kind == StuffType::Enhance ? !entry.IsUnlocked : entry.State() != HandbookEntryState::Owned;
    const auto requirements = showsConditions ? RequirementsOf(*entry.unlockFormula) : std::vector<Requirement>();
    listUnlockDes->Rebuild(static_cast<int>(requirements.size()), [&](int index, SceneObject& row) {
        row.Need<ComUnlockDes>().Show(requirements[index].atom, requirements[index].isAlternative);
    });
    // A locked special attack without conditions of its own gets this hint instead of a list.
    txtUnlockHeroFirst->SetActive(entry.Kind == StuffType::HeroSkill && !entry.IsUnlocked && entry.unlockFormula->IsEmpty());
}

// Returns the button that the focus can reach in the panel. Purchasing comes first, then the
// description, and null means that neither is usable.
Button* ComHandbookSelected::Action() const {
    if (btnPurchase->IsUsable()) return btnPurchase.Get();
    return btnDesc->IsUsable() ? btnDesc.Get() : nullptr;
}

void ComHandbookTagCheck::Describe(Fields<ComHandbookTagCheck>& f) {
    f("label", &ComHandbookTagCheck::label);
    f("toggle", &ComHandbookTagCheck::toggle);
}
REGISTER(ComHandbookTagCheck);

void ComHandbookTagCheck::Bind(std::string_view text, bool isOn, std::function<void(bool)> onChanged) {
    // References that aren't set yet are looked up among the children once and kept for later
    // calls.
    if (!label) label = GetObject().InChildren<Label>();
    if (!toggle) toggle = GetObject().InChildren<Toggle>();
    SetText(label, text);
    toggle->changed.RemoveAllOf(this);
    // The state is set between removing the old handler and adding the new one, so binding can't
    // trigger either of them.
    toggle->SetQuietly(isOn);
    toggle->changed.Add(this, std::move(onChanged));
}

}  // namespace tallivar
