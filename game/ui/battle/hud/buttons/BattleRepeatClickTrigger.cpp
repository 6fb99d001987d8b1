#include "game/ui/battle/hud/buttons/BattleRepeatClickTrigger.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

REGISTER(BattleRepeatClickTrigger);

void BattleRepeatClickTrigger::Configure(float repeatInterval, std::function<void()> clickAction) {
    repeatInterval_ = std::max(repeatInterval, 0.01f);
    clickAction_ = std::move(clickAction);
}

void BattleRepeatClickTrigger::OnDown(const PointerEvent& event) {
    if (event.button == PointerButton::Left) hold_ = Hold{event.pointer, 0, false};
}

void BattleRepeatClickTrigger::OnUp(const PointerEvent& event) {
    if (!hold_ || hold_->pointer != event.pointer) return;
    const bool isTap = !hold_->hasRepeated && !event.cancelled;
    hold_.reset();
    if (isTap) Click();
}

void BattleRepeatClickTrigger::OnExit(const PointerEvent& event) {
    if (hold_ && hold_->pointer == event.pointer) hold_.reset();
}

// A click may hide the button, which resets `hold_`.
void BattleRepeatClickTrigger::OnFrame() {
    if (hold_) hold_->sinceClick += Time::Delta();
    while (hold_ && hold_->sinceClick >= repeatInterval_) {
        hold_->sinceClick -= repeatInterval_;
        hold_->hasRepeated = true;
        Click();
    }
}

void BattleRepeatClickTrigger::Click() const {
    if (const std::function<void()> action = clickAction_) action();
}

}  // namespace tallivar
