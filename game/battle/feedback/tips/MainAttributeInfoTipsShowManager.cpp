#include "game/battle/feedback/tips/MainAttributeInfoTipsShowManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

std::string DescriptionKeyOf(CharacterStatusType type) {
    const AttributeLimitRangeVO* row = AttributeLimitRangeCfg::Instance().GetData(type);
    if (row && !row->describe.empty()) return row->describe;
    const auto& others = TallivarGameConfigSetting::instance()->statusToDes;
    const auto key = others.find(type);
    return key == others.end() ? "" : key->second;
}

}  // namespace

void MainAttributeInfoPopupComponent::Describe(Fields<MainAttributeInfoPopupComponent>& f) {
    f.Base<UIComponent>();
    f("nameText", &MainAttributeInfoPopupComponent::nameText);
    f("desText", &MainAttributeInfoPopupComponent::desText);
}
REGISTER(MainAttributeInfoPopupComponent);
REGISTER(MainAttributeInfoTipsShowManager);

void MainAttributeInfoPopupComponent::Fill(CharacterStatusType type) {
    SetText(nameText, EnumText(type));
    SetText(desText, Description(type));
}

std::string MainAttributeInfoPopupComponent::Description(CharacterStatusType type) {
    const std::string key = DescriptionKeyOf(type);
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    const CharacterStatus* status = hero ? hero->status.Get() : nullptr;

    if (status && type == CharacterStatusType::defenseValue)
        return ToLocalizeStr("1001_7_1", Format("{0:0.00}%", Clamp01(1 - status->DEF(1)) * 100));
    if (status && type == CharacterStatusType::attackSpeedAddition && !key.empty()) {
        const float factor = std::max(status->FinalValue(type) + 1, 0.0001f);
        return ToLocalizeStr(key, Format("{0:0.0}", status->FinalValue(CharacterStatusType::attackSpeed) / factor));
    }
    const std::string text = key.empty() ? "" : ToLocalizeStr(key);
    return text.empty() || text == missingText ? ToLocalizeStr("123_6") : text;
}

void MainAttributeInfoTipsShowManager::Show(CharacterStatusType type, SceneObject* anchor, SceneObject* popupRoot, bool below) {
    if (!anchor) return Hide();
    SceneObject& root = popupRoot ? *popupRoot : EffectLayer();
    if (Anchor() == anchor && Popup()->GetObject().Parent() == &root && type == currentStatusType_ && below == placeBelowAnchor_) return;

    UIComponent* popup = Open(*anchor, root);
    if (!popup) return;
    currentStatusType_ = type;
    placeBelowAnchor_ = below;
    popup->GetObject().Need<MainAttributeInfoPopupComponent>().Fill(type);
    UpdateTipsUIPos();
}

void MainAttributeInfoTipsShowManager::AdjustPopupPosition(Rect& popup, const Rect& canvas) {
    const Vec2 fromAnchorBottom(380, 50);
    if (const Rect* anchor = Rect::Of(Anchor()); anchor && placeBelowAnchor_) {
        const Area box = anchor->ScreenBox(), own = popup.ScreenBox();
        const Vec2 top = box.At({0.5f, 0}) + fromAnchorBottom * Vec2(canvas.GetObject().Scale());
        popup.GetObject().SetPosition(popup.GetObject().Position() + Vec3(top - own.At({0.5f, 1}), 0));
    }
    ShiftInside(popup, canvas);
}

}  // namespace tallivar
