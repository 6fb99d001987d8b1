#include "game/ui/battle/status/ComAttributeDesList.h"

#include <string>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/TallivarEffectManager.h"
#include "game/battle/feedback/tips/MainAttributeInfoTipsShowManager.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/CharacterStatusType.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/ui/battle/controls/Gauges.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComAttributeValue::Describe(Fields<ComAttributeValue>& f) {
    f.Base<UIButton>();
    f("txtType", &ComAttributeValue::txtType);
    f("txtValue", &ComAttributeValue::txtValue);
}
REGISTER(ComAttributeValue);

void ComAttributeValue::Refresh(CharacterStatusType type, float finalValue) {
    type_ = type;
    SetText(txtType, EnumText(type));
    SetText(txtValue, FormatValueForDisplay(type, finalValue));
}

std::string ComAttributeValue::FormatValueForDisplay(CharacterStatusType type, float finalValue) {
    const AttributeLimitRangeVO* limits = AttributeLimitRangeCfg::Instance().GetData(type);
    if (type == CharacterStatusType::maxHP) return Format("{0}", ShownHealth(finalValue));
    if (!limits || !limits->isPercent) return Format("{0}", FloorToInt(finalValue));
    switch (type) {
        case CharacterStatusType::critRate:
        case CharacterStatusType::dodgeRate: return FormatPercent(finalValue);
        case CharacterStatusType::critAddition:
        case CharacterStatusType::attackSpeedAddition: return FormatPercent((finalValue + 1) * 100);
        default: return FormatPercent(finalValue * 100);
    }
}

std::string ComAttributeValue::FormatPercent(float percent) { return Format("{0:0.##}%", Round(percent * 100) / 100); }

// The explanation is added to the window, so that no other part of the window covers it.
void ComAttributeValue::OnClick() {
    const TallivarEffectManager* effects = TallivarEffectManager::CurrentInstance();
    const KeshWindowParam* window = GetObject().InParents<KeshWindowParam>();
    if (!effects || !effects->mainAttributeInfoTipsShow) return;
    effects->mainAttributeInfoTipsShow->Show(type_, &GetObject(), window ? &window->GetObject() : nullptr, true);
}

void ComAttributeDesList::Describe(Fields<ComAttributeDesList>& f) {
    f("listAttributeValue", &ComAttributeDesList::listAttributeValue);
    f("statusShowOrder", &ComAttributeDesList::statusShowOrder);
}
REGISTER(ComAttributeDesList);

void ComAttributeDesList::Refresh(const CharacterStatus& status) {
    listAttributeValue->Rebuild(static_cast<int>(statusShowOrder.size()), [&](int index, SceneObject& row) {
        row.Need<ComAttributeValue>().Refresh(statusShowOrder[index], status.FinalValue(statusShowOrder[index]));
    });
}

Selectable* ComAttributeDesList::FirstRow() const {
    const SceneObject* row = listAttributeValue->GetItemGO(0);
    return row ? row->Need<ComAttributeValue>().GetPrimarySelectable() : nullptr;
}

}  // namespace tallivar
