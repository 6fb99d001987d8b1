#include "game/battle/feedback/tips/BuffInfoTipsShowManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void BuffInfoPopupComponent::Describe(Fields<BuffInfoPopupComponent>& f) {
    f.Base<UIComponent>();
    f("nameText", &BuffInfoPopupComponent::nameText);
    f("descText", &BuffInfoPopupComponent::descText);
    f("durationText", &BuffInfoPopupComponent::durationText);
    f("waveDurationText", &BuffInfoPopupComponent::waveDurationText);
    f("layerText", &BuffInfoPopupComponent::layerText);
    f("ctrlEternal", &BuffInfoPopupComponent::ctrlEternal);
}
REGISTER(BuffInfoPopupComponent);
REGISTER(BuffInfoTipsShowManager);

void BuffInfoPopupComponent::Fill(const BuffTip& buff) {
    const BuffVO* row = BuffCfg::Instance().GetData(buff.id);
    SetText(nameText, row ? ToLocalizeStr(row->name) : Format("Buff {0}", buff.id));
    SetText(descText, buff.describe.empty() ? ToLocalizeStr("123_5") : buff.describe);
    RefreshByCustomData(layerText, buff.totalLayer);

    ctrlEternal->SetSelectedIndex(buff.isEternal ? 1 : 0);
    durationText->GetObject().SetActive(!buff.isWaveLifeTime);
    waveDurationText->GetObject().SetActive(buff.isWaveLifeTime);
    ShowRemaining(buff.minCurLifeTime);
}

void BuffInfoPopupComponent::ShowRemaining(float lifeTime) {
    RefreshByCustomData(durationText, std::ceil(lifeTime));
    RefreshByCustomData(waveDurationText, std::ceil(lifeTime));
}

void BuffInfoTipsShowManager::Show(BuffTipSlot* slot) {
    if (!slot || (Popup() && slot_ == slot)) return;
    UIComponent* popup = Open(dynamic_cast<Component&>(*slot).GetObject(), EffectLayer());
    if (!popup) return;

    slot_ = slot;
    popup->GetObject().Need<BuffInfoPopupComponent>().Fill(slot->Tip());
    UpdateTipsUIPos();
}

void BuffInfoTipsShowManager::Refresh() {
    if (slot_) Popup()->GetObject().Need<BuffInfoPopupComponent>().ShowRemaining(slot_->RemainingLifeTime());
}

void BuffInfoTipsShowManager::AdjustPopupPosition(Rect& popup, const Rect& canvas) {
    constexpr float jumpUp = 350;
    if (popup.ScreenBox().min.y < canvas.ScreenBox().min.y) popup.SetAnchoredPosition(popup.AnchoredPosition() + Vec2(0, jumpUp));
    ShiftInside(popup, canvas);
}

}  // namespace tallivar
