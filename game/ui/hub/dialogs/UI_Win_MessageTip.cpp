#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/run/VSBattleManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void KeshMessageTipParam::Describe(Fields<KeshMessageTipParam>& f) {
    f.Base<KeshWindowParam>();
    f("txtMessage", &KeshMessageTipParam::txtMessage);
    f("place", &KeshMessageTipParam::place);
    f("placeInFight", &KeshMessageTipParam::placeInFight);
    f.Operation("CloseSelf", &KeshMessageTipParam::CloseSelf);
}
REGISTER(KeshMessageTipParam);

void KeshMessageTipParam::CloseSelf() { UI_Win_MessageTip::Instance()->CloseSelf(); }

std::shared_ptr<UI_Win_MessageTip> UI_Win_MessageTip::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_MessageTip>("UI_Win_MessageTip");
}
REGISTER_SCREEN(UI_Win_MessageTip);

void UI_Win_MessageTip::ShowTip(std::string tip) {
    Visitor::Window()->Open(Instance(), nullptr, std::make_shared<MessageTipUIParam>(std::move(tip)));
}

void UI_Win_MessageTip::ShowTip(std::string tipId, std::vector<I18n::Parameter> tipParameters) {
    ShowTip(I18n{std::move(tipId), std::move(tipParameters)}.ToLocalization());
}

void UI_Win_MessageTip::ShowTipAt(Vec2 fromCentre, std::string tip) {
    const auto argument = std::make_shared<MessageTipUIParam>(std::move(tip));
    argument->fromCentre = fromCentre;
    Visitor::Window()->Open(Instance(), nullptr, argument);
}

void UI_Win_MessageTip::OnShowing(const UIParam& param) {
    const KeshMessageTipParam& parts = *WindowParam();
    const auto tip = ParamAs<MessageTipUIParam>(param);
    Vec2 place = VSBattleManager::IsStartBattle() && VSBattleManager::IsRunning() ? parts.placeInFight : parts.place, offset;
    if (tip && tip->fromCentre) place = {0.5f, 0.5f}, offset = *tip->fromCentre;
    parts.Need<Rect>().SetAnchors(place, place);
    parts.Need<Rect>().SetAnchoredPosition(offset);
    if (tip) SetText(parts.txtMessage, tip->message);
}

}  // namespace tallivar
