/*
 * Fills the card of one special attack from the state that AgentManager holds, and shows extra
 * texts beside it during a long press. Refresh stores the id that the long press looks up later.
 * The popup closes on release, on another Refresh and when the card is disabled, so it doesn't
 * stay behind with the texts of an earlier attack.
 */
#include "game/ui/hub/departure/ComAgentSkillChoice.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/press/UIEventClickContext.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComAgentSkillChoice::Describe(Fields<ComAgentSkillChoice>& f) {
    f("iconSkill", &ComAgentSkillChoice::iconSkill);
    f("accent", &ComAgentSkillChoice::accent);
    f("txtSkillName", &ComAgentSkillChoice::txtSkillName);
    f("txtSkillDesc", &ComAgentSkillChoice::txtSkillDesc);
    f("txtFeatureDesc", &ComAgentSkillChoice::txtFeatureDesc);
    f("ctrlChosed", &ComAgentSkillChoice::ctrlChosed);
    f("ctrlUnlocked", &ComAgentSkillChoice::ctrlUnlocked);
    f("button", &ComAgentSkillChoice::button);
    f("extraInfoList", &ComAgentSkillChoice::extraInfoList);
    f("heroAccents", &ComAgentSkillChoice::heroAccents);
}
REGISTER(ComAgentSkillChoice);

void ComAgentSkillChoice::Refresh(int skillId) {
    popup_.Close();
    skillId_ = skillId;

    const AgentSkillRuntimeState skill = AgentManager::Instance()->GetSkillState(skillId);
    // A skill without a config gets a default row, so the lines below need no check for null.
    const AgentSkillVO row = skill.Config ? *skill.Config : AgentSkillVO();
    iconSkill->SetSprite(SpriteManager::Instance()->GetSprite(row.icon));
    SetText(txtSkillName, row.name.ToLocalization());
    SetRichText(txtSkillDesc, row.describe.ToLocalization());
    SetRichText(txtFeatureDesc, row.describe2.ToLocalization());
    // A hero without an entry leaves the accent as it is, which may be the colour of the attack
    // shown before.
    if (heroAccents.contains(skill.AgentId)) accent->SetColour(heroAccents.at(skill.AgentId));
    ctrlUnlocked->SetSelectedIndex(skill.IsOwned);
}

void ComAgentSkillChoice::SetChosen(bool chosen) const { ctrlChosed->SetSelectedIndex(chosen); }

bool ComAgentSkillChoice::InvokeLongPress(UIEventClickContext& context) {
    std::vector<std::string> texts;
    if (const AgentSkillVO* row = AgentManager::Instance()->GetSkillState(skillId_).Config) {
        for (const std::string& id : row->extraDesID) texts.push_back(ToLocalizeStr(id));
    }
    // Runs before the popup gets the texts, so blank or missing ones don't take up an entry.
    std::erase_if(texts, IsBlankOrMissing);
    const bool hasMore = popup_.Show(extraInfoList, std::move(texts), GetRect());
    // The base class comes first because || stops at the first true value: with hasMore in front,
    // a popup would keep the base class from being called.
    return UIComponent::InvokeLongPress(context) || hasMore;
}

void ComAgentSkillChoice::InvokeLongPressRelease(UIEventClickContext& context) {
    popup_.Close();
    UIComponent::InvokeLongPressRelease(context);
}

void ComAgentSkillChoice::OnDisabled() {
    popup_.Close();
    UIComponent::OnDisabled();
}

}  // namespace tallivar
