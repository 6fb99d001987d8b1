#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/run/messages/GlobalMesseageController.h"
#include "game/story/windows/BattleMessageTypingController.h"
#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class KeshTopBattleMessageParam : public KeshViewParam {
public:
    static void Describe(Fields<KeshTopBattleMessageParam>& f) {
        f.Base<KeshViewParam>();
        f("slip", &KeshTopBattleMessageParam::slip);
        f("btnSkip", &KeshTopBattleMessageParam::btnSkip);
    }

    Ref<BattleMessageTypingController> slip;
    Ref<Button> btnSkip;

    // A window that pauses the run hides the remark. A thumb on the stick would cover the first place, and on a screen narrower than 16:9
    // the modules reach into it: then the second or the third place is used instead.
    void OnLate() override {
        const auto* window = dynamic_cast<const IUIInputControl*>(Visitor::Window()->WindowInCharge());
        const bool isShown = !window || !window->NeedGamePause();
        Need<Group>().SetAlpha(isShown);
        Need<Group>().SetBlocks(isShown);
        const int lowPlace = InputPromptService::LastHandWasFinger() ? 1 : Need<Rect>().Size().x < narrowScreen ? 2 : 0;
        const int place = slip->place == 0 ? lowPlace : slip->place;
        slip->groupMessageUI->SetAnchoredPosition(slip->positionList[place]->AnchoredPosition());
    }

private:
    static constexpr float narrowScreen = 1900;
};
REGISTER(KeshTopBattleMessageParam);

// A message during a run. It pauses nothing, and only the speaker's head can be clicked.
class UI_Top_BattleMessage final : public Overlay<UI_Top_BattleMessage, KeshTopBattleMessageParam> {
public:
    bool TryHandleClick() const { return IsOpen() && ViewParam()->slip->TryHandleClick(); }

private:
    void OnInitialize() override {
        ViewParam()->slip->onTimeOver.Add(this, [this] { CloseSelf(); });
        ViewParam()->btnSkip->clicked.Add(this, [] { GlobalMesseageController::Instance()->playManager.OnUserClickAdvance(); });
    }

    void OnShowing(const UIParam& param) override {
        if (const auto message = ParamAs<BattleMessageUIParam>(param)) ViewParam()->slip->RefreshContent(*message);
    }
};
REGISTER_SCREEN(UI_Top_BattleMessage);

void ShowTopBattleMessage(int messageId) {
    if (!Visitor::Logic()) return;
    const auto message = std::make_shared<BattleMessageUIParam>();
    message->id = messageId;
    message->closesAfterItsTime = false;
    TopUILayer::instance()->manager->OpenTop(UI_Top_BattleMessage::Instance(), nullptr, message);
}

bool CompleteTopBattleMessage() { return Visitor::Logic() && UI_Top_BattleMessage::Instance()->TryHandleClick(); }

void HideTopBattleMessage() {
    if (Visitor::Logic() && TopUILayer::HasInstance()) TopUILayer::instance()->manager->Close(UI_Top_BattleMessage::Instance());
}

}  // namespace tallivar
