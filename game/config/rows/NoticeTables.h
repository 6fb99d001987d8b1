// What the game shows and tells the player: titles, tips, messages, offers to go on.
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
    Text sceneName;  // what follows a "_" in the text is not shown

    static void Describe(Fields<SceneVO>& f);
};

class SceneCfg : public CSVConfig<SceneVO, SceneCfg> {};

// A line that is said during a run.
struct BattleMessageVO {
    Text id;
    Text icon;
    Text describe;
    float time = 0;  // seconds it stays; up to 0: the usual time
    int posIndex = 0;

    static void Describe(Fields<BattleMessageVO>& f);
};

class BattleMessageCfg : public CSVConfig<BattleMessageVO, BattleMessageCfg> {};

// Something to read while the game loads.
struct BattleTipsVO {
    int id = 0;
    I18n tip;

    static void Describe(Fields<BattleTipsVO>& f);
};

class BattleTipsCfg : public CSVConfig<BattleTipsVO, BattleTipsCfg> {};

// A way back into a run.
struct ReviveVO {
    ReviveType reviveType{};
    Text name;
    Text icon;
    int defaultCount = 0;  // how often in one run

    static void Describe(Fields<ReviveVO>& f);
};

class ReviveCfg : public CSVConfig<ReviveVO, ReviveCfg> {};

// How the game says one thing that it has to tell the player.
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

// When a place on the square opens, and how that is announced.
struct FirstTimeUnlockShowVO {
    GeneralFunctionUnlockType unlockType{};
    Text name;
    Text icon;
    UnlockFormula unlockCondition;

    static void Describe(Fields<FirstTimeUnlockShowVO>& f);
};

class FirstTimeUnlockShowCfg : public CSVConfig<FirstTimeUnlockShowVO, FirstTimeUnlockShowCfg> {};

}  // namespace tallivar
