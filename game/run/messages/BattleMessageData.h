#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/config/enums/BattleMessageTriggerType.h"

namespace tallivar {

template <class T>
class Fields;

class BattleMessageCondition : public Object {
public:
    virtual bool IsSatisfy(BattleMessageTriggerType trigger) const = 0;
};

class BattleMessageAction : public Object {
public:
    virtual void Execute(BattleMessageTriggerType trigger) const = 0;
};

// Battle messages for one event of a run, which can be shown if all conditions are met. Each action shows the messages whose ids it lists.
struct BattleMessageData {
    static void Describe(Fields<BattleMessageData>& f);

    // Returns whether all conditions are met. `trigger` is the event that has just happened, which some conditions check.
    bool IsSatisfy(BattleMessageTriggerType trigger) const;
    // Runs one of this entry's actions, chosen at random. `trigger` is only passed on to it.
    void Execute(BattleMessageTriggerType trigger) const;

    std::vector<std::unique_ptr<BattleMessageCondition>> conditions;
    std::vector<std::unique_ptr<BattleMessageAction>> actions;
};

// Messages that the player sees in a run, by the event that triggers them, such as the defeat of a boss.
class GlobalMessageDataManager : public AssetSingleton<GlobalMessageDataManager> {
public:
    static void Describe(Fields<GlobalMessageDataManager>& f);

    // Returns the entries for an event. If there are none, it returns null and logs an error.
    const std::vector<BattleMessageData>* GetTutorialDataList(BattleMessageTriggerType trigger) const;

    std::map<BattleMessageTriggerType, std::vector<BattleMessageData>> battleMessageDataDic;
};

}  // namespace tallivar
