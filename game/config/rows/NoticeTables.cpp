/*
 * Describes the columns of the tables for titles, tips, messages, revival and unlocking. Each
 * Describe pairs the names of fields with members, and the REGISTER_TABLE after it connects the
 * class to its table. A Text member can hold a plain id, the id of a text or an icon, so the marks
 * are what tells these apart. A new text column therefore needs its mark as well as its member.
 */
#include "game/config/rows/NoticeTables.h"

#include "engine/core/fields/Fields.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void SceneVO::Describe(Fields<SceneVO>& f) {
    f("sceneID", &SceneVO::sceneID);
    f("sceneName", &SceneVO::sceneName).Mark(cell::TextId);
}
REGISTER_TABLE(SceneCfg, "scene", "{sceneID}({sceneName})");

void BattleMessageVO::Describe(Fields<BattleMessageVO>& f) {
    f("id", &BattleMessageVO::id);
    // The icon may be missing here, while those of ReviveVO and FirstTimeUnlockShowVO have no such
    // mark.
    f("icon", &BattleMessageVO::icon).Mark(cell::Icon).Mark(cell::MayLack);
    f("describe", &BattleMessageVO::describe).Mark(cell::TextId);
    f("time", &BattleMessageVO::time);
    f("posIndex", &BattleMessageVO::posIndex);
}
REGISTER_TABLE(BattleMessageCfg, "BattleMessage", "{id}");

void BattleTipsVO::Describe(Fields<BattleTipsVO>& f) {
    f("id", &BattleTipsVO::id);
    // The member is an I18n and not a Text, but the cell is marked as the id of a text all the
    // same.
    f("tip", &BattleTipsVO::tip).Mark(cell::TextId);
}
REGISTER_TABLE(BattleTipsCfg, "BattleTips", "{id}");

void ReviveVO::Describe(Fields<ReviveVO>& f) {
    f("reviveType", &ReviveVO::reviveType);
    f("name", &ReviveVO::name).Mark(cell::TextId);
    f("icon", &ReviveVO::icon).Mark(cell::Icon);
    f("defaultCount", &ReviveVO::defaultCount);
}
REGISTER_TABLE(ReviveCfg, "Revive", "{reviveType}");

void MessageVO::Describe(Fields<MessageVO>& f) {
    f("messageType", &MessageVO::messageType);
    f("showType", &MessageVO::showType);
    f("content", &MessageVO::content).Mark(cell::TextId);
    // `content2` and `cancelBtnText` each follow a flag that says whether they are needed, so
    // their cells may be missing. `confirmBtnText` may be missing too, but has no flag.
    f("needSecondContent", &MessageVO::needSecondContent);
    f("content2", &MessageVO::content2).Mark(cell::TextId).Mark(cell::MayLack);
    f("confirmBtnText", &MessageVO::confirmBtnText).Mark(cell::TextId).Mark(cell::MayLack);
    f("needShowCancelBtn", &MessageVO::needShowCancelBtn);
    f("cancelBtnText", &MessageVO::cancelBtnText).Mark(cell::TextId).Mark(cell::MayLack);
}
REGISTER_TABLE(MessageCfg, "message", "{messageType}({content})");

void FirstTimeUnlockShowVO::Describe(Fields<FirstTimeUnlockShowVO>& f) {
    f("unlockType", &FirstTimeUnlockShowVO::unlockType);
    f("name", &FirstTimeUnlockShowVO::name).Mark(cell::TextId);
    f("icon", &FirstTimeUnlockShowVO::icon).Mark(cell::Icon);
    f("unlockCondition", &FirstTimeUnlockShowVO::unlockCondition);
}
REGISTER_TABLE(FirstTimeUnlockShowCfg, "FirstTimeUnlockShow", "{unlockType}({@name})");

}  // namespace tallivar
