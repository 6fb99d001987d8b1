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

// An entry in the list of messages for a trigger. It has conditions, and actions that show the messages.
struct BattleMessageData {
    static void Describe(Fields<BattleMessageData>& f);

    // Whether all conditions of this entry are met.
    bool IsSatisfy(BattleMessageTriggerType trigger) const;
    // Runs one of this entry's actions, chosen at random.
    void Execute(BattleMessageTriggerType trigger) const;

    std::vector<std::unique_ptr<BattleMessageCondition>> conditions;
    std::vector<std::unique_ptr<BattleMessageAction>> actions;
};

// The lists of message entries, one for each trigger.
class GlobalMessageDataManager : public AssetSingleton<GlobalMessageDataManager> {
public:
    static void Describe(Fields<GlobalMessageDataManager>& f);

    // Returns the entries for a trigger. If there are none, it returns null and logs an error.
    const std::vector<BattleMessageData>* GetTutorialDataList(BattleMessageTriggerType trigger) const;

    std::map<BattleMessageTriggerType, std::vector<BattleMessageData>> battleMessageDataDic;
};

}  // namespace tallivar
