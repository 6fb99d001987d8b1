/*
 * Shows one tutorial line at a time and keeps its id and typing speed in a stored message. Show
 * fills that message first, then opens the window or refreshes the open one. OnShowing hands the
 * message to the slip, and the slip's time-over event closes the window. The other static calls go
 * through ShownParts, so they have no effect or return false while nothing is shown.
 */
#include "game/story/windows/UI_Win_BattleMessage.h"

#include "engine/core/fields/Fields.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

void KeshBattleMessageParam::Describe(Fields<KeshBattleMessageParam>& f) {
    f.Base<KeshWindowParam>();
    f("slip", &KeshBattleMessageParam::slip);
    f("keyPrompt", &KeshBattleMessageParam::keyPrompt);
    f("fingerPrompt", &KeshBattleMessageParam::fingerPrompt);
}
REGISTER(KeshBattleMessageParam);
REGISTER_SCREEN(UI_Win_BattleMessage);

void UI_Win_BattleMessage::Show(int id, float charsPerSecond) {
    const std::shared_ptr<UI_Win_BattleMessage> window = Instance();
    window->message_.id = id;
    window->message_.charsPerSecond = charsPerSecond;
    // Neither branch passes a message as a parameter, so OnShowing works with the message_ filled
    // just above.
    window->IsOpen() ? window->OnShowing(nullptr) : Visitor::Window()->Open(window);
}

// Null unless both the window manager and the window itself report it open, so callers must test
// the result before using it.
KeshBattleMessageParam* UI_Win_BattleMessage::ShownParts() { return IsOpened() && Instance()->IsOpen() ? &Instance()->Parts() : nullptr; }

bool UI_Win_BattleMessage::IsTyping() { return ShownParts() && ShownParts()->slip->IsTyping(); }

bool UI_Win_BattleMessage::TryHandleClick() { return ShownParts() && ShownParts()->slip->TryHandleClick(); }

void UI_Win_BattleMessage::KeepClearOf(const Area& place) {
    if (const KeshBattleMessageParam* parts = ShownParts()) parts->slip->KeepClearOf(place);
}

void UI_Win_BattleMessage::ShowPrompt(bool show) {
    const KeshBattleMessageParam* parts = ShownParts();
    if (!parts) return;
    parts->keyPrompt->SetActive(show && !InputPromptService::LastHandWasFinger());
    parts->fingerPrompt->SetActive(show && InputPromptService::LastHandWasFinger());
}

void UI_Win_BattleMessage::OnInitialize() {
    Parts().slip->onTimeOver.Add(this, [this] { CloseSelf(); });
}

void UI_Win_BattleMessage::OnShowing(const UIParam& param) {
    if (const auto message = ParamAs<BattleMessageUIParam>(param)) message_ = *message;
    Parts().slip->RefreshContent(message_);
    // A new line starts without a hint, even if the previous line's hint was still visible.
    ShowPrompt(false);
}

}  // namespace tallivar
