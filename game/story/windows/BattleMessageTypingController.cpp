#include "game/story/windows/BattleMessageTypingController.h"

#include <string>

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/NoticeTables.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/components/words/RichTagManager.h"

namespace tallivar {

void BattleMessageUIParam::Describe(Fields<BattleMessageUIParam>& f) {
    f("id", &BattleMessageUIParam::id);
    f("charsPerSecond", &BattleMessageUIParam::charsPerSecond);
}
REGISTER(BattleMessageUIParam);

void BattleMessageTypingController::Describe(Fields<BattleMessageTypingController>& f) {
    f("anim", &BattleMessageTypingController::anim);
    f("groupMessageUI", &BattleMessageTypingController::groupMessageUI);
    f("positionList", &BattleMessageTypingController::positionList);
    f("icon", &BattleMessageTypingController::icon);
    f("txtMessage", &BattleMessageTypingController::txtMessage);
}
REGISTER(BattleMessageTypingController);

void BattleMessageTypingController::RefreshContent(const BattleMessageUIParam& message) {
    const BattleMessageVO* row = BattleMessageCfg::Instance().GetData(std::to_string(message.id));
    const std::string line = row ? Visitor::RichTag()->CovertText(ToLocalizeStr(row->describe)) : "";
    typewriter_.Begin(txtMessage, line, message.charsPerSecond > 0 ? 1 / message.charsPerSecond : 0);
    closingTime_.reset();
    if (anim) anim->Play(0);
    if (!row) return;

    if (message.closesAfterItsTime && row->time != 0) closingTime_ = Time::UnscaledNow() + row->time;
    icon->SetSprite(SpriteManager::Instance()->GetSprite(row->icon));
    if (row->posIndex < 0 || row->posIndex >= std::ssize(positionList)) return;
    place = row->posIndex;
    groupMessageUI->SetAnchoredPosition(positionList[place]->AnchoredPosition());
}

void BattleMessageTypingController::KeepClearOf(const Area& area) {
    const auto isClear = [&] { return groupMessageUI->ScreenBox().Within(area).Empty(); };
    for (size_t i = 0; i < positionList.size() && !isClear(); ++i) groupMessageUI->SetAnchoredPosition(positionList[i]->AnchoredPosition());
}

void BattleMessageTypingController::OnFrame() {
    typewriter_.Advance(Time::UnscaledDelta());
    if (!closingTime_ || Time::UnscaledNow() < *closingTime_) return;
    closingTime_.reset();
    onTimeOver.Raise();
}

}  // namespace tallivar
