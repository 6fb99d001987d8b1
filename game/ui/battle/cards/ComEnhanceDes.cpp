/*
 * Shows one enhancement on a card and opens its extra information on a long press. Refresh binds
 * the enhancement, fills the widgets and raises onRefreshed last, when listeners can read the new
 * state. Its helpers rely on its check that there is an enhancement with a row. The owned level is
 * looked up in the hero's holdings, so the card has to be refreshed after these change.
 */
#include "game/ui/battle/cards/ComEnhanceDes.h"

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/buffs/enhancements/AddEffectEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/ui/battle/cards/CardLines.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {

void ComEnhanceDes::Describe(Fields<ComEnhanceDes>& f) {
    f.Base<UIComponent>();
    f("iconEnhance", &ComEnhanceDes::iconEnhance);
    f("txtEnhanceName", &ComEnhanceDes::txtEnhanceName);
    f("mainEffect", &ComEnhanceDes::mainEffect);
    f("subEffects", &ComEnhanceDes::subEffects);
    f("tags", &ComEnhanceDes::tags);
    f("ctrlRarity", &ComEnhanceDes::ctrlRarity);
    f("ctrlEnhanceType", &ComEnhanceDes::ctrlEnhanceType);
    f("ctrlLevelState", &ComEnhanceDes::ctrlLevelState);
    f("extraInfoList", &ComEnhanceDes::extraInfoList);
    f("popupRoot", &ComEnhanceDes::popupRoot);
    f("showsGain", &ComEnhanceDes::showsGain);
}
REGISTER(ComEnhanceDes);

void ComEnhanceDes::Refresh(std::shared_ptr<BaseEnhanceTemplate> enhance) {
    // Refreshing the same enhancement leaves an open popup alone.
    if (enhance != bindEnhance_) popup_.Close();
    bindEnhance_ = std::move(enhance);
    const auto* shown = dynamic_cast<const AddEffectEnhanceTemplate*>(bindEnhance_.get());
    // The new binding stays even if it can't be shown, but the widgets keep their content and
    // onRefreshed isn't raised.
    if (!shown || !shown->Define()) return;

    iconEnhance->SetSprite(shown->EnhanceIcon());
    SetText(txtEnhanceName, ToLocalizeStr(shown->Define()->nameID));
    // The colour is lightened, because the grey of common cards would look disabled.
    txtEnhanceName->SetColour(Lerp(QualityColour(shown->Quality()), Colour::white, 0.4f));
    ShowEffects(*shown);
    ShowTags();

    // Qualities count from 1, pages from 0.
    ctrlRarity->SetSelectedIndex(shown->Quality() - 1);
    // This controller is optional, unlike the other two. A true condition selects page 1, a false
    // one page 0.
    if (ctrlEnhanceType) ctrlEnhanceType->SetSelectedIndex(shown->IsModule() || shown->IsActivePropEnhance());
    ctrlLevelState->SetSelectedIndex(LevelStatePage());
    onRefreshed.Raise();
}

// The main text describes the first group of effects. Each further group has a line of its own.
void ComEnhanceDes::ShowEffects(const AddEffectEnhanceTemplate& enhance) {
    const auto& textIds = enhance.Define()->effectDesID;
    const int texts = static_cast<int>(textIds.size()), groups = static_cast<int>(enhance.addEffectDatas.size());
    mainEffect->Refresh(texts > 0 ? ToLocalizeStr(textIds[0]) : "");

    if (groups > std::max(texts, 1)) {
        // The enhancement has more groups of effects than texts. The surplus groups can't be shown.
        Log::Error("强化{0}的词缀数量和配置中的描述数量不匹配，多余的无法在UI上显示，请检查，词缀数量为:{1},描述数量为:{2}",
                   enhance.enhanceTemplateID, groups, texts);
    }
    subEffects->Rebuild(std::max(std::min(groups, texts) - 1, 0), [&](int index, SceneObject& line) {
        line.Need<ComEnhanceSubEffect>().Refresh(enhance.Total(), enhance.addEffectDatas[index + 1], enhance,
                                                 ToLocalizeStr(textIds[index + 1]));
    });
}

void ComEnhanceDes::ShowTags() {
    std::vector<std::string> names;
    for (const EnhanceTag tag : bindEnhance_->Define()->enhanceTags) names.push_back(EnumText(tag));
    // Blank names are removed before the list is built, because it makes one chip for each name
    // that is left.
    std::erase_if(names, IsBlankOrMissing);
    tags->Rebuild(static_cast<int>(names.size()), [&](int index, SceneObject& chip) { chip.Need<ComEnhanceTag>().Init(names[index]); });
}

int ComEnhanceDes::OwnedLevel() const {
    const EnhanceManager* owned = HeroEnhancements();
    // The bound enhancement may be an offer and not the hero's own object, so the owned one is
    // looked up by its ID.
    const BaseEnhanceTemplate* same = owned && bindEnhance_ ? owned->GetEnhance(bindEnhance_->enhanceTemplateID) : nullptr;
    return same ? same->CurrentEnhanceLevel() : 0;
}

int ComEnhanceDes::LevelStatePage() const {
    const int level = OwnedLevel();
    if (!showsGain || level == 0 || !bindEnhance_->IsModule()) return 0;
    // With a limit of 5, levels 1 to 3 give page 1 and level 4 gives page 2.
    return level < bindEnhance_->Define()->enhanceLevelLimit - 1 ? 1 : 2;
}

bool ComEnhanceDes::InvokeLongPress(UIEventClickContext& context) {
    const bool hasMore = popup_.Show(extraInfoList, ComEnhanceExtraInfoList::TextsOf(bindEnhance_.get()), GetRect(), popupRoot.Get());
    // The base call stands first, because || would skip it whenever the popup has something to
    // show.
    return UIComponent::InvokeLongPress(context) || hasMore;
}

void ComEnhanceDes::InvokeLongPressRelease(UIEventClickContext& context) {
    popup_.Close();
    UIComponent::InvokeLongPressRelease(context);
}

void ComEnhanceDes::OnDisabled() {
    // The popup is created under popupRoot or a canvas and not under the card itself, so it has to
    // be closed separately.
    popup_.Close();
    UIComponent::OnDisabled();
}

void ComEnhanceDes::OnDispose() {
    popup_.Close();
    bindEnhance_ = nullptr;
}

}  // namespace tallivar
