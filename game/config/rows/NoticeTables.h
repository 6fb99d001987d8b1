// Texts that the game shows to the player: titles, tips, messages, offers to revive.
#pragma once

#include "engine/core/Object.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/HubKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/table/Table.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// The title of a room.
struct SceneVO {
    int sceneID = 0;
    Text sceneName;  // text after a "_" isn't shown

    static void Describe(Fields<SceneVO>& f);
};

class SceneCfg : public CSVConfig<SceneVO, SceneCfg> {};

// A message during a run.
struct BattleMessageVO {
    Text id;
    Text icon;
    Text describe;
    float time = 0;  // seconds on the screen; 0 or less for the default
    int posIndex = 0;

    static void Describe(Fields<BattleMessageVO>& f);
};

class BattleMessageCfg : public CSVConfig<BattleMessageVO, BattleMessageCfg> {};

// A tip on the loading screen.
struct BattleTipsVO {
    int id = 0;
    I18n tip;

    static void Describe(Fields<BattleTipsVO>& f);
};

class BattleTipsCfg : public CSVConfig<BattleTipsVO, BattleTipsCfg> {};

// A way to revive the hero in a run.
struct ReviveVO {
    ReviveType reviveType{};
    Text name;
    Text icon;
    int defaultCount = 0;  // how often the hero can be revived in this row's way in one run

    static void Describe(Fields<ReviveVO>& f);
};

class ReviveCfg : public CSVConfig<ReviveVO, ReviveCfg> {};

// The text and buttons of a message to the player.
struct MessageVO {
    MessageType messageType{};
    MessageShowType showType{};
    Text content;
    bool needSecondContent = false;
    Text content2, confirmBtnText;
    bool needShowCancelBtn = false;
    Text cancelBtnText;

    static void Describe(Fields<MessageVO>& f);
};

class MessageCfg : public CSVConfig<MessageVO, MessageCfg> {};

// The condition that unlocks a place on the square, and its announcement.
struct FirstTimeUnlockShowVO {
    GeneralFunctionUnlockType unlockType{};
    Text name;
    Text icon;
    UnlockFormula unlockCondition;

    static void Describe(Fields<FirstTimeUnlockShowVO>& f);
};

class FirstTimeUnlockShowCfg : public CSVConfig<FirstTimeUnlockShowVO, FirstTimeUnlockShowCfg> {};

}  // namespace tallivar
