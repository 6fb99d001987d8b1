/*
 * Explains a single good in a window of its own. Both Show functions lead to a parameter with a
 * type and an id, from which OnShowing picks a page: an enhancement, a skill, or a plain icon with
 * name and description. While the enhancement page is visible, OnFrame of the window's parts also
 * feeds it to cardInfo_.
 */
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/departure/ComAgentSkillChoice.h"

namespace tallivar {

void ComGoodsDetailShow::Describe(Fields<ComGoodsDetailShow>& f) {
    f("icon", &ComGoodsDetailShow::icon);
    f("txtName", &ComGoodsDetailShow::txtName);
    f("txtDes", &ComGoodsDetailShow::txtDes);
}
REGISTER(ComGoodsDetailShow);

void ComGoodsDetailShow::Show(StuffType type, int id) const {
    // Generic because the two tables have different row types. Without a row both texts are
    // emptied, so that those of the previous good don't remain.
    const auto write = [this](const auto* row) {
        SetText(txtName, row ? ToLocalizeStr(row->name) : "");
        SetText(txtDes, row ? ToLocalizeStr(row->describe) : "");
    };
    // Any type other than Token is looked up as fodder, which matches the page choice in
    // OnShowing.
    type == StuffType::Token ? write(TokenCfg::Instance().GetData(id)) : write(FodderCfg::Instance().GetData(id));
    icon->SetSprite(SpriteManager::Instance()->GetSprite(type, id));
}

void KeshGeneralRewardDetailShowParam::Describe(Fields<KeshGeneralRewardDetailShowParam>& f) {
    f.Base<KeshWindowParam>();
    f("ctrlType", &KeshGeneralRewardDetailShowParam::ctrlType);
    f("comGoodsDetail", &KeshGeneralRewardDetailShowParam::comGoodsDetail);
    f("comEnhanceDes", &KeshGeneralRewardDetailShowParam::comEnhanceDes);
    f("comAgentSkillChoice", &KeshGeneralRewardDetailShowParam::comAgentSkillChoice);
    f("btnClose", &KeshGeneralRewardDetailShowParam::btnClose);
}
REGISTER(KeshGeneralRewardDetailShowParam);

void KeshGeneralRewardDetailShowParam::OnFrame() {
    // Runs each frame, so cardInfo_ gets null as soon as another page is chosen or another window
    // lies on top, and gets the enhancement again when this window is back on top.
    const bool explains = comEnhanceDes->GetObject().IsActive() && Visitor::Window()->IsTopWindow<UI_Win_GeneralRewardDetialShow>();
    cardInfo_.Update(explains ? comEnhanceDes.Get() : nullptr);
}

std::shared_ptr<UI_Win_GeneralRewardDetialShow> UI_Win_GeneralRewardDetialShow::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_GeneralRewardDetialShow>("UI_Win_GeneralRewardDetialShow");
}
REGISTER_SCREEN(UI_Win_GeneralRewardDetialShow);

void UI_Win_GeneralRewardDetialShow::Show(const IStuffData* stuff) {
    // A null good opens nothing.
    if (stuff) Show(stuff->StuffType(), stuff->ID());
}

void UI_Win_GeneralRewardDetialShow::Show(StuffType type, int id) {
    // Unsupported types have to stop here, because OnShowing treats each type it doesn't name as
    // fodder.
    if (!SupportsStuffType(type)) return;
    auto param = std::make_shared<GeneralRewardDetialShowUIParam>();
    param->stuffType = type;
    param->id = id;
    OpenDealt(Instance(), std::move(param));
}

void UI_Win_GeneralRewardDetialShow::OnInitialize() {
    Bind(Parts().btnClose, [this] { CloseSelf(); });
}

void UI_Win_GeneralRewardDetialShow::OnShowing(const UIParam& param) {
    const auto good = ParamAs<GeneralRewardDetialShowUIParam>(param);
    // Without a fitting parameter the parts stay as they were.
    if (!good) return;

    const KeshGeneralRewardDetailShowParam& parts = Parts();
    if (good->stuffType == StuffType::Enhance) {
        parts.ctrlType->SetSelectedPage("enhancement");
        parts.comEnhanceDes->showsGain = false;
        parts.comEnhanceDes->Refresh(EnhanceTemplateManager::instance()->CreateEnhanceInstance(good->id));
        parts.comEnhanceDes->ctrlLevelState->SetSelectedIndex(0);
    } else if (good->stuffType == StuffType::Hero || good->stuffType == StuffType::HeroSkill) {
        const bool isHero = good->stuffType == StuffType::Hero;
        parts.ctrlType->SetSelectedPage("skill");
        // For a hero, the id names the agent, and the skill shown is that agent's default one. For
        // a hero skill, the id is already that of the skill.
        parts.comAgentSkillChoice->Refresh(isHero ? AgentManager::Instance()->GetAgentState(good->id).DefaultSkillId : good->id);
        // Set to the same page for each skill, without asking whether the player has unlocked it.
        // It follows Refresh, so that this choice is the one that lasts.
        parts.comAgentSkillChoice->ctrlUnlocked->SetSelectedIndex(1);
    } else {
        parts.ctrlType->SetSelectedPage(good->stuffType == StuffType::Token ? "token" : "fodder");
        parts.comGoodsDetail->Show(good->stuffType, good->id);
    }
}

FocusPage UI_Win_GeneralRewardDetialShow::Page() const {
    FocusPage page;
    page.entry = Parts().btnClose.Get();
    // The close button is the sole element of the page and has no neighbours, so no direction
    // leads away from it.
    page.Add(page.entry, {});
    return page;
}

}  // namespace tallivar
